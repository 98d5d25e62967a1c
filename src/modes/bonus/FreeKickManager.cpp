#include "modes/bonus/FreeKickManager.h"

#include "avatar/figure/PrototypePlayer.h"
#include "framework/core/TarrowFSM.h"
#include "framework/device/GameDataConfig.h"
#include "framework/sound/AudioController.h"
#include "gameplay/goal/Goal.h"
#include "gameplay/scenario/ScenarioLogic.h"
#include "match/MatchLogic.h"
#include "match/NextLevel.h"
#include "match/StageManager.h"
#include "match/WayOut.h"
#include "match/hud/PauseGroup.h"
#include "modes/bonus/FreeKickMiniGamePanel.h"
#include "modes/bonus/FreeKickPanel.h"
#include "modes/levels/LevelMessages.h"
#include "platform/core/Dates.h"
#include "platform/core/Random.h"
#include "platform/core/Service.h"
#include "platform/core/Text.h"
#include "platform/physics/Body.h"
#include "platform/render/Camera.h"
#include "platform/ui/Localization.h"
#include "player/configuration/ServerTime.h"
#include "player/profile/UserData.h"
#include "player/reports/TDAnalyticEventsData.h"
#include "ui/panels/GuiManager.h"
#include "ui/panels/MenuStrip.h"

#include <algorithm>

REGISTER(FreeKickManager)

using enum FreeKickState;

namespace
{
	constexpr float cFieldOfView = 46.0f, cUsualFieldOfView = 43.5f;	// degrees
	constexpr const char* cNextMiniGame = "NextMiniGame";			// in the profile: when there is one for nothing again, while there is one for a video

	struct FreeKicks
	{
		Ref<FreeKickManager> mInstance;
		bool mIsMiniGame = false;
		int mRoundCountInSession = 1;
		Event<FreeKickState> mOnStateChange;
	};

	/// A wait whose end stands in the profile.
	struct Rest
	{
		std::string mKey;
		double mSeconds;											// the whole of it

		double pLeft() const										{ return ServerTime::SecondsLeft(UserData::GetData(mKey, {}).AsDate(), mSeconds); }
		void Begin() const											{ UserData::pInstance()->SetCustomData(mKey, Dates::StoredText(ServerTime::pCurrentTime().PlusSeconds(mSeconds))); }
	};

	/// Less than a day: who comes some hours earlier than the day before may play again.
	Rest MiniGameRest()												{ return {FreeKickManager::_MiniGameTimeKey, GameDataConfig::GetInt("MiniGameTimer", 1200) * 60.0}; }
	Rest FreeKickRest(const std::string& inKey)						{ return {inKey, GameDataConfig::GetFloat("FreeKickTimer", 900.0f)}; }
}

Ref<FreeKickManager>	FreeKickManager::pInstance()				{ return State<FreeKicks>().mInstance; }
bool&					FreeKickManager::pIsMiniGame()				{ return State<FreeKicks>().mIsMiniGame; }
int&					FreeKickManager::RoundCountInSession()		{ return State<FreeKicks>().mRoundCountInSession; }
Event<FreeKickState>&	FreeKickManager::OnFreeKickStateChange()	{ return State<FreeKicks>().mOnStateChange; }

void FreeKickManager::pFreeKickState(FreeKickState inState)
{
	mFreeKickState = inState;
	OnFreeKickStateChange()(inState);
}

void FreeKickManager::Created()
{
	BaseBehaviour::Created();
	State<FreeKicks>().mInstance = *this;
	Goal::OnStarsCollected().Add(*this, &FreeKickManager::HandleOnStarsCollected);
	MatchLogic::OnMatchEnded().Add(*this, &FreeKickManager::HandleOnMatchEnded);
	ScenarioLogic::OnAcceptingSwipes().Add(*this, &FreeKickManager::HandleOnAcceptingSwipes);
	ScenarioLogic::OnKick().Add(*this, &FreeKickManager::HandleOnKick);
	BindPanels();
}

void FreeKickManager::Started()
{
	if (const Ref<TarrowFSM> fsm = TarrowFSM::pInstance())
	{
		fsm->OnStateChange.Add(*this, &FreeKickManager::HandelOnStateChange);
		if (TarrowFiniteState* state = (*fsm)[States::FreeKick])
			state->Subscribe({*this, [this] { InitializeFreeKick(mPlayForFree); }}, CallbackTo<&FreeKickManager::HandleOnStateLeft>(*this));
	}
	WayOut::Set(States::FreeKick, CallbackTo<&FreeKickManager::OnQuitClicked>(*this));
	LoadXML("free_kick_minigame_data.xml");
}

