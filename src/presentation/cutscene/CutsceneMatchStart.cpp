#include "presentation/cutscene/CutsceneMatchStart.h"

#include "avatar/articles/CatalogueManager.h"
#include "avatar/articles/OutfitData.h"
#include "framework/core/ObjectUtilities.h"
#include "platform/animation/AnimationController.h"
#include "platform/animation/ClipPlayer.h"
#include "platform/core/Random.h"
#include "platform/core/Time.h"
#include "presentation/cutscene/CutSceneAvatar.h"
#include "presentation/cutscene/CutsceneManager.h"

REGISTER(CutsceneMatchStart)

/// The usual hair, and the kit of the team if it has one.
static CutsceneCast::Outfit OutfitOfExtra(const CutsceneCast::Outfit& inTeam, const std::string& inGender)
{
	auto outfit = std::make_shared<OutfitData>();
	outfit->_Gender = inGender;
	if (const Ref<AbstractArticle> usual = CatalogueManager::GetDefaultArticleByType(ArticleType::Hair))
		outfit->Set(ArticleType::Hair, CatalogueManager::GetResolvedArticle(ArticleType::Hair, usual->ID, inGender));
	if (inTeam)
		for (const ArticleType type : {ArticleType::Shirt, ArticleType::Shorts, ArticleType::Socks, ArticleType::Shoes})
			outfit->Set(type, (*inTeam)[type]);
	return outfit;
}

void CutsceneMatchStart::Run(const CutsceneCast& inCast)
{
	mCast = inCast;
	const int stage = static_cast<int>(inCast.mStage);
	if (mPlayerController)
		mPlayerController->Set(ANIM_PARAM_STAGE, stage);
	if (mCameraController)
	{
		mCameraController->Set(ANIM_PARAM_TYPE, Random::Whole(0, _CamTypes));
		mCameraController->Set(ANIM_PARAM_STAGE, stage);
	}
	PlaceTeam(_LocalPlayerMarker, mCast.mPlayer);
	if (mCast.mTraining)
		PlaceDummy();
	else
	{
		PlaceOpponents();
		PlaceGoalkeeper();
	}
	mAnimTimer = _AnimDuration;
}

void CutsceneMatchStart::Frame()
{
	if (mAnimTimer <= 0.0f || (mAnimTimer -= Time::pStep()) > 0.0f)
		return;
	CutsceneCast cast = mCast;
	cast.mGoalkeeper = {};
	CutsceneManager::StartMovie("cutscenes/PfPlayer_Warmup", {}, std::move(cast));
}

// Who walks out ------------------------------------------------------------------------------------------------------

void CutsceneMatchStart::PlaceGroup(const Markers& inMarkers, const CutsceneCast::Outfit& inOutfit, int inExtras)
{
	const CutsceneCast::Outfit& team = inOutfit ? inOutfit : mCast.mPlayer;
	const std::string gender = team ? team->_Gender : "Male";
	for (int i = 0; i < std::ssize(inMarkers); ++i)
	{
		const Ref<SceneObject> marker = inMarkers[static_cast<size_t>(i)];
		const Ref<CutSceneAvatar> avatar = Utilities::Instantiate<CutSceneAvatar>(TemplateFor(inMarkers, gender == "Male"), marker->pName(), marker);
		if (!avatar)
			continue;
		const CutsceneCast::Outfit outfit = i < inExtras ? OutfitOfExtra(inOutfit, gender) : inOutfit;
		avatar->_IsDefender = i < inExtras && !outfit->shirt;
		avatar->Initialize(outfit);
		avatar->PlayWalkAnim();
		if (avatar->ballRenderer)
			avatar->ballRenderer->pEnabled(false);
	}
}

Ref<SceneObject> CutsceneMatchStart::TemplateFor(const Markers& inGroup, bool inMale) const
{
	const Ref<SceneObject> away = inMale ? _OpponentMaleAvatar : _OpponentFemaleAvatar;
	return away && &inGroup != &_LocalPlayerMarker ? away : inMale ? _CutSceneMaleAvatar : _CutSceneFemaleAvatar;
}

void CutsceneMatchStart::PlaceOpponents()
{
	const auto& outfits = mCast.mOpponents;
	if (outfits.empty())
	{
		PlaceExtras(_Opponents1, {});
		return PlaceExtras(_Opponents2, {});
	}
	if (!outfits[0])
		return;
	CatalogueManager::GetResolveOutfit(outfits[0].get());
	PlaceTeam(_Opponents1, outfits[0]);
	if (outfits.size() >= 3 && outfits[1] && outfits[2])
	{
		CatalogueManager::GetResolveOutfit(outfits[1].get());
		CatalogueManager::GetResolveOutfit(outfits[2].get());
		PlaceTeam(_Opponents2, outfits[1]);
		return PlaceTeam(_Opponents3, outfits[2]);
	}
	PlaceExtras(_Opponents2, outfits[0]);
	PlaceExtras(_Opponents3, outfits[0]);
}

void CutsceneMatchStart::PlaceGoalkeeper()
{
	if (const Ref<CutSceneAvatar> keeper = Utilities::Instantiate<CutSceneAvatar>(_CutScenGoalie, "Goalie", _Goalie))
	{
		keeper->_IsDefender = !mCast.mGoalkeeper;					// the same as in the match, when that is known
		keeper->Initialize(mCast.mGoalkeeper);
	}
}

void CutsceneMatchStart::PlaceDummy()
{
	const Ref<SceneObject> dummy = Utilities::AddChild(_Dummy, _CutSceneDummyDefender);
	if (const Ref<ClipPlayer> clips = dummy ? dummy->Get<ClipPlayer>() : Ref<ClipPlayer>())
	{
		dummy->pActive(true);
		clips->Play("DefenderDummy_Placement");
	}
}
