#pragma once

#include "platform/data/Asset.h"

#include <vector>

namespace Assets
{
	/// All of a kind that was loaded from any bundle and not freed yet. For developer screens.
	std::vector<Asset> Loaded(AssetKind inKind);
}
