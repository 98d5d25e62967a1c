#pragma once

#include "avatar/articles/ClothingArticle.h"

/// Whatever is worn above: shirts, hoodies, tank tops.
class Shirt : public ClothingArticle
{
public:
	static constexpr const char* _ShirtAssetBundleName = "torso/";

	using ClothingArticle::ClothingArticle;
	ArticleType slot() const override								{ return ArticleType::Shirt; }

	Ref<Shirt> Apply(Ref<Shirt> inOld)								{ PutOn(inOld); return this; }
	void Apply() override;
	void Load() override;
	void Load(Ref<SkinnedRenderer> inRenderer, const std::vector<MannequinLimb>& inLimbs, const std::vector<Ref<SkinnedRenderer>>& inMeshInfos);	// onto another figure
	void Unload() override;
	bool pLoadedShirt() const										{ return mLoaded; }
	bool LooksLike(const Shirt& inOther) const;						// from afar: the same one, or almost the same colour

private:
	void LoadBundle(const ArticleWearer& inWearer);
	void OnShirtLoaded(const SkinnedRenderer& inLook, const ArticleWearer& inWearer);
};
