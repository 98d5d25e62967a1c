#pragma once

#include "platform/data/Bytes.h"

#include <optional>
#include <string>

/// Downloaded bundles, by the address they came from and their hash. Only the latest version of an address is kept.
namespace DownloadCache
{
	bool					Has(const std::string& inAddress, const std::string& inHash);
	std::optional<Bytes>	Get(const std::string& inAddress, const std::string& inHash);
	void					Put(const std::string& inAddress, const std::string& inHash, ByteView inBytes);
	void					Remove(const std::string& inAddress);		// what was damaged on its way
	void					Clear();
}
