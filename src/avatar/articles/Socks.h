#pragma once

#include "avatar/articles/ClothingArticle.h"

class Socks : public ClothingArticle
{
public:
	static constexpr const char* _SocksAssetBundleName = "socks/";

	using ClothingArticle::ClothingArticle;
	ArticleType slot() const override								{ return ArticleType::Socks; }

	Ref<Socks> Apply(Ref<Socks> inOld)								{ PutOn(inOld); return this; }
	void Apply() override;
	void Load() override;
	void Load(Ref<SkinnedRenderer> inRenderer);						// onto another figure
	void Unload() override;
	bool pLoadedSocks() const										{ return mLoaded; }

private:
	static void OnSocksLoaded(const SkinnedRenderer& inLook, const ArticleWearer& inWearer);
};
