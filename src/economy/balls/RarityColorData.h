#pragma once

#include "platform/core/Maths.h"
#include "platform/data/DataAsset.h"
#include "player/configuration/records/Rarity.h"

/// How cards and bags of a rarity look.
struct RareColorData
{
	Rarity _Rarity{};
	Color _ColorCard, _ColorBagGlow, _ColorBottomGlow, _ColorBackgroundTop, _ColorBackgroundBottom, _ColorBagBigGlow, _ColorFlareGreen, _ColorFlareBlue, _ColorProFlare,
		_ColorLineGlow;

	DESCRIBE(RareColorData, AS_NAME(_Rarity), _ColorCard, _ColorBagGlow, _ColorBottomGlow, _ColorBackgroundTop, _ColorBackgroundBottom, _ColorBagBigGlow, _ColorFlareGreen,
		_ColorFlareBlue, _ColorProFlare, _ColorLineGlow)
};

/// The looks of all rarities.
class RarityColorData : public DataAsset
{
public:
	std::vector<RareColorData> _ColorData;

	DESCRIBE(RarityColorData, _ColorData)
};
