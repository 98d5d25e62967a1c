#include "avatar/articles/BallData.h"

#include "avatar/articles/ArticleAsset.h"
#include "avatar/figure/AvatarManager.h"
#include "avatar/figure/Mannequin.h"
#include "avatar/figure/PrototypePlayer.h"
#include "platform/core/Service.h"
#include "platform/render/Renderer.h"
#include "platform/scene/SceneFile.h"

Event<const std::vector<AssetOf<Material>>&>& BallData::OnBallLoad()
{
	struct Loads { Event<const std::vector<AssetOf<Material>>&> mOnBall; };
	return State<Loads>().mOnBall;
}

BallData::BallData(const GameItem& inItem) : AbstractArticle(inItem)
{
	ID = inItem._id;
	name = inItem.displayName;
	maleAssetPath = inItem.maleAssetId;
	previewImgId = inItem.previewImgId;
	itemSlot = inItem.slot;
	subCategory = inItem.subcategory;
	isShippedWithApp = true;
	itemRarity = inItem.rarity;
	rarity = itemRarity == Rarity::Common ? "Common" : itemRarity == Rarity::Rare ? "Rare" : "Premium";
}

Ref<BallData> BallData::Apply(Ref<BallData> inOld)
{
	oldBall = inOld;
	Apply();
	return this;
}

void BallData::Apply()
{
	modifiedComponent = Mannequin::Instance()._BallRenderer;
	Load();
}

void BallData::Load()
{
	LoadForArticle(*this, maleAssetPath, {"Failed to load ball at path ", "Ball could not be found at path: "}, [this](const Asset& inBall) { OnBallLoaded(inBall); });
}

void BallData::OnBallLoaded(const Asset& inBall)
{
	const Template* source = inBall && inBall.pKind() == AssetKind::Template ? inBall.As<Template>() : nullptr;
	if (source)
	{
		if (const Ref<BallData> old = std::exchange(oldBall, nullptr); old && old != this)
			old->Remove();
		ShowOn(source->pRoot());
	}
	mLoadedBall = true;
}

/// Puts a copy of the model where the placeholder is, and lets the kicker and its ghost ball have it.
void BallData::ShowOn(SceneObject& inModel)
{
	if (ballRenderObject)
		ballRenderObject->Destroy();
	if (!ballParent && modifiedComponent)
	{
		ballParent = modifiedComponent->pObject().pParent();
		modifiedComponent->pObject().pActive(false);
	}
	if (!ballParent)
		return;
	ballRenderObject = SceneObject::Copy(inModel, ballParent);
	ballRenderObject->pName(ID);
	ballRenderObject->pTransform().pLocalPosition({});
	modifiedComponent = ballRenderObject->Below<Renderer>(true);
	if (const Ref<PrototypePlayer> kicker = AvatarManager::pCurrentPlayer())
		kicker->SetBall(modifiedComponent, ballRenderObject);
	const auto* model = dynamic_cast<const MeshRenderer*>(modifiedComponent.Get());
	if (!model)
		return;
	if (const Ref<MeshRenderer> ghost = Mannequin::Instance().GhostBallRenderer)
	{
		ghost->SetMaterials(model->SharedMaterials());
		ghost->pMesh(model->pMesh());
		if (ghost->pObject().pActiveInTree())
			ballRenderObject->pActive(false);
	}
	OnBallLoad()(model->SharedMaterials());
}

void BallData::Remove()
{
	Unload();
	modifiedComponent = nullptr;
}

void BallData::Unload()
{
	if (modifiedComponent && ballRenderObject)
		ballRenderObject->Destroy();
	ballRenderObject = nullptr;
	mLoadedBall = false;
}
