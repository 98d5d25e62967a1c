#include "avatar/articles/Eyewear.h"

#include "avatar/articles/Face.h"
#include "avatar/figure/Mannequin.h"
#include "platform/render/Renderer.h"

void Eyewear::Apply()
{
	mOld = this;
	mWearer.modifiedComponent = Mannequin::Instance().eyewearRenderer;
	Load();
}

void Eyewear::Load()												{ Load(mWearer.modifiedComponent); }

void Eyewear::Load(Ref<SkinnedRenderer> inRenderer)
{
	const std::string& path = PathForPlayer(*this);
	if (path.empty())												// "none" takes the others off
	{
		if (inRenderer)
			inRenderer->pEnabled(false);
		return OnEyewearLoaded({}, inRenderer);
	}
	LoadForArticle(*this, path, {"Failed to load Eyewear at path ", "Eyewear could not be found at path: "},
				   [this, renderer = inRenderer](const Asset& inEyewear) { OnEyewearLoaded(inEyewear, renderer); });
}

void Eyewear::OnEyewearLoaded(const Asset& inEyewear, Ref<SkinnedRenderer> inRenderer)
{
	if (inEyewear)
	{
		RemoveOld();
		mAsset = inEyewear;
		ApplyFromCache(inRenderer);
	}
	mLoaded = true;
	for (const Callback<Eyewear&>& callback : std::exchange(OnEyewearLoadedToCache, {}))
		callback(*this);
}

void Eyewear::PrepareEyewearInCache(Callback<Eyewear&> inCallback)
{
	OnEyewearLoadedToCache.push_back(std::move(inCallback));
	Load(nullptr);
}

Ref<SkinnedRenderer> Eyewear::ApplyFromCache(Ref<SkinnedRenderer> inRenderer) const
{
	if (const Ref<SkinnedRenderer> look = eyeWearRenderer(); look && inRenderer)
	{
		inRenderer->pEnabled(true);
		TakeLook(*inRenderer, *look);
	}
	return inRenderer;
}

void Eyewear::ResetBlendShapes()									{ Face::ResetBlendShapes(mWearer.modifiedComponent); }

void Eyewear::Unload()
{
	ClearMaterials();
	Forget(EYEWEAR_BUNDLE_NAME);
	ResetBlendShapes();
}
