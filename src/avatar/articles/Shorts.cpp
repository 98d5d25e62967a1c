#include "avatar/articles/Shorts.h"

#include "avatar/figure/Mannequin.h"
#include "framework/log/TDDebug.h"
#include "platform/render/Renderer.h"

void Shorts::Apply()
{
	mWearer.modifiedComponent = Mannequin::Instance().shortsRenderer;
	Load();
}

void Shorts::Load()
{
	mWearer.limbs = CreateMannequinLimb(Mannequin::Instance().limbs);
	mWearer.meshInfo = Mannequin::Instance().pMeshInfo();
	LoadBundle(mWearer);
}

void Shorts::Load(Ref<SkinnedRenderer> inRenderer, const std::vector<MannequinLimb>& inLimbs, const std::vector<Ref<SkinnedRenderer>>& inMeshInfos)
{
	LoadBundle({inRenderer, CreateMannequinLimb(inLimbs), inMeshInfos});
}

void Shorts::LoadBundle(const ArticleWearer& inWearer)
{
	LoadLook(inWearer, {"Failed to load shorts at path ", "Shorts could not be found at path: "}, [this](const SkinnedRenderer& inLook, const ArticleWearer& inFigure) { OnShortLoaded(inLook, inFigure); });
}

void Shorts::OnShortLoaded(const SkinnedRenderer& inLook, const ArticleWearer& inWearer)
{
	TakeLook(*inWearer.modifiedComponent, inLook);
	MannequinLimb::ShowLegs(inWearer.limbs, subCategory);
	TakeBones(*inWearer.modifiedComponent, inWearer.meshInfo, [](size_t, const Ref<SkinnedRenderer>& inEntry) {
		if (!inEntry)
			TDDebug::LogError("Missing mesh refrencesin Playerworld prefab");
		return static_cast<bool>(inEntry);
	});
}

void Shorts::Unload()
{
	mWearer.limbs.clear();
	Forget(_ShortsAssetBundleName);
}
