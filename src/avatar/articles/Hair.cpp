#include "avatar/articles/Hair.h"

#include "avatar/articles/ArticleCatalogue.h"
#include "avatar/articles/Eyewear.h"
#include "avatar/articles/Face.h"
#include "avatar/figure/Mannequin.h"
#include "framework/assets/ResourceManager.h"
#include "platform/render/Renderer.h"

Ref<Hair> Hair::Apply(Ref<Hair> inOld)
{
	oldHair = inOld;
	if (inOld != this)
		Apply();
	return this;
}

void Hair::Apply()
{
	Mannequin& mannequin = Mannequin::Instance();
	mWearer = {mannequin.hairRenderer, mannequin.pMeshInfo(), mannequin.pDefaultHairInfo()};
	Load();
	if (itemType != GameItem::ItemType::Helmet || !ArticleCatalogue::Instance())
		return;
	for (const Ref<Eyewear>& eyewear : ArticleCatalogue::Instance()->eyewears)
		if (eyewear->ID.find("none") != std::string::npos)
			return mannequin.eyewear(eyewear);
}

void Hair::Load(Ref<SkinnedRenderer> inRenderer, const std::vector<Ref<SkinnedRenderer>>& inMeshInfos, Ref<SkinnedRenderer> inDefaultHairInfo)
{
	Load({inRenderer, inMeshInfos, inDefaultHairInfo});
}

void Hair::Load()													{ Load(mWearer); }

void Hair::Load(const Wearer& inWearer)
{
	mWaiting.push_back(inWearer);
	if (std::exchange(mIsLoadingHair, true))
		return;
	LoadForArticle(*this, PathForPlayer(*this), {"Failed to load hair at path ", "Hair could not be found at path: "}, [this](const Asset& inHair) { OnHairLoaded(inHair); });
}

void Hair::OnHairLoaded(const Asset& inHair)
{
	mIsLoadingHair = false;
	const std::vector<Wearer> waiting = std::exchange(mWaiting, {});
	if (inHair)
	{
		if (const Ref<Hair> old = std::exchange(oldHair, nullptr); old && old != this)
			old->Remove();
		mAsset = inHair;
		const Ref<SkinnedRenderer> look = headGearRenderer();
		for (const Wearer& wearer : waiting)
			if (look && wearer.modifiedComponent)
			{
				TakeLook(*wearer.modifiedComponent, *look);
				UpdateMeshInfo(wearer);
			}
	}
	mLoadedHair = true;
	for (const Callback<Hair&>& callback : std::exchange(OnHeadGearLoadedToCache, {}))
		callback(*this);
}

void Hair::UpdateMeshInfo(const Wearer& inWearer)
{
	if (inWearer.defaultHairMeshInfo)
		inWearer.modifiedComponent->Bones(inWearer.defaultHairMeshInfo->Bones());
	TakeBones(*inWearer.modifiedComponent, inWearer.meshInfo);
}

void Hair::PrepareHeadGearInCache(Callback<Hair&> inCallback)
{
	OnHeadGearLoadedToCache.push_back(std::move(inCallback));
	Load(Wearer());
}

void Hair::ResetBlendShapes()										{ Face::ResetBlendShapes(mWearer.modifiedComponent); }

void Hair::Unload()
{
	ResetBlendShapes();
	ResourceManager::Unload(mHairAssetBundleName);
	mWearer.modifiedComponent = nullptr;
	mLoadedHair = false;
}
