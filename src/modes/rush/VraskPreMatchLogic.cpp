#include "modes/rush/VraskPreMatchLogic.h"

#include "economy/stores/UiMiniStore.h"
#include "framework/assets/ResourceManager.h"
#include "framework/device/GameDataConfig.h"
#include "framework/log/TDDebug.h"
#include "framework/util/Utilities.h"
#include "match/MatchLogic.h"
#include "match/NextLevel.h"
#include "match/OfflineVraskServer.h"
#include "match/StageManager.h"
#include "match/WayOut.h"
#include "modes/rush/VraskLogic.h"
#include "modes/rush/VraskPreMatchPanel.h"
#include "platform/core/Time.h"
#include "platform/data/Preferences.h"
#include "player/configuration/GSConfiguration.h"
#include "player/profile/UserData.h"
#include "presentation/sound/AudioGameplayController.h"
#include "ui/messages/UiLoadingCursor.h"
#include "ui/panels/GuiManager.h"
#include "ui/panels/MenuStrip.h"

REGISTER(VraskPreMatchLogic)

RandomVrask& VraskPreMatchLogic::vraskData()						{ return StageManager::vraskData(); }

static int ReplayPrice()											{ return GameDataConfig::GetInt("TournamentReplayCost", 2); }

void VraskPreMatchLogic::Started()
{
	ConnectivityMonitor::AddListener(CallbackTo<&VraskPreMatchLogic::OnInternetStateChange>(*this));
	if (!_Panel)
		return;
	_Panel->OnPlayClicked.Add(*this, &VraskPreMatchLogic::HandleOnPlay);
	_Panel->OnFinishClicked.Add(*this, &VraskPreMatchLogic::HandleOnRetry);
	_Panel->OnCloseClicked.Add(*this, &VraskPreMatchLogic::HandleOnClose);
}

// The state ----------------------------------------------------------------------------------------------------------

void VraskPreMatchLogic::Init()
{
	StateBase::Init();
	mIsReplaying = false;
	mCanPlay = OfflineVraskServer::SecondsToFreeRun() == 0.0;
	if (const TarrowFiniteState* previous = fsm->pPreviousState(); previous && previous->name() != States::Vrask)
	{
		mCameFrom = previous->name() == States::MainMenu ? States::MainMenu : States::CareerMap;
		if (mCanPlay && _Panel)
			_Panel->HideScore();									// with other free kicks the scores begin anew
	}
	NextLevel::Get().mShowMenus(false);								// of the level that was waiting
	if (const Ref<MenuStrip> menu = MenuStrip::Instance())
		menu->Hide(false);
	if (const Ref<AudioGameplayController> sound = AudioGameplayController::pInstance())
		sound->PlayBackGroundMusic();								// the rush has ended it
	if (_Panel)
		AddPanel(*_Panel, true);
	ShowPanel();
	StageManager::LoadStage({*this, [this](bool inIsLoaded) { inIsLoaded ? Refresh() : WayOut::TakeForMissingFile(); }});
}

void VraskPreMatchLogic::DeInit()
{
	StateBase::DeInit();
	RemoveAllPanels();
	if (const Ref<VraskLogic> rush = VraskLogic::Instance())
		rush->_NewRankAchieved = false;
	ResourceManager::UnloadUnusedAssets();
}

/// A replay is paid with its first kick: who doesn't come that far pays nothing.
void VraskPreMatchLogic::StartReplayPeriod()
{
	pFreeRound = false;
	if (mIsReplaying)
		UserData::pInstance()->SubtractCurrency(CurrencyType::HardCurrency, ReplayPrice());
	if (std::exchange(mCanPlay, false))
		OfflineVraskServer::CountFreeRun();
}

void VraskPreMatchLogic::Refresh()
{
	TDDebug::Log("Vrask Prematch Refresh");
	refreshingData = true;
	OfflineVraskServer::Instance().GetVraskdData(CallbackTo<&VraskPreMatchLogic::HandleOnVraskDataReceived>(*this));
}

void VraskPreMatchLogic::HandleOnVraskDataReceived(const VraskData& inData)
{
	vraskData() = inData.randomVrask;
	StageManager::currentStage(static_cast<Stage>(inData.randomVrask.stage));
	StageManager::CurrentMatchType(MatchType::Vrask);
	refreshingData = false;
	timeSinceLastUpdate = updateFrequency;							// the next frame looks at the time
}

const LBEntry& VraskPreMatchLogic::pPlayerEntry()
{
	if (!mPlayerEntry)
		mPlayerEntry.emplace();
	return *mPlayerEntry;
}

// The panel ----------------------------------------------------------------------------------------------------------

