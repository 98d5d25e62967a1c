#include "avatar/articles/Skin.h"

#include "avatar/articles/FacialHair.h"
#include "avatar/figure/Mannequin.h"
#include "framework/log/TDDebug.h"
#include "platform/core/Text.h"
#include "platform/render/Renderer.h"

Ref<SkinnedRenderer> Skin::_skinRenderer()							{ return Mannequin::Instance().skinRenderer; }

Ref<Skin> Skin::Apply(Ref<Skin> inOld)
{
	mOld = inOld;
	mWearer = {_skinRenderer(), Mannequin::Instance().limbs, {}};
	Load();
	return this;
}

void Skin::Apply()													{ Apply(Mannequin::Instance().skin()); }

void Skin::Load(Ref<SkinnedRenderer> inHeadRenderer, const std::vector<MannequinLimb>& inLimbs)
{
	Load(std::make_shared<Fitting>(Fitting{{inHeadRenderer, inLimbs, {}}, {}}));
}

void Skin::Load()
{
	Load(std::make_shared<Fitting>(Fitting{mWearer, {}}));
}

void Skin::PrepareSkinInCache(Callback<Skin&> inCallback)
{
	Load(std::make_shared<Fitting>(Fitting{{}, std::move(inCallback)}));
}

void Skin::Load(std::shared_ptr<Fitting> inFitting)
{
	const std::string head = PathForPlayer(*this);
	LoadPart(inFitting, head, {"Failed to head skin at path ", "Head skin could not be found at path: "}, &Skin::headMat);
	LoadPart(inFitting, Replace(head, SKIN_HEAD, SKIN_BODY), {"Failed to bodu skin at path ", "Body Skin could not be found at path: "}, &Skin::bodyMat);
}

void Skin::LoadPart(std::shared_ptr<Fitting> inFitting, const std::string& inPath, LoadTexts inTexts, AssetOf<Material> Skin::* outMaterial)
{
	LoadForArticle(*this, inPath, inTexts, [this, inFitting, outMaterial](const Asset& inMaterial) {
		if (inMaterial)
			this->*outMaterial = inMaterial;
		if (--inFitting->loadCount > 0)
			return;
		mLoaded = true;
		Complete(*inFitting);
	});
}

void Skin::Complete(const Fitting& inFitting)
{
	if (inFitting.OnSkinLoadedToCache)
		return inFitting.OnSkinLoadedToCache(*this);
	if (inFitting.mWearer.modifiedComponent == mWearer.modifiedComponent)
		RemoveOld();
	ApplyFromCache(inFitting.mWearer.modifiedComponent, inFitting.mWearer.limbs);
	FacialHair::KeepOn(inFitting.mWearer.modifiedComponent);
}

void Skin::ApplyFromCache(Ref<SkinnedRenderer> inRenderer, const std::vector<MannequinLimb>& inLimbs) const
{
	if (headMat && inRenderer)
		inRenderer->SetMaterial(headMat);
	if (bodyMat)
		MannequinLimb::SetSkin(inLimbs, bodyMat);
}

void Skin::Unload()
{
	TDDebug::LogWarning("Not Implemented");							// nobody is without a skin
}
