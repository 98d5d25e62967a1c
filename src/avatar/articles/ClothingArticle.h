#pragma once

#include "avatar/articles/ArticleAsset.h"
#include "avatar/figure/MannequinLimb.h"

/// What of a figure an article is put on.
struct ArticleWearer
{
	Ref<SkinnedRenderer> modifiedComponent;
	std::vector<MannequinLimb> limbs;								// of its body, that show as far as clothes leave them bare
	std::vector<Ref<SkinnedRenderer>> meshInfo;						// whose bones fit the mesh of the same name
};

/// What a figure wears on its body. The catalogue has one article of each for everybody. It remembers the player's figure,
/// from which it may be taken off again; others just get its looks.
class ClothingArticle : public AbstractArticle
{
public:
	using AbstractArticle::AbstractArticle;
	explicit ClothingArticle(const GameItem& inItem) : AbstractArticle(inItem)	{ TakeFields(*this, inItem); }

	void Remove() override;

	Ref<SkinnedRenderer> GetSkinnedMeshRenderer() const				{ return mWearer.modifiedComponent; }
	bool pLoaded() const											{ return mLoaded; }			// or given up
	static Ref<SceneObject> mannequinRoot();						// the skeleton of the player's figure
	static std::vector<MannequinLimb> CreateMannequinLimb(const std::vector<MannequinLimb>& inLimbs)	{ return inLimbs; }

protected:
	/// Puts it on in place of another. The old one is taken off when this one is there, so that nobody stands bare.
	void PutOn(Ref<ClothingArticle> inOld);
	void RemoveOld();

	/// Loads mesh and materials for the player's gender; the call dresses a figure with them. Then it counts as loaded,
	/// whatever came.
	void LoadLook(const ArticleWearer& inWearer, LoadTexts inTexts, std::function<void(const SkinnedRenderer& inLook, const ArticleWearer& inWearer)> inDress);
	void Forget(const char* inBundle);								// what was loaded
	void ClearMaterials();

	ArticleWearer mWearer;											// the player's figure
	Ref<ClothingArticle> mOld;										// itself: none is taken off
	bool mLoaded = false;
};