void VraskPreMatchLogic::ShowPanel()
{
	if (!_Panel)
		return;
	_Panel->SetData(mCanPlay, "", ReplayPrice());
	_Panel->SetRecord(OfflineVraskServer::BestScore());
	_Panel->SetReady(!vraskData().randomScenarios.empty());
	_Panel->SetTimeSpan(TimeSpan::FromSeconds(OfflineVraskServer::SecondsToFreeRun()));
}

void VraskPreMatchLogic::ShowScore(int inScore, int inBest, int inCash)
{
	if (_Panel)
		_Panel->SetScore(inScore, inBest, inCash);
}

void VraskPreMatchLogic::HandleOnPlay()
{
	if (vraskData().randomScenarios.empty())						// still on their way
		return;
	if (_Panel)
		_Panel->HideScore();										// who gives up would take it for his own
	OnMatchStarted();
	fsm->ChangeState(States::Vrask);
}

void VraskPreMatchLogic::HandleOnRetry()
{
	if (UserData::GetHardcurrency() < ReplayPrice())
		return UiMiniStore::ShowUi(StoreType::HARDCURRENCY);
	ReplayRound();
	HandleOnPlay();
}

void VraskPreMatchLogic::HandleOnClose()
{
	if (GuiManager::IsTransitionPanelActive())						// on the way already
		return;
	GuiManager::ShowTransitionPanel("loading");
	StartRoutine(GoBack(GuiManager::HasInstance() ? GuiManager::Instance()._TransitionDeay : 0.0f));
}

Routine VraskPreMatchLogic::GoBack(float inDelay)
{
	co_await Seconds{inDelay};
	fsm->ChangeState(mCameFrom);
	GuiManager::HideTransitionPanel();
}

void VraskPreMatchLogic::SwitchAccount()							{ UiLoadingCursor::Show(false); }

void VraskPreMatchLogic::LiveBundleLoadEvent(ResourceEvent inEvent, const std::string&, const Asset& inPanel)
{
	if (inEvent != ResourceEvent::COMPLETE)
		return;
	if (const Ref<GuiPanel> panel = Utilities::Instantiate<GuiPanel>(inPanel, "LivesRefill", GuiManager::Instance()._StatePanels))
		panel->Show(true);
}

// The network --------------------------------------------------------------------------------------------------------

void VraskPreMatchLogic::OnInternetStateChange(ConnectivityMonitor::Status inStatus)
{
	const std::string state = TarrowFSM::pCurrentStateName();
	const Ref<VraskLogic> rush = VraskLogic::Instance();
	if (inStatus == ConnectivityMonitor::Status::Online || (state != States::Vrask && state != States::VraskPreMatch) || (!isRunning && !(rush && rush->isRunning)))
		return;
	if (GuiManager::HasInstance())
		GuiManager::Instance().ShowNoInternetPopUp(CallbackTo<&VraskPreMatchLogic::HandleOnNoticeLeft>(*this), true, true);
}

/// Who has read it leaves. When the network is back sooner, the run goes on.
void VraskPreMatchLogic::HandleOnNoticeLeft()
{
	if (ConnectivityMonitor::pIsInternetAvailable())
		return;
	if (const Ref<VraskLogic> rush = VraskLogic::Instance())
		rush->ConnectionLost();
	UiMiniStore::HideUi();
	if (fsm)
		fsm->ChangeState(mCameFrom);
}

// Each frame ---------------------------------------------------------------------------------------------------------

void VraskPreMatchLogic::Frame()
{
	CheckLeaderboardReset();
	if (isRunning && !refreshingData)
		CheckReplay();
}

/// The table begins anew each day and each week. While its times aren't known, nothing of the old one is kept.
void VraskPreMatchLogic::CheckLeaderboardReset()
{
	if (GSConfiguration::pDailyLBReset() > 0 && GSConfiguration::pWeeklyLBReset() > 0)
		mResetingLBTimer = false;
	else if (!std::exchange(mResetingLBTimer, true))
	{
		Preferences::Delete("NotificationSet");
		mUpdateServerTimeFrequency = _UpdateServerTimeFrequency;
		mPlayerEntry.reset();
	}
	if (mResetingLBTimer && (mUpdateServerTimeFrequency -= Time::pStep()) < 0.0f)
		mResetingLBTimer = false;
}

void VraskPreMatchLogic::CheckReplay()
{
	if (timeSinceLastUpdate < updateFrequency)
	{
		timeSinceLastUpdate += Time::pStep();
		return;
	}
	timeSinceLastUpdate = 0.0f;
	if (!mCanPlay && OfflineVraskServer::SecondsToFreeRun() == 0.0)
	{
		mCanPlay = true;
		if (_Panel)
			_Panel->HideScore();
		Refresh();													// with other free kicks
	}
	ShowPanel();
}
