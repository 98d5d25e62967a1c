#include "gameplay/defenders/Defender.h"

#include "avatar/articles/ArticleCatalogue.h"
#include "avatar/articles/CatalogueManager.h"
#include "framework/assets/ResourceManager.h"
#include "framework/log/TDDebug.h"
#include "platform/core/Random.h"
#include "platform/core/Service.h"
#include "platform/core/Text.h"
#include "platform/render/Renderer.h"
#include "platform/scene/SceneFile.h"

static constexpr float cEyewearDelay = 0.05f;						// seconds after the clothes

namespace
{
	struct Looks
	{
		RandomGenerator mChance;									// of its own: looks don't change how a match goes
	};

	/// Any entry, or none of an empty list.
	template <class T>
	Ref<T> AnyOf(const std::vector<Ref<T>>& inList)
	{
		return inList.empty() ? Ref<T>() : inList[static_cast<size_t>(State<Looks>().mChance.Whole(0, static_cast<int>(inList.size())))];
	}

	void TakeGarment(Ref<SkinnedRenderer> outRenderer, Ref<SkinnedRenderer> inLook)
	{
		if (outRenderer && inLook)
			TakeLook(*outRenderer, *inLook);
	}
}

/// At once, unless the outfit is still on its way.
Routine Defender::Dress(std::shared_ptr<const DefenderOutfitData> inOutfit)
{
	while (!inOutfit->mReady)
		co_await NextFrame{};
	const Ref<Skin> skin = AnyOf(inOutfit->skins);
	const Ref<Face> face = FaceFor(skin);
	if (face)
		face->Apply(faceRenderer, nullptr, nullptr);
	SetUpDefenderOutfit(inOutfit, false);
	if (skin)
		for (const Ref<SkinnedRenderer>& part : skinRenderers)
			skin->ApplyFromCache(part, limbs);
	LoadHeadGear(*inOutfit, face);
}

/// "faceDark" goes with "skinDark". Without a skin any face will do.
Ref<Face> Defender::FaceFor(Ref<Skin> inSkin)
{
	if (!ArticleCatalogue::Instance())
		return {};
	const std::vector<Ref<Face>>& faces = ArticleCatalogue::Instance()->facialStyles;
	if (!inSkin)
		return AnyOf(faces);
	const std::string id = Replace(inSkin->ID, "skin", "face");
	const auto found = std::ranges::find_if(faces, [&](const Ref<Face>& inFace) { return inFace->ID == id; });
	return found == faces.end() ? Ref<Face>() : *found;
}

void Defender::SetUpDefenderOutfit(std::shared_ptr<const DefenderOutfitData> inOutfit, bool inIsPlayer)
{
	defenderOutfit = inOutfit;
	if (!inOutfit)
		return;
	if (shirtRenderer && inOutfit->shirt)
	{
		TakeGarment(shirtRenderer, inOutfit->shirt);
		if (auto materials = shirtRenderer->SharedMaterials(); inIsPlayer && !materials.empty())
		{
			materials.pop_back();									// name and number
			shirtRenderer->SetMaterials(materials);
		}
		UpdateMeshInfo(shirtRenderer);
	}
	TakeGarment(shortsRenderer, inOutfit->shorts);
	UpdateMeshInfo(shortsRenderer);
	TakeGarment(socksRenderer, inOutfit->socks);
	TakeGarment(shoesRenderer, inOutfit->shoes);
	UpdateLimbs();
}

void Defender::UpdateMeshInfo(Ref<SkinnedRenderer> inRenderer)
{
	if (inRenderer)
		TakeBones(*inRenderer, meshInfos, [&](size_t inIndex, const Ref<SkinnedRenderer>& inEntry) {
			TDDebug::LogException(Format("Missing {0} info at index: {1} for defender {2}, this could cause mesh messing up due to incorrect bone information.",
										 inEntry ? "sharedMesh" : "mesh", inIndex, inRenderer->pObject().pPath()));
			return true;
		});
}

void Defender::UpdateLimbs()
{
	const OutfitData& outfit = defenderOutfit->outfitData;
	if (outfit.shirt)
		MannequinLimb::ShowArms(limbs, outfit.shirt->subCategory, outfit.shirt->itemType);
	if (outfit.shorts)
		MannequinLimb::ShowLegs(limbs, outfit.shorts->subCategory);
}

void Defender::LoadHeadGear(const DefenderOutfitData& inOutfit, Ref<Face> inFace)
{
	currentHair = AnyOf(inOutfit.headGears);
	const Ref<SkinnedRenderer> look = currentHair ? currentHair->headGearRenderer() : nullptr;
	if (!look || !headGearRenderer)
		return;
	TakeGarment(headGearRenderer, look);
	if (defaultHairInfo)
		headGearRenderer->Bones(defaultHairInfo->Bones());
	else
		TDDebug::LogError("You are missing reference defaultHairInfo for defenders this could randomly cause issues wtih hair mesh getting inccorect bone information");
	UpdateMeshInfo(headGearRenderer);
	if (inFace)
		inFace->UpdateHeadGearBlendShape(headGearRenderer, currentHair->ID);
}

Routine Defender::LoadEyeWear(std::shared_ptr<const DefenderOutfitData> inOutfit, Ref<Face> inFace)
{
	co_await Seconds{cEyewearDelay};
	const Ref<Eyewear> eyewear = AnyOf(inOutfit->eyeWears);
	if (!eyewear || !eyeWearRenderer)
		co_return;
	if (currentHair && currentHair->itemType == GameItem::ItemType::Helmet)
	{
		eyeWearRenderer = nullptr;									// no glasses below a helmet
		co_return;
	}
	eyeWearRenderer = eyewear->ApplyFromCache(eyeWearRenderer);
	if (inFace)
		inFace->UpdateEyewearBlendShape(eyeWearRenderer, eyewear->ID);
}

// Hair by its id -----------------------------------------------------------------------------------------------------

void Defender::LoadHair(const std::string& inCurrentHair)
{
	if (inCurrentHair.empty())
		return;
	if (mLoadedHairId != inCurrentHair)
		UnloadHair();
	mLoadedHairId = inCurrentHair;
}

void Defender::OnHairLoaded(ResourceEvent inEvent, const std::string&, const Asset& inHair)
{
	const Template* hair = inEvent == ResourceEvent::COMPLETE && inHair ? inHair.As<Template>() : nullptr;
	if (!hair)
		return;
	mLoadedHair = SceneObject::Copy(hair->pRoot());
	mLoadedHair->pLayer(pObject().pLayer());
	for (SceneObject* part : mLoadedHair->pChildren())
		part->pLayer(pObject().pLayer());
	const Ref<SkinnedRenderer> renderer = mLoadedHair->Below<SkinnedRenderer>();
	const Mesh* mesh = renderer ? renderer->pMesh().Get() : nullptr;
	if (!mesh)
		return;
	renderer->pUpdateUnseen(true);
	std::vector<Ref<SceneObject>> bones;
	for (const std::string& name : mesh->pData().mBoneNames)
		if (const Ref<SceneObject> bone = pObject().Descendant(name))
		{
			bones.push_back(bone);
			mLoadedHair->SetParent(bone);
		}
	renderer->Bones(bones);
	renderer->pEnabled(true);
}

void Defender::UnloadHair()
{
	if (!mLoadedHairId.empty())
		ResourceManager::Unload(CatalogueManager::GetBundleNameByType(ArticleType::Hair, mLoadedHairId) + mLoadedHairId);
	mLoadedHairId.clear();
	if (mLoadedHair)
		mLoadedHair->Destroy();
}