void FreeKickManager::BindPanels()
{
	if (_FreeKickPanel)
	{
		_FreeKickPanel->OnPlayFreeKickClicked.Add(*this, &FreeKickManager::StartKick);
		_FreeKickPanel->OnWatchAdClicked.Add(*this, &FreeKickManager::StartKick);
		_FreeKickPanel->OnReplayClicked.Add(*this, &FreeKickManager::HandleOnReplayClicked);
		_FreeKickPanel->OnCloseClicked.Add(*this, &FreeKickManager::HandleOnCloseClicked);
	}
	if (!_MiniGamePanel)
		return;
	FreeKickMiniGamePanel& panel = *_MiniGamePanel;
	panel.OnPlayFreeKickClicked.Add(*this, &FreeKickManager::HandleMiniGameReadyClick);
	panel.OnCloseClicked.Add(*this, &FreeKickManager::HandleOnCloseClicked);
	panel.OnCollectClicked.Add(*this, &FreeKickManager::HandleOnCollectClicked);
	panel.OnFinalCollectClicked.Add(*this, &FreeKickManager::HandleOnFinalCollectClicked);
	panel.OnPayAndPlayClicked.Add(*this, &FreeKickManager::HandleOnPayAndPlayClicked);
	panel.OnContinueClicked.Add(*this, &FreeKickManager::HandleOnContinueClicked);
	panel.OnWatchAdClicked.Add(*this, &FreeKickManager::HandleAdClicked);
	panel.OnPayAndContinueClicked.Add(*this, &FreeKickManager::HandleOnPayAndPlayClicked);
	panel.OnCollectConsolationClicked.Add(*this, &FreeKickManager::HandleOnCollectConsolation);
	panel.OnRestart.Add(*this, &FreeKickManager::HandleOnRetry);
	panel.OnMissedClose.Add(*this, &FreeKickManager::HandleOnMissCloseClicked);
}

void FreeKickManager::HandelOnStateChange()
{
	if (TarrowFSM::pCurrentStateName() != States::MainMenu)
		return;
	RecoverTimer();
	GiveOwed();
}

// Entry --------------------------------------------------------------------------------------------------------------

void FreeKickManager::Enter(bool inMiniGame, bool inPlayAtOnce)
{
	pIsMiniGame() = inMiniGame;
	mPlayForFree = inPlayAtOnce;
	TarrowFSM::pInstance()->ChangeState(States::FreeKick);
}

void FreeKickManager::InitializeFreeKick(bool inPlayForFree)
{
	Reset();
	if (const Ref<Camera>& pitch = _MatchLogic->mainCamera)			// the menu's own camera is still on
		pitch->pFieldOfView(cFieldOfView);
	if (!std::exchange(mInitialized, true))
		PauseGroup::OnQuit().Add(*this, &FreeKickManager::OnQuitClicked);
	AudioController::StopCategory("MainMenu");
	NextLevel::Get().mShowMenus(false);
	if (const Ref<MenuStrip> menu = MenuStrip::Instance())
		menu->Hide(false);
	StageManager::shouldIntroduceStage(false);
	mPlayForFree = inPlayForFree;
	if (pIsMiniGame())
	{
		if (!_MiniGamePanel->isShown)
			_MiniGamePanel->Show(true);
		ShowMiniGamePrice();
		pFreeKickState(inPlayForFree ? NONE : READY);
		HandleOnMiniGameClicked();
	}
	else
	{
		const bool isFirst = !UserData::HasKey(_FreeKickTimerKey);
		if (!inPlayForFree)
			_FreeKickPanel->Show(true);
		_FreeKickPanel->SetDetailText(Format(Localization::Text(isFirst ? _FreeText : _WatchAdText), _Coins));
		pFreeKickState(inPlayForFree ? NONE : isFirst ? READY_TO_PLAY : READY);
		HandleOnPlayFreeKickClicked();
	}
	PauseGroup::ShowPause();
}

void FreeKickManager::HandleOnPlayFreeKickClicked()
{
	mRewardData.clear();
	mRewardData[ItemListType::CROWNS] = std::to_string(_Coins);
	ShowPlayer(false);												// until the kick
	Play(_Matches);
}

void FreeKickManager::HandleOnMiniGameClicked()
{
	mPlayerQuitting = false;
	Play(_MiniGameMatches);
}

/// Any of them.
void FreeKickManager::Play(const std::vector<AssetOf<MatchData>>& inMatches)
{
	if (!_MatchLogic || inMatches.empty())
		return;
	const AssetOf<MatchData> chosen = Random::AnyOf(inMatches);
	StageManager::CurrentMatchType(MatchType::FREEKICK);
	StageManager::SetCustomMatchData(chosen);
	MatchLogic::StageLoaded().AddOnce(*this, &FreeKickManager::HandleOnStageLoaded);
	_MatchLogic->Initialize(chosen, "", true);
	if (const Ref<PopupPanel> popup = GuiManager::HasInstance() ? GuiManager::Instance().popupPanel : Ref<PopupPanel>(); popup && popup->isShown)
		popup->CancelPanel();
	OnInitializingFreeKick();
}

