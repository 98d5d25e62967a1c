#include "avatar/articles/Face.h"

#include "avatar/articles/ArticleCatalogue.h"
#include "avatar/articles/FacialHair.h"
#include "avatar/articles/Hair.h"
#include "avatar/articles/Skin.h"
#include "avatar/figure/Mannequin.h"
#include "platform/core/Service.h"
#include "platform/core/Text.h"
#include "platform/render/Renderer.h"
#include "player/configuration/GSConfiguration.h"

static void SetAllShapes(Ref<SkinnedRenderer> inRenderer, float inWeight)
{
	const Mesh* mesh = inRenderer ? inRenderer->pMesh().Get() : nullptr;
	for (int i = 0; mesh && i < mesh->pBlendShapes(); ++i)
		inRenderer->BlendShape(i, inWeight);
}

bool& Face::canApplyDefaultSkin()
{
	struct Permission { bool mGiven = false; };
	return State<Permission>().mGiven;
}

Face::Face(const FaceItem& inItem)
{
	ID = inItem._id;
	previewImgId = inItem.previewImgId;
	defaultSkinId = inItem.defaultSkinId;
	eyeId = inItem.eyeId;
	blendShapeCombinations = inItem.blendCombinations;
	unAffectedItems = inItem.itemNames;
	for (const auto& [name, weight] : blendShapeCombinations)
	{
		_BlendNames.push_back(name);
		_BlendWeights.push_back(static_cast<float>(weight));
	}
	subCategory = GameItem::Subcategory::None;
	itemType = GameItem::ItemType::Face;
	defaultItem = true;
	if (const GameItem* item = GSConfiguration::FindItem(ID))
		stadiumTierUnlock = item->stadiumTierUnlock;
}

Ref<Face> Face::Apply(Ref<Face> inOld)
{
	Mannequin& mannequin = Mannequin::Instance();
	previousFaceBlend = inOld;
	skinnedMeshRenderer = mannequin.skinRenderer;
	Apply();
	if (const Ref<Hair> hair = mannequin.hair())
		UpdateHeadGearBlendShape(mannequin.hairRenderer, hair->ID);
	UpdateEyes(mannequin.eyes);
	return this;
}

void Face::Apply(Ref<SkinnedRenderer> inFaceRenderer, Ref<SkinnedRenderer> inHairRenderer, Ref<SkinnedRenderer>)
{
	Shape(inFaceRenderer);
	if (inHairRenderer)
		if (const Ref<Hair> hair = Mannequin::Instance().hair())
			UpdateHeadGearBlendShape(inHairRenderer, hair->ID);
}

void Face::Apply()
{
	if (const Ref<Face> previous = std::exchange(previousFaceBlend, nullptr); previous && previous != this)
		previous->Remove();
	Shape(skinnedMeshRenderer);
	if (!defaultSkinId.empty() && ArticleCatalogue::Instance() && std::exchange(canApplyDefaultSkin(), false))
		for (const Ref<Skin>& skin : ArticleCatalogue::Instance()->skins)
			if (skin->ID == defaultSkinId)
				Mannequin::Instance().skin(skin);
}

void Face::Shape(Ref<SkinnedRenderer> inHead)
{
	const Mesh* head = inHead ? inHead->pMesh().Get() : nullptr;
	for (int i = 0; head && i < head->pBlendShapes(); ++i)
		for (const auto& [name, weight] : blendShapeCombinations)
			if (EqualsIgnoringCase(head->BlendShapeName(i), blendShapePrefix + name) || EqualsIgnoringCase(head->BlendShapeName(i), name))
				inHead->BlendShape(i, static_cast<float>(weight));

	const GameItem* item = GSConfiguration::FindItem(ID);
	if (!item)
		return;
	const std::string path = item->maleAssetId;
	if (const auto cached = Mannequin::Instance().LoadedMaterials.find(path); cached != Mannequin::Instance().LoadedMaterials.end())
		return SetFaceMaterial(inHead, cached->second);
	LoadForArticle(*this, path, {"Failed to load face at path ", "face could not be found at path: "}, [this, path, inHead](const Asset& inMaterial) {
		if (!inMaterial)
			return;
		Mannequin::Instance().LoadedMaterials[path] = inMaterial;
		SetFaceMaterial(inHead, inMaterial);
	});
}

/// The material is made for the skin that comes with the face. The player's figure may wear another: then its head goes
/// with its body.
void Face::SetFaceMaterial(Ref<SkinnedRenderer> inRenderer, const Asset& inMaterial) const
{
	const Ref<Skin> worn = inRenderer == Mannequin::Instance().skinRenderer ? Mannequin::Instance().skin() : nullptr;
	if (!inRenderer || (worn && worn->ID != defaultSkinId))
		return;
	inRenderer->SetMaterial(inMaterial);
	FacialHair::KeepOn(inRenderer);
}

void Face::Remove()													{ ResetBlendShapes(skinnedMeshRenderer); }
void Face::ResetBlendShapes(Ref<SkinnedRenderer> inRenderer)		{ SetAllShapes(inRenderer, 0.0f); }

void Face::UpdateHeadGearBlendShape(Ref<SkinnedRenderer> inRenderer, const std::string& inId) const
{
	const bool fits = unAffectedItems.empty() || std::ranges::any_of(unAffectedItems, [&](const std::string& inItem) { return EqualsIgnoringCase(inItem, inId); });
	SetAllShapes(inRenderer, fits ? 0.0f : 100.0f);
}

void Face::UpdateEyes(const std::vector<Ref<SkinnedRenderer>>& inEyes)
{
	if (inEyes.empty() || eyeId.empty())
		return;
	LoadForArticle(*this, eyeId, {"Failed to load eyes at path ", "Eyes could not be found at path: "}, [eyes = inEyes](const Asset& inMaterial) {
		for (const Ref<SkinnedRenderer>& eye : eyes)
			if (inMaterial && eye)
				eye->SetMaterial(inMaterial);
	});
}
