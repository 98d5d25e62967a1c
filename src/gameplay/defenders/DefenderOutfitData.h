#pragma once

#include "platform/render/Material.h"
#include "platform/scene/SceneFile.h"

#include <string>
#include <vector>

/// What the wall of a match wears. Skins and head gear are drawn for each defender, so that a wall is a team of different
/// people.
struct DefenderOutfitData
{
	struct Skin
	{
		AssetOf<Material> headMat, bodyMat;
	};

	std::vector<Skin> skins;
	std::vector<AssetOf<Template>> headGears;						// each with a skinned renderer
};
