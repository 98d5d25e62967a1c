#include "modes/levels/SwazzleLevelFail.h"

#include "economy/stores/UiCoinStore.h"
#include "match/NextLevel.h"
#include "match/WayOut.h"
#include "match/quests/RoundObjectives.h"
#include "modes/levels/CareerModeMatch.h"
#include "modes/levels/CareerModeUtility.h"
#include "modes/levels/LevelMessages.h"
#include "platform/core/Service.h"
#include "platform/device/RemoteSettings.h"
#include "platform/ui/Label.h"
#include "platform/ui/Layout.h"
#include "platform/ui/Localization.h"
#include "player/levels/SwazzleManager.h"
#include "player/profile/PaidAhead.h"
#include "player/reports/TDAnalyticsManager.h"
#include "services/adverts/AdLogic.h"
#include "ui/panels/OpenScreen.h"
#include "ui/panels/ScreenParts.h"

REGISTER(SwazzleLevelFail)

namespace
{
	struct FailScreen
	{
		Ref<SwazzleLevelFail> failScreen;
		Event<> mOnLevelRevive, mOnLevelRestart;
	};
}

Event<>& SwazzleLevelFail::OnLevelRevive()							{ return State<FailScreen>().mOnLevelRevive; }
Event<>& SwazzleLevelFail::OnLevelRestart()							{ return State<FailScreen>().mOnLevelRestart; }

void SwazzleLevelFail::Initialize()
{
	if (const Ref<SwazzleLevelFail> screen = State<FailScreen>().failScreen)
		return screen->SetUp();
	OpenScreen<SwazzleLevelFail>("swazzlegamefail/Panel Level Fail", GuiManager::Instance()._Root, [](SwazzleLevelFail& inScreen) {
		State<FailScreen>().failScreen = inScreen;
		inScreen.SetUp();
	}, Callback<>::Free(&WayOut::TakeForMissingFile));
}

void SwazzleLevelFail::SetUp()
{
	Show(true);
	NextLevel::Get().mShowTopBar(true);
	OnLocalize();
	ShowPart(mlbTotalScore, SwazzleManager::TotalScore() > 0);		// a beginner has none yet
	SwazzleManager::Instance().userData.OnLivesUpdated.AddOnce(*this, &SwazzleLevelFail::OnReviveUpdated);
	OnReviveUpdated(SwazzleManager::Instance().userData.Lives);
	mVideoIcon->pActive(true);
	LevelMessages::ShowFact(*mLblMotivationalFact, "motifact", "MotivationFactCount");
	ShowButtons(SwazzleManager::Instance().userData.Lives);
}

/// The big one is what he can do at once.
void SwazzleLevelFail::ShowButtons(int inLives) const
{
	const bool goesOn = CareerModeUtility::_CareerModeMatch()->pGoesOn(), repeats = goesOn && inLives > 0;
	for (const auto& [buttons, isOn] : {std::pair{&_GoesOn, goesOn}, {&_Repeats, repeats}, {&_StartsAnew, !repeats}})
		for (const Ref<SceneObject>& button : *buttons)
			ShowPart(button, isOn);
	SceneObject& skip = *mLblSkip->pObject().pParent();
	if (IsItLastShot() && !LevelRoad::IsNew())						// nothing would open
		skip.pActive(false);
	const Vec3 at = skip.pTransform().pLocalPosition();
	_BesideSkip->pTransform().pLocalPosition({skip.pActive() ? -at.x : 0.0f, at.y, at.z});
}

/// The button has come to rest, so the hand points at it.
void SwazzleLevelFail::OnAnimInComplete()
{
	if (CareerModeUtility::_CareerModeMatch()->pGoesOn() && !SwazzleManager::Instance().userData.IsRetryFTUEDone)
		TellTutorial("FTUE_RETRY_INIT");
}

void SwazzleLevelFail::TellTutorial(const char* inStep) const
{
	if (_SigOnFTUE)
		_SigOnFTUE->Dispatch(inStep, mTransformRevive);
}

