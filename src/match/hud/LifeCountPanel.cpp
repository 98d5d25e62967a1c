#include "match/hud/LifeCountPanel.h"

#include "framework/core/TarrowFSM.h"
#include "framework/log/TDDebug.h"
#include "framework/sound/AudioController.h"
#include "gameplay/goal/Goal.h"
#include "gameplay/scenario/ScenarioLogic.h"
#include "match/MatchLogic.h"
#include "match/MatchStateData.h"
#include "match/StageManager.h"
#include "match/quests/QuestManager.h"
#include "platform/core/Text.h"
#include "platform/ui/Label.h"
#include "platform/ui/ProgressBar.h"
#include "ui/motion/Anim3D.h"
#include "ui/panels/PauseManager.h"
#include "ui/panels/ScreenParts.h"
#include "ui/panels/TDWidget.h"

REGISTER(LifeCountPanel)

namespace
{
	const std::string cTick = "VraskTimer";
}

void LifeCountPanel::Created()
{
	BaseBehaviour::Created();
	MatchLogic::OnClimaxActivated().Add(*this, &LifeCountPanel::HandleOnClimaxActivated);
	MatchLogic::OnDeinit().Add(*this, &LifeCountPanel::HandleOnDeinit);
	TarrowFSM::AddOnCreateListener({*this, [this](TarrowFSM& inMachine) { inMachine.OnStateChange.AddOnce(*this, &LifeCountPanel::HandleOnStateChange); }});
	StageManager::matchStateData().OnChange.Add(*this, &LifeCountPanel::HandleOnMatchChange);
	QuestManager::OnLifeStatus().Add(*this, &LifeCountPanel::HandleOnLifeStatus);
	QuestTimer::OnTimerUpdate().Add(*this, &LifeCountPanel::HandleOnTimerUpdate);
	ScenarioLogic::OnKick().Add(*this, &LifeCountPanel::HandleOnKick);
	ScenarioLogic::OnAcceptingSwipes().Add(*this, [this](bool inAccepts) {
		if (!inAccepts)
			StopTicking();
	});
	ScenarioLogic::OnScenarioStart().Add(*this, &LifeCountPanel::HandleOnScenarioStart);
	ShowPart(_TimerAnim, false);
}

void LifeCountPanel::Enabled()
{
	const Ref<QuestManager> quests = QuestManager::Instance();
	HandleOnLifeStatus(quests && quests->GetRoundData() && !quests->IsKickQuest());
	mIsInWarning = true;
	LoadKicks();
}

void LifeCountPanel::HandleOnStateChange()
{
	if (TarrowFSM::pCurrentStateName() == States::SinglePlayer)
		LoadKicks();
}

void LifeCountPanel::LoadKicks()
{
	if (StageManager::CurrentMatchType() != MatchType::Career)
		return;
	const StageManager::Match match = StageManager::GetMatch();
	const TDQuestData* quests = match ? match->_QuestData.Get() : nullptr;
	const int round = StageManager::pCurrentRound();
	if (quests && round >= 0 && round < quests->GetNumberOfRounds() && quests->_RoundData[static_cast<size_t>(round)]._Type() == Quest_Type::SHOOT)
		_KicksLeft = quests->_RoundData[static_cast<size_t>(round)]._NumberOfShots();
}

void LifeCountPanel::HandleOnKick()
{
	if (!mClimaxActivated)
		--_KicksLeft;
}

/// A first match may begin with two free kicks of these names, to teach: what fails there costs nothing. Today's has none of them.
void LifeCountPanel::HandleOnScenarioStart(const std::string& inScenarioId, bool)
{
	if (StageManager::currentMatch() != 0 || Goal::pGoal())
		return;
	const MatchStateData& match = StageManager::matchStateData();
	const bool flick = match.currentScenario() == 0 && inScenarioId == "Scenario_1_Flick" && match.misses() >= 1;
	const bool curl = match.currentScenario() == 1 && inScenarioId == "Scenario_2_Curl";
	if (flick || curl)
		++_KicksLeft;
}

void LifeCountPanel::Frame()
{
	if (!_BKGScoreLabel || !_BKGScoreLabel->pObject().pActive() || _KicksLeft < 0)
		return;
	WriteText(_BKGScoreLabel, std::to_string(_KicksLeft));
	WriteText(scoreLabel, std::to_string(_KicksLeft));
}

