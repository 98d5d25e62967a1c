#include "avatar/FacialHair.h"

#include "avatar/Mannequin.h"
#include "platform/render/Renderer.h"

static void ClearBeard(Ref<SkinnedRenderer> inRenderer)
{
	if (const AssetOf<Material> head = inRenderer ? inRenderer->OwnMaterial() : AssetOf<Material>())
		head->Set(FacialHair::posTextureProperty, AssetOf<Texture>());
}

Ref<FacialHair> FacialHair::Apply(Ref<FacialHair> inOld, Ref<SkinnedRenderer> inRenderer)
{
	mOld = inOld;
	Load(inRenderer);
	return this;
}

void FacialHair::Apply()
{
	mOld = this;
	Load(Mannequin::Instance().skinRenderer);
}

void FacialHair::Load()
{
	const std::string& path = PathForPlayer(*this);
	if (path.empty())
	{
		mLoaded = true;
		return ClearBeard(mWearer.modifiedComponent);
	}
	LoadForArticle(*this, path, {"Failed to load facial hair at path ", "Facial Hair could not be found at path: "}, [this, renderer = mWearer.modifiedComponent](const Asset& inTexture) {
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
