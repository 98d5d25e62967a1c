#pragma once

#include "platform/data/Bundle.h"

/// Assets that can be read before any bundle and before the first scene, by their path: "ProductSettings".
namespace Builtin
{
	// None when there is no such asset.
	Asset	Find(const std::string& inPath);
	Asset	Find(const std::string& inPath, AssetKind inKind);

	/// Where they come from. By default the file "builtin" of the shipped folder.
	void	Use(std::shared_ptr<Bundle> inBundle);
}
