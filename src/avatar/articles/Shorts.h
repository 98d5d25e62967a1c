#pragma once

#include "avatar/articles/ClothingArticle.h"

/// Shorts and long trousers.
class Shorts : public ClothingArticle
{
public:
	static constexpr const char* _ShortsAssetBundleName = "legs/";

	using ClothingArticle::ClothingArticle;
	ArticleType slot() const override								{ return ArticleType::Shorts; }

	Ref<Shorts> Apply(Ref<Shorts> inOld)							{ PutOn(inOld); return this; }
	void Apply() override;
	void Load() override;
	void Load(Ref<SkinnedRenderer> inRenderer, const std::vector<MannequinLimb>& inLimbs, const std::vector<Ref<SkinnedRenderer>>& inMeshInfos);	// onto another figure
	void Unload() override;
	bool pLoadedShorts() const										{ return mLoaded; }

private:
	void LoadBundle(const ArticleWearer& inWearer);
	void OnShortLoaded(const SkinnedRenderer& inLook, const ArticleWearer& inWearer);
};
