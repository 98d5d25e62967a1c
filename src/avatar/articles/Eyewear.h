#pragma once

#include "avatar/articles/ClothingArticle.h"

/// Glasses. The catalogue's "none" shows no glasses.
class Eyewear : public ClothingArticle
{
public:
	static constexpr const char* EYEWEAR_BUNDLE_NAME = "eyewear/";

	using ClothingArticle::ClothingArticle;
	ArticleType slot() const override								{ return ArticleType::Eyewear; }

	Ref<Eyewear> Apply(Ref<Eyewear> inOld)							{ PutOn(inOld); return this; }
	void Apply() override;
	void Load() override;
	void Load(Ref<SkinnedRenderer> inRenderer);						// onto another figure
	void Unload() override;
	bool pLoadedEyewear() const										{ return mLoaded; }

	/// Loads it without a figure, for many. The callback comes once, also when there are no such glasses.
	void PrepareEyewearInCache(Callback<Eyewear&> inCallback);
	Ref<SkinnedRenderer> ApplyFromCache(Ref<SkinnedRenderer> inRenderer) const;	// returns the renderer
	Ref<SkinnedRenderer> eyeWearRenderer() const					{ return LookOf(mAsset); }		// of the loaded glasses

	void ResetBlendShapes();

private:
	void OnEyewearLoaded(const Asset& inEyewear, Ref<SkinnedRenderer> inRenderer);

	Asset mAsset;
	std::vector<Callback<Eyewear&>> OnEyewearLoadedToCache;
};
