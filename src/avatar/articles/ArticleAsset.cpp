#include "avatar/articles/ArticleAsset.h"

#include "avatar/articles/WomensPictures.h"
#include "framework/assets/ResourceManager.h"
#include "framework/log/TDDebug.h"
#include "platform/render/Renderer.h"
#include "platform/scene/SceneFile.h"
#include "player/profile/UserData.h"

void TakeFields(AbstractArticle& outArticle, const GameItem& inItem)
{
	outArticle.ID = inItem._id;
	outArticle.name = inItem.displayName;
	outArticle.maleAssetPath = inItem.maleAssetId;
	outArticle.femaleAssetPath = inItem.femaleAssetId;
	outArticle.previewImgId = inItem.previewImgId;
	outArticle.itemSlot = inItem.slot;
	outArticle.subCategory = inItem.subcategory;
	outArticle.itemType = inItem.type;
	outArticle.itemRarity = inItem.rarity;
	outArticle.stadiumTierUnlock = inItem.stadiumTierUnlock;
	outArticle.defaultItem = true;
}

const std::string& PathForPlayer(const AbstractArticle& inArticle)
{
	return UserData::pIsMale() ? inArticle.maleAssetPath : inArticle.femaleAssetPath;
}

std::string PictureForPlayer(const std::string& inPicture)			{ return UserData::pIsMale() ? inPicture : OnWoman(inPicture); }

void LoadForArticle(const AbstractArticle& inArticle, const std::string& inPath, LoadTexts inTexts, std::function<void(const Asset&)> inCall)
{
	ResourceManager::Load(inPath, {inArticle, [inTexts, call = std::move(inCall)](ResourceEvent inEvent, const std::string& inUrl, const Asset& inAsset) {
		if (inEvent == ResourceEvent::PROGRESS)
			return;
		if (inEvent == ResourceEvent::ERROR)
			TDDebug::LogException(inTexts.mFailed + inUrl);
		else if (!inAsset)
			TDDebug::LogException(inTexts.mMissing + inUrl);
		call(inEvent == ResourceEvent::COMPLETE ? inAsset : Asset());
	}});
}

Ref<SkinnedRenderer> LookOf(const Asset& inTemplate)
{
	const Template* source = inTemplate && inTemplate.pKind() == AssetKind::Template ? inTemplate.As<Template>() : nullptr;
	return source ? source->pRoot().Below<SkinnedRenderer>() : nullptr;
}

void TakeLook(SkinnedRenderer& outRenderer, const SkinnedRenderer& inLook)
{
	outRenderer.pMesh(inLook.pMesh());
	if (!inLook.SharedMaterials().empty())
		outRenderer.SetMaterials(inLook.SharedMaterials());
}

void TakeBones(SkinnedRenderer& ioRenderer, const std::vector<Ref<SkinnedRenderer>>& inMeshInfo,
			   const std::function<bool(size_t, const Ref<SkinnedRenderer>&)>& inFault)
{
	const Mesh* mesh = ioRenderer.pMesh().Get();
	for (size_t i = 0; mesh && i < inMeshInfo.size(); ++i)
	{
		const Ref<SkinnedRenderer>& entry = inMeshInfo[i];
		const Mesh* reference = entry ? entry->pMesh().Get() : nullptr;
		if (reference && reference->pName() == mesh->pName())
			return ioRenderer.Bones(entry->Bones());
		if (!reference && !inFault(i, entry))
			return;
	}
}

void TakeBones(SkinnedRenderer& ioRenderer, const std::vector<Ref<SkinnedRenderer>>& inMeshInfo)
{
	TakeBones(ioRenderer, inMeshInfo, [](size_t inIndex, const Ref<SkinnedRenderer>& inEntry) {
		TDDebug::LogError((inEntry ? "Shared Mesh for " + inEntry->pObject().pName() : "MeshInfo for index " + std::to_string(inIndex)) +
						  " is missing this could cause mesh messing up due to incorrect bone information.");
		return false;
	});
}
