#include "modes/rush/VraskLogic.h"

#include "framework/assets/ResourceManager.h"
#include "framework/log/TDDebug.h"
#include "framework/util/Utilities.h"
#include "gameplay/scenario/ScenarioLogic.h"
#include "match/MatchLogic.h"
#include "match/MatchStateData.h"
#include "match/StageManager.h"
#include "match/WayOut.h"
#include "match/hud/ShotFeedbackPanel.h"
#include "modes/rush/VraskPreMatchLogic.h"
#include "modes/rush/VraskPreMatchPanel.h"
#include "platform/core/Service.h"
#include "platform/core/Text.h"
#include "player/profile/PostVraskUserData.h"
#include "player/profile/UserData.h"
#include "ui/messages/UiLoadingCursor.h"
#include "ui/panels/GuiManager.h"

REGISTER(VraskLogic)

static constexpr float cEndDelay = 2.0f;							// seconds
static constexpr int cCashPerGoal = 3;								// of the free rush; a paid one is for the record

namespace
{
	struct Rush { Ref<VraskLogic> mInstance; };
}

Ref<VraskLogic> VraskLogic::Instance()								{ return State<Rush>().mInstance; }

void VraskLogic::OnAwake()
{
	StateBase::OnAwake();
	State<Rush>().mInstance = *this;
	WayOut::Set(States::Vrask, CallbackTo<&VraskLogic::HandleExitGame>(*this));
}

void VraskLogic::Init()
{
	StateBase::Init();
	MatchLogic::StageLoaded().AddOnce(*this, &VraskLogic::HandleStageLoaded);
	MakeMatch();
	match->Initialize(StageManager::GetVraskMatchData(), "", true);
	Listen(true);
	UiLoadingCursor::Show(false);
	LoadFeedbackPanel();
	LoadVraskTimerPanel();
}

/// Of the free kicks that were drawn for it.
void VraskLogic::MakeMatch()
{
	const RandomVrask& run = StageManager::vraskData();
	const auto data = std::make_shared<MatchData>();
	data->stage = static_cast<Stage>(run.stage);
	const std::string stage = EnumName(data->stage);
	data->stageModel = ToLower(stage) + "/" + stage;
	TDDebug::Log(Format("rsc: {0}", static_cast<int>(run.randomScenarios.size())));
	for (const RandomScenarioData& scenario : run.randomScenarios)
		if (const AssetOf<ScenarioData> found = StageManager::GetScenarioData(scenario.match, scenario.scenario))
			data->scenarios.push_back(found);
	data->scoreBonus = 0;
	data->id = -1;
	data->_OverridScenarioGoalieDifficulty = false;
	data->type = StageManager::CurrentMatchType() == MatchType::Challenge ? MatchType::Challenge : MatchType::Vrask;
	StageManager::SetVraskMatchData(Asset("rush", AssetKind::Data, data));
}

void VraskLogic::Listen(bool inListens)
{
	const Listening each{*this, inListens};
	each(ScenarioLogic::OnKick(), &VraskLogic::HandleOnKick);
	each(ScenarioLogic::OnGoal(), &VraskLogic::HandleOnGoal);
	each(ScenarioLogic::OnMiss(), &VraskLogic::HandleOnMiss);
	each(MatchLogic::OnMatchEnded(), &VraskLogic::HandleOnMatchEnded);
}

void VraskLogic::DeInit()
{
	StateBase::DeInit();
	Listen(false);
	MatchLogic::StageLoaded().Remove(*this, &VraskLogic::HandleStageLoaded);
	match->DeInitialize();
	if (mShotFeedBackPanel)
		mShotFeedBackPanel->pObject().Destroy();
	if (_TimerPanel)
		_TimerPanel->Hide(false);
	StageManager::ClearVraskMatchData();
}

void VraskLogic::HandleStageLoaded()
{
	GuiManager::HideTransitionPanel();
	match->ShowCountDown();
}

// What is seen of it -------------------------------------------------------------------------------------------------

void VraskLogic::LoadFeedbackPanel()
{
	if (const Asset panel = ResourceManager::LoadFromResources("Panel - Goal Feedback"))
		mShotFeedBackPanel = Utilities::Instantiate<ShotFeedbackPanel>(panel, "Panel - Goal Feedback", GuiManager::Instance()._StatePanels);
	if (mShotFeedBackPanel)
		mShotFeedBackPanel->pObject().pActive(true);
}

void VraskLogic::LoadVraskTimerPanel()
{
	if (_TimerPanel)
		_TimerPanel->Show(true);
}

void VraskLogic::HandleOnKick()
{
	ScenarioLogic::OnKick().Remove(*this, &VraskLogic::HandleOnKick);
	_VraskPreMatchLogic->StartReplayPeriod();
}

void VraskLogic::HandleOnGoal(ScenarioLogic&, float, Vec2, int)
{
	UserData::pInstance()->AddCurrency(CurrencyType::SoftCurrency, CashPerGoal());		// at once: the program may end before the rush does
	if (mShotFeedBackPanel)
		mShotFeedBackPanel->HandleOnGoal();
}

void VraskLogic::HandleOnMiss(ScenarioLogic&)
{
	if (mShotFeedBackPanel)
		mShotFeedBackPanel->HandleOnMiss();
}

// The end ------------------------------------------------------------------------------------------------------------

void VraskLogic::HandleOnMatchEnded()
{
	_VraskPreMatchLogic->ShowScore(StageManager::matchStateData().matchScoreRecord.Score(), StageManager::postVraskUserData().front().score,
		CashPerGoal() * StageManager::matchStateData().goals());
	HandleExitGame();
}

int VraskLogic::CashPerGoal() const									{ return _VraskPreMatchLogic->pIsReplaying() ? 0 : cCashPerGoal; }

void VraskLogic::ConnectionLost()
{
	if (match && isRunning)
		match->EndMatchWithDelay(cEndDelay);
}

void VraskLogic::HandleExitGame()									{ fsm->ChangeState(States::VraskPreMatch); }
