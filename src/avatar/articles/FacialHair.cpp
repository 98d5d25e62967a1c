#include "avatar/articles/FacialHair.h"

#include "avatar/figure/Mannequin.h"
#include "platform/render/Renderer.h"

static void ClearBeard(Ref<SkinnedRenderer> inRenderer)
{
	if (const AssetOf<Material> head = inRenderer ? inRenderer->OwnMaterial() : AssetOf<Material>())
		head->Set(FacialHair::posTextureProperty, AssetOf<Texture>());
}

void FacialHair::Apply()
{
	mOld = this;
	mWearer.modifiedComponent = Mannequin::Instance().skinRenderer;
	Load();
}

void FacialHair::Load()												{ Load(mWearer.modifiedComponent); }

void FacialHair::Load(Ref<SkinnedRenderer> inRenderer)
{
	const std::string& path = PathForPlayer(*this);
	if (path.empty())
	{
		mLoaded = true;
		return ClearBeard(inRenderer);
	}
	LoadForArticle(*this, path, {"Failed to load facial hair at path ", "Facial Hair could not be found at path: "}, [this, renderer = inRenderer](const Asset& inTexture) {
		if (inTexture)
		{
			RemoveOld();
			facialHairTexture = inTexture;
			Draw(renderer);
		}
		mLoaded = true;
	});
}

void FacialHair::Draw(Ref<SkinnedRenderer> inRenderer) const
{
	const AssetOf<Material> head = facialHairTexture && inRenderer ? inRenderer->OwnMaterial() : AssetOf<Material>();
	if (!head)
		return;
	head->Set(posScaleProperty, positionScale);
	head->Set(posTextureProperty, facialHairTexture);
}

void FacialHair::KeepOn(Ref<SkinnedRenderer> inHead)
{
	if (const Ref<FacialHair> beard = Mannequin::Instance().facialHair(); beard && inHead == Mannequin::Instance().skinRenderer)
		beard->ReApplyFromCache();
}

/// Takes the beard off. The head keeps its skin.
void FacialHair::Unload()
{
	ClearBeard(mWearer.modifiedComponent);
	facialHairTexture = {};
	Forget(FACIAL_HAIR_BUNDLE_NAME);
}
