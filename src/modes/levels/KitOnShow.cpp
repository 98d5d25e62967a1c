#include "modes/levels/KitOnShow.h"

#include "avatar/articles/CatalogueManager.h"
#include "avatar/articles/OutfitData.h"
#include "avatar/figure/AvatarManager.h"
#include "avatar/figure/Mannequin.h"
#include "framework/core/ObjectUtilities.h"
#include "platform/animation/ClipPlayer.h"
#include "platform/render/Camera.h"
#include "platform/ui/TextureWidget.h"
#include "player/levels/SwazzleData.h"
#include "presentation/cutscene/CutSceneAvatar.h"

REGISTER(KitOnShow)

void KitOnShow::Wear(const StrikoraCostumeData& inKit)
{
	const auto outfit = std::make_shared<OutfitData>(Mannequin::Instance().GetOutfitData());
	for (const std::string& piece : inKit.GameItemIds())
		if (const Ref<AbstractArticle> article = piece.empty() ? Ref<AbstractArticle>() : CatalogueManager::GetArticleByID(piece))
			outfit->Set(article->slot(), article);
	if (outfit->hair && outfit->hair->itemType == GameItem::ItemType::Helmet)
		outfit->Set(ArticleType::Eyewear, nullptr);

	const Ref<SceneObject> figure = AvatarManager::GetCurrentGender() == "Female" ? _Female : _Male;
	Utilities::SetLayerRecursively(*figure, Layers::Number("OnShow"));
	figure->pActive(true);
	figure->Get<CutSceneAvatar>()->TakeNameAndNumber();
	figure->Get<CutSceneAvatar>()->Initialize(outfit);
	StartRoutine(TurnNowAndThen(figure));
}

Routine KitOnShow::TurnNowAndThen(Ref<SceneObject> inFigure)
{
	constexpr float cRest = 2.6f;									// seconds
	const Ref<ClipPlayer> moves = inFigure->Get<ClipPlayer>();
	while (moves)
	{
		moves->Play("ShowAround");
		moves->Queue("Idle1");
		co_await Seconds{(*moves)["ShowAround"]->pLength() + cRest};
	}
}

void KitOnShow::ShowOn(TextureWidget& outPicture)
{
	constexpr int cWidth = 520, cHeight = 832;						// pixels: more than are seen on small screens, which smooths its edges
	if (!_Camera->pTarget())
		_Camera->pTarget(Picture::Create("Kit", cWidth, cHeight));
	_Camera->pMask(Layers::Bit("OnShow"));
	_Camera->pEnabled(true);
	mPicture = outPicture;
	mPicture->pTexture(_Camera->pTarget());
}

void KitOnShow::Frame()
{
	if (!mPicture || !mPicture->pObject().pActiveInTree())
		return pObject().Destroy();
	constexpr float cBelow = 8.0f, cUnderGround = -4.0f;			// metres
	const Camera* last = nullptr;									// close to it figures are drawn finely
	for (const Ref<Camera>& camera : Camera::All())
		if (camera->pRuns() && !camera->pTarget() && (!last || camera->pOrder() >= last->pOrder()))
			last = camera.Get();
	if (!last)
		return;
	const Vec3 eye = last->pTransform().pPosition();
	pTransform().pPosition({eye.x, std::min(eye.y - cBelow, cUnderGround), eye.z});
}
