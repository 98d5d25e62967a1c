#include "avatar/articles/SkinLoader.h"

#include "platform/core/Random.h"

REGISTER(SkinLoader)

const SkinLoader::PlayerType::SkinMaterialSet* SkinLoader::GetSkinMatSet(const PlayerType& inType)
{
	return inType._SkinMaterialsSet.empty() ? nullptr : &inType._SkinMaterialsSet.front();
}

SkinLoader::Materials SkinLoader::Copies(const PlayerType& inType)
{
	const auto copy = [](const AssetOf<Material>& inMaterial) { return inMaterial ? inMaterial->Copy(inMaterial.pName()) : AssetOf<Material>(); };
	const auto* set = GetSkinMatSet(inType);
	return set ? Materials{copy(set->_SkinMaterial), copy(set->_EyeMaterial)} : Materials();
}

SkinLoader::Materials SkinLoader::GetPlayerSkin(const std::string& inId) const
{
	const auto type = std::ranges::find(_PlayerTypes, inId, &PlayerType::_ID);
	return type == _PlayerTypes.end() ? Materials() : Copies(*type);
}

SkinLoader::Materials SkinLoader::GetPlayerSkin(bool) const
{
	return _PlayerTypes.empty() ? Materials() : Copies(Random::AnyOf(_PlayerTypes));
}

SkinLoader::Materials SkinLoader::GetPlayerSkinReversed() const
{
	Materials materials = GetPlayerSkin();
	std::ranges::reverse(materials);
	return materials;
}
