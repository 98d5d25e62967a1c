#pragma once

#include "avatar/articles/ClothingArticle.h"

/// What sits on the head: hair, hats, headbands, helmets.
class Hair : public AbstractArticle
{
public:
	static constexpr const char* mHairAssetBundleName = "hair/";

	using AbstractArticle::AbstractArticle;
	explicit Hair(const GameItem& inItem) : AbstractArticle(inItem)	{ TakeFields(*this, inItem); }
	ArticleType slot() const override								{ return ArticleType::Hair; }

	Ref<Hair> Apply(Ref<Hair> inOld);
	void Apply() override;											// a helmet takes the glasses off
	void Load() override;											// asks once, also for several figures
	void Load(Ref<SkinnedRenderer> inRenderer, const std::vector<Ref<SkinnedRenderer>>& inMeshInfos, Ref<SkinnedRenderer> inDefaultHairInfo);	// onto another figure
	void Remove() override											{ Unload(); }
	void Unload() override;
	bool pLoadedHair() const										{ return mLoadedHair; }
	bool pIsLoadingHair() const										{ return mIsLoadingHair; }

	/// Loads it without a figure, for many. The callback comes once, also when there is no such hair.
	void PrepareHeadGearInCache(Callback<Hair&> inCallback);
	Ref<SkinnedRenderer> headGearRenderer() const					{ return LookOf(mAsset); }		// of the loaded hair

	void ResetBlendShapes();

private:
	struct Wearer
	{
		Ref<SkinnedRenderer> modifiedComponent;
		std::vector<Ref<SkinnedRenderer>> meshInfo;
		Ref<SkinnedRenderer> defaultHairMeshInfo;					// whose bones fit all hair
	};

	void Load(const Wearer& inWearer);
	void OnHairLoaded(const Asset& inHair);
	static void UpdateMeshInfo(const Wearer& inWearer);

	Wearer mWearer;													// the player's figure
	std::vector<Wearer> mWaiting;									// for the asset
	Asset mAsset;
	Ref<Hair> oldHair;
	bool mIsLoadingHair = false, mLoadedHair = false;
	std::vector<Callback<Hair&>> OnHeadGearLoadedToCache;
};