void FreeKickManager::HandleOnStageLoaded()
{
	MatchLogic::StageLoaded().Remove(*this, &FreeKickManager::HandleOnStageLoaded);
	if (!mBackground && _Background)
		mBackground = SceneObject::Copy(_Background);
	if (mBackground)
		mBackground->pActive(true);
	if (mPlayForFree)
		StartKick();
}

void FreeKickManager::ShowPlayer(bool inShow) const
{
	const Ref<PrototypePlayer> player = _MatchLogic ? _MatchLogic->scenarioLogic->player : Ref<PrototypePlayer>();
	if (!player)
		return;
	player->pObject().pActive(inShow);
	player->ShowBlobShadow(inShow);
	if (inShow && player->ballRigidbody)
		player->ballRigidbody->pObject().pActive(true);
}

void FreeKickManager::StartKick()
{
	ShowPlayer(true);
	ClearCollectibles();
	_MatchLogic->OnCutsceneFinished();
	if (_FreeKickPanel)
		_FreeKickPanel->Hide(true);
	pFreeKickState(NONE);
	++RoundCountInSession();
	if (pIsMiniGame())
		DealCards();
}

void FreeKickManager::HandleOnReplayClicked()
{
	mCanReplayWithVideoAd = false;
	mPlayForFree = true;											// starts when the stage is there
	pIsMiniGame() ? HandleOnMiniGameClicked() : HandleOnPlayFreeKickClicked();
}

void FreeKickManager::HandleAdClicked()
{
	if (StartNextFreeOne())
		return;
	TDAnalyticEventsData::pInstance()._TriggerLocation = TDAnalyticEventsData::CAREER_MODE_EXTRAKICK;
	AdLogic::ShowRewardAds(VideoRewardTypes::FreeKick, CallbackTo<&FreeKickManager::AdHandler>(*this), "FreeKickPanel");
}

void FreeKickManager::AdHandler(AdState inState)
{
	if (inState != AdState::AdRewardValid)
		return LevelMessages::ShowNoAds();
	if (mFreeKickState != MISSED)									// he has gone on or left while the video was on its way
		return;
	if (mRewardIndex == 0)											// until its kick this one is free whenever he comes back
	{
		UserData::AddData(cNextMiniGame, UserData::GetString(_MiniGameTimeKey, ""));
		UserData::RemoveKey(_MiniGameTimeKey);
	}
	ReplayShot();
}

// The result ---------------------------------------------------------------------------------------------------------

void FreeKickManager::HandleOnStarsCollected(int inCount)
{
	if (StageManager::CurrentMatchType() == MatchType::FREEKICK)
		mGoal = inCount > 0 || (mCurrentStageData && mCurrentStageData->Reward != 0);
}

void FreeKickManager::HandleOnMatchEnded()
{
	if (StageManager::CurrentMatchType() != MatchType::FREEKICK || mFreeKickState != NONE)		// the player has collected meanwhile
		return;
	if (pIsMiniGame())
		StartRoutine(ShowResult());
	else
	{
		ShowPlayer(false);
		FreeKickRest(_FreeKickTimerKey).Begin();
		_FreeKickPanel->Show(true);
		pFreeKickState(mGoal ? WON : MISSED);
	}
	RecoverTimer();
}

// Leaving ------------------------------------------------------------------------------------------------------------

/// A kick that is decided can't be given up: its result comes at once. A card that was hit is won already.
bool FreeKickManager::ShowDecidedKick() const
{
	const bool isDecided = mFreeKickState == NONE && !mCurrentStageData && _MatchLogic->scenarioLogic->GoalMissHappened();
	if (isDecided)
		_MatchLogic->OnCloseOutOfKick();
	return isDecided;
}

void FreeKickManager::OnQuitClicked()
{
	if (ShowDecidedKick())
		return;
	if (mRewardIndex <= 0)
		return HandleOnCloseClicked();
	if (mFreeKickState == MISSED)									// then only the consolation is left
		return HandleOnCollectConsolation();
	HandleOnCollectClicked();
}

void FreeKickManager::HandleOnCloseClicked()
{
	if (GuiManager::IsTransitionPanelActive())						// on the way already
		return;
	GuiManager::ShowTransitionPanel("loading");
	StartRoutine(HandleOnTweenInComplete(GuiManager::HasInstance() ? GuiManager::Instance()._TransitionDeay : 0.0f));
}

Routine FreeKickManager::HandleOnTweenInComplete(float inDelay)
{
	co_await Seconds{inDelay};
	if (const Ref<TarrowFSM> machine = TarrowFSM::pInstance())
		machine->Return();
	GuiManager::HideTransitionPanel();
}

