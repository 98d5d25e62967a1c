#pragma once

#include "avatar/articles/ClothingArticle.h"

class Shoes : public ClothingArticle
{
public:
	using ClothingArticle::ClothingArticle;
	ArticleType slot() const override								{ return ArticleType::Shoes; }

	Ref<Shoes> Apply(Ref<Shoes> inOld)								{ PutOn(inOld); return this; }
	void Apply() override;
	void Load() override;
	void Load(Ref<SkinnedRenderer> inRenderer);						// onto another figure
	void Unload() override											{ }		// nobody stands barefoot
	bool pLoadedShoes() const										{ return mLoaded; }

private:
	static void OnShoeLoaded(const SkinnedRenderer& inLook, const ArticleWearer& inWearer);
};
