#include "match/versus/RivalFigure.h"

#include "avatar/articles/ArticleAsset.h"
#include "avatar/articles/ArticleCatalogue.h"
#include "avatar/articles/CatalogueManager.h"
#include "avatar/articles/OutfitData.h"
#include "avatar/figure/AvatarManager.h"
#include "avatar/figure/Mannequin.h"
#include "avatar/figure/PrototypeChallenger.h"
#include "avatar/figure/PrototypePlayer.h"
#include "framework/assets/ResourceManager.h"
#include "framework/util/Utilities.h"
#include "gameplay/defenders/DefenderOutfitData.h"
#include "platform/core/Random.h"
#include "platform/core/Text.h"
#include "platform/physics/Body.h"
#include "platform/render/Renderer.h"
#include "platform/scene/Scenes.h"
#include "player/profile/LocalPlayerData.h"
#include "player/profile/UserData.h"

/// One that the player doesn't wear, if there is any.
template <class T>
static Ref<T> AnyBut(std::vector<Ref<T>> inArticles, const Ref<T>& inWorn)
{
	std::erase_if(inArticles, [&](const Ref<T>& a) { return inWorn && a->ID == inWorn->ID; });
	return inArticles.empty() ? inWorn : Random::AnyOf(inArticles);
}

RivalFigure::RivalFigure(const std::vector<Kit>& inKits) : mPlayer(AvatarManager::pCurrentPlayer())
{
	const Ref<SceneObject> world = mPlayer && mPlayer->pObject().pParent() ? mPlayer->pObject().pParent()->pParent() : Ref<SceneObject>();
	if (!world)
		return;
	SceneObject& carrier = SceneObject::Copy(*Random::AnyOf(world->AllBelow<PrototypePlayer>(true))->pObject().pParent());
	carrier.pName("Rival");
	mRival = carrier.Below<PrototypePlayer>(true);
	mRival->_BallRenderer = mPlayer->_BallRenderer;					// until his own has come
	mRival->_BallObject = mPlayer->_BallObject;
	TakesKick(true);												// so that the mannequin knows its parts
	Dress(inKits);
	TakesKick(false);
}

RivalFigure::~RivalFigure()
{
	if (mBall)
		mBall->Destroy();
	if (mRival)
		mRival->pObject().pParent()->Destroy();
}

void RivalFigure::TakesKick(bool inTakes)
{
	const Ref<PrototypePlayer> kicker = inTakes ? mRival : mPlayer, other = inTakes ? mPlayer : mRival;
	if (!kicker || !other)
		return;
	other->pObject().pParent()->pActive(false);
	if (AvatarManager::pCurrentPlayer() == kicker)
		return;
	if (other->_BallObject && other->_BallObject != kicker->_BallObject)
		other->_BallObject->pActive(false);
	kicker->pObject().pParent()->pActive(true);
	kicker->pObject().pActive(true);
	AvatarManager::pCurrentPlayer(kicker);
	const auto* ball = dynamic_cast<const MeshRenderer*>(kicker->_BallRenderer.Get());
	if (const Ref<MeshRenderer> ghost = Mannequin::Instance().GhostBallRenderer; ghost && ball)
	{
		ghost->SetMaterials(ball->SharedMaterials());
		ghost->pMesh(ball->pMesh());
	}
}

Ref<PrototypeChallenger> RivalFigure::BesidePlayer()
{
	TakesKick(false);
	if (!mRival)
		return {};
	mRival->pObject().pParent()->pActive(true);
	mRival->ShowBlobShadow(true);
	return mRival->GetOrAdd<PrototypeChallenger>();
}