void LifeCountPanel::HandleOnLifeStatus(bool inTimed)
{
	if (mClimaxActivated)
		return;
	ShowPart(_Plate, true);
	ShowPart(scoreLabel, !inTimed);
	ShowPart(_BKGScoreLabel, !inTimed);
	ShowPart(_TimerText, inTimed);
	ShowPart(_BKGTimerLabel, inTimed);
	ShowPart(_TimerBar, inTimed);
}

void LifeCountPanel::ColorTimer(Color inColor)
{
	for (const Ref<Label>& label : {_TimerText, _BKGTimerLabel})
		if (label && label->pColor() != inColor)					// else it would be laid out anew in each frame
			label->pColor(inColor);
}

void LifeCountPanel::Warn(bool inWarn)
{
	mIsInWarning = inWarn;
	ColorTimer(inWarn ? Color{1.0f, 0.0f, 0.0f} : Color{});
	if (inWarn)
		AudioController::PlaySFX(cTick, "SFX", {.mLoop = true});
	else
		AudioController::Stop(cTick);
}

/// While the clock stands.
void LifeCountPanel::StopTicking()
{
	if (std::exchange(mIsInWarning, false))
		AudioController::Stop(cTick);
}

void LifeCountPanel::HandleOnTimerUpdate(float inVal, int inCollectedTimer, bool inCollected, bool inWarning)
{
	if (!_TimerText)
		return;
	const Ref<QuestManager> quests = QuestManager::Instance();
	const bool isOver = quests && quests->IsQuestCompleted();
	if (PauseManager::PauseCallCount() > 0)
		StopTicking();
	else if (!inWarning || isOver)
	{
		Warn(false);
		if (_TimerBarAnim)
			_TimerBarAnim->PlayDefaultAnim();
	}
	else if (inVal <= _WarningTime && !mIsInWarning)
	{
		Warn(true);
		if (_TimerBarAnim)
			_TimerBarAnim->Play("LowTime");
	}
	else if (inVal >= _WarningTime)
	{
		StopTicking();
		ColorTimer({});												// also if it stood when it was red
		if (_TimerBarAnim && _TimerBarAnim->IsPlaying("LowTime"))
			_TimerBarAnim->PlayDefaultAnim();
	}
	else if (inVal <= 0.0f)
		AudioController::Stop(cTick);

	if (isOver && !mClimaxActivated)
		return;
	if (inVal >= 0.0f)
	{
		const std::string seconds = Format("{0:00}", static_cast<int>(inVal));
		WriteText(_TimerText, seconds);
		WriteText(_BKGTimerLabel, seconds);
	}
	if (_TimerBar)
	{
		const RoundData* round = quests ? quests->GetRoundData() : nullptr;
		const float whole = round ? round->_Timer() : 0.0f;
		_TimerBar->pValue(whole > 0.0f ? inVal / whole : 0.0f);
		const auto band = std::ranges::find_if(_TimerColorInfo, [&](const TimerBarColorInfo& b) { return b._ToTime <= inVal && inVal <= b._FromTime; });
		if (const Ref<Widget> bar = _TimerBar->pForeground())
			bar->pColor(band == _TimerColorInfo.end() ? Color{0.0f, 1.0f, 0.0f} : band->_Color);
	}
	if (_Thumb)
	{
		const int seconds = std::max(static_cast<int>(inVal), 0);
		_Thumb->SetText(Format("{0:00}:{1:00}", seconds / 60, seconds % 60));
	}
	if (inCollectedTimer > 0 && inCollected)
		WriteText(mTimerLabel, "+" + std::to_string(inCollectedTimer));
}

void LifeCountPanel::HandleOnMatchChange(MatchChangeType)
{
	const int misses = StageManager::matchStateData().misses();
	TDDebug::Log(misses >= 1 && misses <= 3 ? "---show" : "---hide");
}

void LifeCountPanel::HandleOnDeinit()
{
	mClimaxActivated = false;
	ShowPart(_LifeAnim, false);
	AudioController::Stop(cTick);
}

void LifeCountPanel::OnExtraKicks(int inShots)
{
	WriteText(mTimerLabel, "+" + std::to_string(inShots));
	_KicksLeft = inShots;
}

void LifeCountPanel::HideCounters()
{
	ShowPart(_Plate, false);
}

void LifeCountPanel::ShowingWorldTour(bool inStatus, bool)
{
	ShowPart(_LifeAnim, inStatus);
	if (inStatus && _LifeAnim)
		_LifeAnim->Play("Life");
	if (_TimerText)
		WriteText(_LifeLabel, _TimerText->pText());
}
