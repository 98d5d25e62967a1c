#pragma once

#include "avatar/articles/ClothingArticle.h"
#include "platform/render/Texture.h"

/// A beard: a picture in the material of the head. One without a path is no beard.
class FacialHair : public ClothingArticle
{
public:
	static constexpr const char* FACIAL_HAIR_BUNDLE_NAME = "facehair/";
	static constexpr const char* posTextureProperty = "_Tattoo5Texture", *posScaleProperty = "_PosScale5";

	using ClothingArticle::ClothingArticle;
	ArticleType slot() const override								{ return ArticleType::FacialHair; }

	Ref<FacialHair> Apply(Ref<FacialHair> inOld)					{ PutOn(inOld); return this; }
	Ref<FacialHair> Apply(Ref<FacialHair>, Ref<SkinnedRenderer> inRenderer)		{ Load(inRenderer); return this; }
	void Apply() override;
	void Load() override;
	void Load(Ref<SkinnedRenderer> inRenderer);						// onto another figure
	void Unload() override;
	void ReApplyFromCache() const									{ Draw(mWearer.modifiedComponent); }		// after a change of skin
	bool pLoadedFacialHair() const									{ return mLoaded; }

	static void KeepOn(Ref<SkinnedRenderer> inHead);				// whose material has changed: draws the player's beard again

private:
	void Draw(Ref<SkinnedRenderer> inRenderer) const;

	AssetOf<Texture> facialHairTexture;
	Vec4 positionScale{0.0f, -2.73f, 10.1f, 4.98f};					// where and how large it sits on the head
};