void RivalFigure::Dress(const std::vector<Kit>& inKits)
{
	const Mannequin& figure = Mannequin::Instance();
	const ArticleCatalogue* catalogue = ArticleCatalogue::Instance().Get();
	if (!catalogue)
		return;
	const Ref<DefenderOutfit> wall = Scenes::First<DefenderOutfit>();
	std::vector<Kit> kits = inKits;
	std::erase_if(kits, [&](const Kit& k) {
		const OutfitData his(k);
		const auto isTaken = [&](const Ref<Shirt>& inShirt) { return inShirt && his.shirt && his.shirt->LooksLike(*inShirt); };
		return isTaken(figure.shirt()) || (wall && isTaken(wall->outfitData().shirt));
	});
	if (!kits.empty())
	{
		const Kit kit = Random::AnyOf(kits);
		Wear(ArticleType::Shirt, kit._Shirt, figure.shirtRenderer);
		Wear(ArticleType::Shorts, kit._Shorts, figure.shortsRenderer);
		Wear(ArticleType::Socks, kit._Socks, figure.socksRenderer);
		Wear(ArticleType::Shoes, kit._Shoes, figure.shoesRenderer);
	}
	if (const Ref<Hair> hair = AnyBut(catalogue->defenderHair, figure.hair()))
		Wear(ArticleType::Hair, hair->ID, figure.hairRenderer);
	if (figure.eyewearRenderer)
		figure.eyewearRenderer->pEnabled(false);					// the player's, if he is a copy of him

	const Ref<SkinnedRenderer> head = figure.skinRenderer;
	Face::ResetBlendShapes(head);
	if (const Ref<Skin> skin = AnyBut(catalogue->skins, figure.skin()))
		skin->PrepareSkinInCache({*this, [head, limbs = figure.limbs, catalogue](Skin& inSkin) {
			inSkin.ApplyFromCache(head, limbs);
			const auto face = std::ranges::find_if(catalogue->facialStyles, [id = Replace(inSkin.ID, "skin", "face")](const Ref<Face>& f) { return f->ID == id; });
			if (face != catalogue->facialStyles.end())
				(*face)->Apply(head, nullptr, nullptr);
		}});
	std::vector<Ref<BallData>> balls = catalogue->balls;
	std::erase_if(balls, [&mine = UserData::mPlayer().loadout](const Ref<BallData>& b) { return std::ranges::find(mine, b->ID) != mine.end(); });	// the player may choose any of them yet
	if (!balls.empty())
		ResourceManager::Load(Random::AnyOf(balls)->maleAssetPath, CallbackTo<&RivalFigure::OnBallLoaded>(*this));
}

void RivalFigure::Wear(ArticleType inType, const std::string& inId, Ref<SkinnedRenderer> inPart)
{
	const Ref<AbstractArticle> article = CatalogueManager::GetArticleByID(inType, inId);
	if (!article || !inPart)
		return;
	if (inType == ArticleType::Shirt)
		MannequinLimb::ShowArms(Mannequin::Instance().limbs, article->subCategory, article->itemType);
	if (inType == ArticleType::Shorts)
		MannequinLimb::ShowLegs(Mannequin::Instance().limbs, article->subCategory);
	const bool isMale = mRival->pObject().pTag() == Gender::_Male;
	ResourceManager::Load(isMale ? article->maleAssetPath : article->femaleAssetPath, {*this, [inPart](ResourceEvent inEvent, const std::string&, const Asset& inLook) {
		const Ref<SkinnedRenderer> look = inEvent == ResourceEvent::COMPLETE ? LookOf(inLook) : Ref<SkinnedRenderer>();
		if (look && inPart)
			TakeLook(*inPart, *look);
	}});
}

void RivalFigure::OnBallLoaded(ResourceEvent inEvent, const std::string&, const Asset& inBall)
{
	if (inEvent != ResourceEvent::COMPLETE || !mRival || !mRival->ballRigidbody)
		return;
	mBall = Utilities::AddChild(mRival->ballRigidbody->pObject(), inBall);
	if (!mBall)
		return;
	mBall->pTransform().pLocalPosition({});
	const bool kicks = AvatarManager::pCurrentPlayer() == mRival;
	mRival->SetBall(mBall->Below<Renderer>(true), mBall);
	mBall->pActive(kicks);
}
