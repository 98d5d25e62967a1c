#include "avatar/articles/Shirt.h"

#include "avatar/articles/ArticleAsset.h"
#include "avatar/figure/Mannequin.h"
#include "platform/render/Renderer.h"

void Shirt::Apply()
{
	isLoaded = false;
	mOld = this;
	mWearer.modifiedComponent = Mannequin::Instance().shirtRenderer;
	Load();
}

void Shirt::Load()
{
	mWearer.limbs = CreateMannequinLimb(Mannequin::Instance().limbs);
	mWearer.meshInfo = Mannequin::Instance().pMeshInfo();
	LoadBundle(mWearer);
}

void Shirt::Load(Ref<SkinnedRenderer> inRenderer, const std::vector<MannequinLimb>& inLimbs, const std::vector<Ref<SkinnedRenderer>>& inMeshInfos)
{
	isLoaded = false;
	LoadBundle({inRenderer, CreateMannequinLimb(inLimbs), inMeshInfos});
}

void Shirt::LoadBundle(const ArticleWearer& inWearer)
{
	LoadLook(inWearer, {"Failed to load shirt at path ", "Shirt could not be found at path: "}, [this](const SkinnedRenderer& inLook, const ArticleWearer& inFigure) { OnShirtLoaded(inLook, inFigure); });
}

void Shirt::OnShirtLoaded(const SkinnedRenderer& inLook, const ArticleWearer& inWearer)
{
	SkinnedRenderer& renderer = *inWearer.modifiedComponent;
	const auto before = renderer.SharedMaterials();
	TakeLook(renderer, inLook);
	if (before.size() >= 2 && !inLook.SharedMaterials().empty())		// name and number lie over the cloth
	{
		auto materials = inLook.SharedMaterials();
		materials.push_back(before.back());
		renderer.SetMaterials(materials);
	}
	MannequinLimb::ShowArms(inWearer.limbs, subCategory, itemType);
	TakeBones(renderer, inWearer.meshInfo);
}

void Shirt::Unload()
{
	if (mWearer.modifiedComponent)
		mWearer.modifiedComponent->Bones({});
	ClearMaterials();
	mWearer.limbs.clear();
	mWearer.meshInfo.clear();
	Forget(_ShirtAssetBundleName);
}

/// Of the cloth; none before its asset has come.
static std::optional<Color> ColorOf(const Shirt& inShirt)
{
	const Ref<SkinnedRenderer> look = LookOf(Assets::Find(PathForPlayer(inShirt)));
	return look && !look->SharedMaterials().empty() ? look->SharedMaterials().front()->pColor() : std::optional<Color>();
}

bool Shirt::LooksLike(const Shirt& inOther) const
{
	constexpr float cAlike = 0.2f;									// in each of red, green and blue
	const std::optional<Color> mine = ColorOf(*this), other = ColorOf(inOther);
	return ID == inOther.ID || (mine && other && std::max({std::abs(mine->r - other->r), std::abs(mine->g - other->g), std::abs(mine->b - other->b)}) < cAlike);
}
