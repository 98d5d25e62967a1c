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
#include "match/versus/OtherPlayers.h"
#include "platform/core/Random.h"
#include "platform/core/Text.h"
#include "platform/physics/Body.h"
#include "platform/render/Renderer.h"
#include "platform/scene/Scenes.h"
#include "player/profile/LocalPlayerData.h"
#include "player/profile/UserData.h"
#include "presentation/sound/AudioToolkitAnimationEvents.h"

/// His favourite one, or any other that the player can't choose in the match.
static Ref<BallData> BallOf(const std::string& inName, std::vector<Ref<BallData>> inBalls)
{
	std::erase_if(inBalls, [&mine = UserData::mPlayer().loadout](const Ref<BallData>& b) { return std::ranges::find(mine, b->ID) != mine.end(); });
	const std::string favourite = OtherPlayers::CardOf(inName).publicData[LocalPlayerData::FAVORITE_BALL_KEY].AsText();
	const auto found = std::ranges::find(inBalls, favourite, [](const Ref<BallData>& b) { return b->ID; });
	return found != inBalls.end() ? *found : inBalls.empty() ? Ref<BallData>() : Random::AnyOf(inBalls);
}

RivalFigure::RivalFigure(const std::string& inName, const std::vector<Kit>& inKits) : mPlayer(AvatarManager::pCurrentPlayer())
{
	const Ref<SceneObject> world = mPlayer && mPlayer->pObject().pParent() ? mPlayer->pObject().pParent()->pParent() : Ref<SceneObject>();
	if (!world)
		return;
	const auto figures = world->AllBelow<PrototypePlayer>(true);
	const char* gender = OtherPlayers::PortraitOf(inName).isWoman ? Gender::_Female : Gender::_Male;
	const auto alike = std::ranges::find(figures, gender, [](const Ref<PrototypePlayer>& f) { return f->pObject().pTag(); });
	SceneObject& carrier = SceneObject::Copy(*(alike == figures.end() ? mPlayer : *alike)->pObject().pParent());
	carrier.pName("Rival");
	mRival = carrier.Below<PrototypePlayer>(true);
	mRival->_BallRenderer = mPlayer->_BallRenderer;					// until his own has come
	mRival->_BallObject = mPlayer->_BallObject;
	TakesKick(true);												// so that the mannequin knows its parts
	Dress(inName, inKits);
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

void RivalFigure::Dress(const std::string& inName, const std::vector<Kit>& inKits)
{
	const Mannequin& figure = Mannequin::Instance();
	const ArticleCatalogue* catalogue = ArticleCatalogue::Instance().Get();
	if (!catalogue)
		return;
	const OtherPlayers::Portrait portrait = OtherPlayers::PortraitOf(inName);
	const Ref<DefenderOutfit> wall = Scenes::First<DefenderOutfit>();
	std::vector<Kit> kits = inKits;
	std::erase_if(kits, [&](const Kit& k) {
		const OutfitData his(k);
		const auto isTaken = [&](const Ref<Shirt>& inShirt) { return inShirt && his.shirt && his.shirt->LooksLike(*inShirt); };
		return isTaken(figure.shirt()) || (wall && isTaken(wall->outfitData().shirt));
	});
	if (!kits.empty())
	{
		const auto own = std::ranges::find(kits, portrait.shirt, &Kit::_Shirt);
		const Kit kit = own == kits.end() ? Random::AnyOf(kits) : *own;
		Wear(ArticleType::Shirt, kit._Shirt, figure.shirtRenderer);
		Wear(ArticleType::Shorts, kit._Shorts, figure.shortsRenderer);
		Wear(ArticleType::Socks, kit._Socks, figure.socksRenderer);
		Wear(ArticleType::Shoes, kit._Shoes, figure.shoesRenderer);
		if (const Ref<AudioToolkitAnimationEvents> steps = mRival->Get<AudioToolkitAnimationEvents>())
			steps->Init(kit._Shoes);
	}
	Wear(ArticleType::Hair, portrait.hair, figure.hairRenderer);
	if (figure.eyewearRenderer)
		figure.eyewearRenderer->pEnabled(false);					// the player's, if he is a copy of him

	const Ref<SkinnedRenderer> head = figure.skinRenderer;
	Face::ResetBlendShapes(head);
	const auto skin = std::ranges::find(catalogue->skins, "skin/" + portrait.skin + "_head", [](const Ref<Skin>& s) { return s->maleAssetPath; });
	if (skin != catalogue->skins.end())
		(*skin)->PrepareSkinInCache({*this, [head, limbs = figure.limbs, catalogue](Skin& inSkin) {
			inSkin.ApplyFromCache(head, limbs);
			const auto face = std::ranges::find_if(catalogue->facialStyles, [id = Replace(inSkin.ID, "skin", "face")](const Ref<Face>& f) { return f->ID == id; });
			if (face != catalogue->facialStyles.end())
				(*face)->Apply(head, nullptr, nullptr);
		}});
	if (const Ref<BallData> ball = BallOf(inName, catalogue->balls))
		ResourceManager::Load(ball->maleAssetPath, CallbackTo<&RivalFigure::OnBallLoaded>(*this));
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
