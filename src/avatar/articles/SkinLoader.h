#pragma once

#include "platform/render/Material.h"
#include "platform/scene/Component.h"

enum class SkinType { LightSkin, MediumSkin, DarkSkin, DarkerSkin, BlueAlienSkin, ZombieSkin, GreenAlienSkin, RedAlienSkin, PinkAlienSkin };

/// Hands out skin and eyes for figures that wear no articles: the kicker's team and the people of films.
class SkinLoader : public Component
{
public:
	struct PlayerType
	{
		struct SkinMaterialSet
		{
			SkinType _SkinType{};
			AssetOf<Material> _SkinMaterial, _EyeMaterial;
			DESCRIBE(SkinMaterialSet, AS_NAME(_SkinType), _SkinMaterial, _EyeMaterial)
		};

		std::string _ID;
		std::vector<SkinMaterialSet> _SkinMaterialsSet;
		DESCRIBE(PlayerType, _ID, _SkinMaterialsSet)
	};

	/// Copies of their own: skin, then eyes. None for an unknown type of player.
	using Materials = std::vector<AssetOf<Material>>;
	Materials	GetPlayerSkin(const std::string& inId) const;
	Materials	GetPlayerSkin(const std::string& inId, SkinType, bool /*inHiRes*/) const	{ return GetPlayerSkin(inId); }		// a type of player has one skin
	Materials	GetPlayerSkinMats(const std::string& inId) const	{ return GetPlayerSkin(inId); }
	Materials	GetPlayerSkin(bool inHiRes = false) const;			// of a random type
	Materials	GetPlayerSkinReversed() const;						// eyes, then skin

	std::vector<PlayerType> _PlayerTypes;

private:
	static Materials Copies(const PlayerType& inType);
	static const PlayerType::SkinMaterialSet* GetSkinMatSet(const PlayerType& inType);

	DESCRIBE(SkinLoader, _PlayerTypes)
};