void SwazzleLevelFail::OnReviveUpdated(int inLives)
{
	mlbNoRevives->pText(Format("x{0}", inLives));
	if (const Ref<Layout> row = mlbTotalScore->pObject().pParent()->Get<Layout>())
		row->LayOutLater();
	if (inLives > 0 && pObject().pActiveInTree())					// bought here; the last one leads away
		ShowButtons(inLives);
}

bool SwazzleLevelFail::IsItLastShot()
{
	return CurrentRound::Kicks() >= CurrentRound::Data()._MaxNumberOfShotsAllowed;
}

void SwazzleLevelFail::OnLocalize()
{
	mlbLevelNo->pText(Localization::Text("level") + " " + std::to_string(LevelRoad::Played().mNumber));
	mlbTotalScore->pText(PointsInWords(SwazzleManager::TotalScore()));
	mLblSkip->pText(Localization::Text(IsItLastShot() ? "skip_level" : "skip_shot"));
}

// On with the match --------------------------------------------------------------------------------------------------

void SwazzleLevelFail::OnSkipShot()
{
	mSigSendCustomEventPlumvane->Dispatch("SwazzleLevelFail::SkipShot");
	if (!LevelMessages::CheckNetwork())
		return;
	if (AdLogic::CanShowRewardedAds())
		AdLogic::ShowRewardAds(VideoRewardTypes::Strikora_SkipShotReward, CallbackTo<&SwazzleLevelFail::OnClaimSkipShot>(*this));
	else
		LevelMessages::ShowNoAds();
}

void SwazzleLevelFail::OnClaimSkipShot(AdState inState)
{
	if (inState == AdState::AdFailedToLoad || inState == AdState::AdFailedToDisplay)
		LevelMessages::ShowNoAds();
	else if (inState == AdState::AdRewardValid && isShown)			// not for who has left while the video was on its way
		SkipShot();
}

void SwazzleLevelFail::SkipShot()
{
	if (IsItLastShot())
		OnClaimSkipLevel();
	else
	{
		Leave();
		CareerModeUtility::_CareerModeMatch()->SkipShot();
	}
	CompleteTutorial();
}

void SwazzleLevelFail::OnClaimSkipLevel()
{
	LevelRoad::Skip();
	NextLevel::Get().mGoOn();
	Hide(true);
}

void SwazzleLevelFail::OnLifeClick()
{
	SwazzleUserData& profile = SwazzleManager::Instance().userData;
	if (profile.Lives <= 0)
		return UiCoinStore::Open(true);
	profile.AddLives(-1);
	PaidAhead{.lives = 1}.Note();
	Revive();
}

void SwazzleLevelFail::OnClaimRevive(AdState inState)
{
	if (inState != AdState::AdRewardValid)
		return;
	SwazzleManager::Instance().userData.AddLives(RemoteSettings::Get(SwazzleManager::REMOTE_REVIVE_KEY, 3) - 1);
	Revive();
}

void SwazzleLevelFail::Revive()
{
	Leave();
	CareerModeUtility::_CareerModeMatch()->OnSwazzleRevive();
	TDAnalyticsManager::SendCustomEvent("LevelRevive", {{"ReviveLV" + std::to_string(LevelRoad::Played().mNumber), true}});
	CompleteTutorial();
}

void SwazzleLevelFail::Leave()
{
	OnLevelRevive()();
	NextLevel::Get().mShowTopBar(false);
	Hide(true);
}

void SwazzleLevelFail::CompleteTutorial()
{
	SwazzleManager::Instance().userData.IsRetryFTUEDone = true;
}

// Anew ---------------------------------------------------------------------------------------------------------------

void SwazzleLevelFail::OnRestartClick()
{
	OnLevelRestart()();
	AdLogic::ShowInterstitials(AdsPlacementType::LevelCompleted);
	NextLevel::Get().mPlayAgain();
	Hide(true);
}

void SwazzleLevelFail::OnHomeClick()
{
	CareerModeMatch::Leave();
	Hide(true);
}
