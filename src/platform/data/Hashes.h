#pragma once

#include "platform/data/Bytes.h"

#include <optional>
#include <string>
#include <string_view>

/// Digests, encodings and chance that nobody can guess. For the game's own chance see `Random`.
namespace Hashes
{
	Bytes		Md5(ByteView inBytes);								// 16 bytes
	Bytes		Sha1(ByteView inBytes);								// 20 bytes

	std::string	Hex(ByteView inBytes);								// lower case
	std::string	HexUpper(ByteView inBytes);
	std::string	Base64(ByteView inBytes);
	std::optional<Bytes> FromBase64(std::string_view inText);		// none when it isn't Base64

	std::string	EscapeUrl(std::string_view inText);					// a blank becomes "%20"

	Bytes		RandomBytes(size_t inCount);
	std::string	RandomId();											// digits 8-4-4-4-12
}
