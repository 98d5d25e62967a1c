#pragma once

#include "avatar/articles/ClothingArticle.h"
#include "platform/render/Material.h"

/// The tone of a skin: one material for the head, one for the bare parts of the body.
class Skin : public ClothingArticle
{
public:
	static constexpr const char* SKIN_HEAD = "head", *SKIN_BODY = "body";		// in their paths

	using ClothingArticle::ClothingArticle;
	ArticleType slot() const override								{ return ArticleType::Skin; }

	Ref<Skin> Apply(Ref<Skin> inOld);								// loads it also when it is worn already
	void Apply() override;
	void Load() override;
	void Load(Ref<SkinnedRenderer> inHeadRenderer, const std::vector<MannequinLimb>& inLimbs);		// onto another figure
	void Unload() override;
	bool pLoadedSkin() const										{ return mLoaded; }

	/// Loads it without a figure, for many. The callback comes once, also when there is no such skin.
	void PrepareSkinInCache(Callback<Skin&> inCallback);
	void ApplyFromCache(Ref<SkinnedRenderer> inRenderer, const std::vector<MannequinLimb>& inLimbs) const;

	static Ref<SkinnedRenderer> _skinRenderer();					// of the player's figure

	AssetOf<Material> headMat, bodyMat;

private:
	/// One load of head and body.
	struct Fitting
	{
		ArticleWearer mWearer;
		Callback<Skin&> OnSkinLoadedToCache;						// instead of a figure
		int loadCount = 2;											// answers still to come
	};

	void Load(std::shared_ptr<Fitting> inFitting);
	void LoadPart(std::shared_ptr<Fitting> inFitting, const std::string& inPath, LoadTexts inTexts, AssetOf<Material> Skin::* outMaterial);
	void Complete(const Fitting& inFitting);
};
