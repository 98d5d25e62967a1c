#pragma once

#include "avatar/articles/OutfitData.h"
#include "framework/core/BaseBehaviour.h"

/// What the wall of a match wears: one kit for all, and skins, hair and glasses of which each defender draws his own, so that
/// a wall is a team of different people. Whatever is absent leaves the defenders as their model is.
struct DefenderOutfitData
{
	Ref<SkinnedRenderer> shirt, shorts, socks, shoes;				// each with the look of a garment
	std::vector<Ref<Skin>> skins;									// these three are loaded already
	std::vector<Ref<Hair>> headGears;
	std::vector<Ref<Eyewear>> eyeWears;
	OutfitData outfitData;											// the articles of the garments
	std::vector<std::string> hairs;									// ids
	std::string _Gender;

	std::vector<Asset> mGarments;									// keeps the looks alive
	bool mReady = false;											// all of it has come, or failed
};

/// Carries the outfit of a match through its scenarios.
class DefenderOutfit : public BaseBehaviour
{
public:
	const std::shared_ptr<DefenderOutfitData>& Outfit() const		{ return outfit; }
	void Outfit(std::shared_ptr<DefenderOutfitData> inOutfit)		{ outfit = std::move(inOutfit); }

	Ref<SkinnedRenderer> shirt() const								{ return outfit->shirt; }
	Ref<SkinnedRenderer> shorts() const								{ return outfit->shorts; }
	Ref<SkinnedRenderer> socks() const								{ return outfit->socks; }
	Ref<SkinnedRenderer> shoes() const								{ return outfit->shoes; }
	const OutfitData& outfitData() const							{ return outfit->outfitData; }
	const std::vector<std::string>& hairs() const					{ return outfit->hairs; }
	const std::string& _Gender() const								{ return outfit->_Gender; }

private:
	std::shared_ptr<DefenderOutfitData> outfit = std::make_shared<DefenderOutfitData>();

	DESCRIBE(DefenderOutfit, BASE(BaseBehaviour))
};