/// However it is left: the pitch is as it was.
void FreeKickManager::HandleOnStateLeft()
{
	StopRoutines();
	if (_MatchLogic->scenarioLogic->Kicked())
		OweNothing();												// a kick that was given up may have hit a card since
	else
		GiveOwed();													// what a chain without a kick has cost
	mIsDealing = false;
	pFreeKickState(NONE);
	mInitialized = false;
	MatchLogic::StageLoaded().Remove(*this, &FreeKickManager::HandleOnStageLoaded);
	PauseGroup::OnQuit().Remove(*this, &FreeKickManager::OnQuitClicked);
	if (const Ref<PauseGroup> pause = PauseGroup::Instance())
		pause->Hide(false);
	if (mBackground)
		mBackground->pActive(false);
	for (const Ref<GuiPanel>& panel : {Ref<GuiPanel>(_FreeKickPanel), Ref<GuiPanel>(_MiniGamePanel)})
		if (panel)
			panel->Hide(false);
	ClearCollectibles();
	_MatchLogic->DeInitialize();
	StageManager::ClearCustomMatchData();
	ShowPlayer(true);
	if (const Ref<Camera>& pitch = _MatchLogic->mainCamera)
		pitch->pFieldOfView(cUsualFieldOfView);
	RecoverTimer();
	OnDeinitializingFreeKick();
}

// The wait for the next one ------------------------------------------------------------------------------------------

/// A mini-game is used up by its first kick: who sees it fly wide could leave, or end the program, and begin anew.
void FreeKickManager::HandleOnKick()
{
	if (!pIsMiniGame() || TarrowFSM::pCurrentStateName() != States::FreeKick)
		return;
	MiniGameUsed();
	if (mRewardIndex == 0)
		OweNothing();												// its price
}

/// Neither a paid game nor one for a video puts off the next free one.
void FreeKickManager::MiniGameUsed()
{
	const bool isFree = std::exchange(pPlayingForFree, false);		// once: its next kick may come when the next free one is there already
	if (const std::string next = UserData::GetData(cNextMiniGame, {}).AsText(); !next.empty())
	{
		UserData::AddData(_MiniGameTimeKey, next);
		UserData::RemoveKey(cNextMiniGame);
	}
	else if (isFree && MiniGameRest().pLeft() == 0.0)
		MiniGameRest().Begin();
}

void FreeKickManager::RecoverTimer()
{
	mIsOnCooldown = FreeKickRest(_FreeKickTimerKey).pLeft() > 0.0;
	ActivateFreeKick(mIsOnCooldown);

	mIsMiniGameOnCooldown = MiniGameRest().pLeft() > 0.0;
	if (!mIsMiniGameOnCooldown)
		UserData::RemoveKey(_MiniGameTimeKey);
	ActivateMiniGame(mIsMiniGameOnCooldown);

	mTimer.Stop();
	if (mIsOnCooldown || mIsMiniGameOnCooldown)
		mTimer = StartRoutine(ShowTimer());
}

Routine FreeKickManager::ShowTimer()
{
	while (mIsOnCooldown || mIsMiniGameOnCooldown)
	{
		if (mIsOnCooldown)
		{
			const double left = FreeKickRest(_FreeKickTimerKey).pLeft();
			mIsOnCooldown = left > 0.0;
			onFreeKickTimerUpdate(left);
			ActivateFreeKick(mIsOnCooldown);
		}
		if (mIsMiniGameOnCooldown)
		{
			const double left = MiniGameRest().pLeft();
			mIsMiniGameOnCooldown = left > 0.0;
			onMiniGameTimerUpdate(left);
			ActivateMiniGame(mIsMiniGameOnCooldown);
			ShowMiniGamePrice();
		}
		co_await RealSeconds{1.0f};
	}
}

void FreeKickManager::ShowMiniGamePrice() const
{
	if (!_MiniGamePanel)
		return;
	_MiniGamePanel->SetDetailText(mIsMiniGameOnCooldown ? Format(Localization::Text("play_for_gems"), GetRetryCost()) : Localization::Text("play_now"));
	_MiniGamePanel->SetRetryPrice(mIsMiniGameOnCooldown ? GetRetryCost() : 0);
}

// Tutorials ----------------------------------------------------------------------------------------------------------

bool FreeKickManager::IsFreekickTutorialComplete(const std::string& inName)
{
	const Ref<FreeKickManager> manager = pInstance();
	return !manager || std::ranges::find(manager->mLocalTutHistory, inName) != manager->mLocalTutHistory.end();
}

void FreeKickManager::AddToLocalHistory(const std::string& inTutName)
{
	if (!IsFreekickTutorialComplete(inTutName))
		mLocalTutHistory.push_back(inTutName);
}
