#include "devtools/ScenarioList.h"

#include "avatar/figure/AvatarManager.h"
#include "framework/core/ObjectUtilities.h"
#include "gameplay/scenario/ScenarioLogic.h"
#include "gameplay/targets/CurrentRound.h"
#include "match/MatchData.h"
#include "match/MatchLogic.h"
#include "match/MatchStateData.h"
#include "match/StageManager.h"
#include "match/hud/ShotFeedbackPanel.h"
#include "platform/scene/Scenes.h"
#include "presentation/sound/CrowdAudioController.h"

REGISTER(ScenarioList)

void ScenarioList::Started()
{
	Utilities::AddChild({}, _Stage);
	ScenarioLogic::OnAcceptingSwipes().Add(*this, &ScenarioList::HandleOnAcceptingSwipes);
	ScenarioLogic::OnGoal().Add(*this, &ScenarioList::HandleOnGoal);
	ScenarioLogic::OnMiss().Add(*this, &ScenarioList::HandleOnMiss);
	AvatarManager::pCurrentPlayer(_Player);
	if (const Ref<CrowdAudioController> crowd = CrowdAudioController::pInstance())
		crowd->Initialize(StageManager::currentStage());
	Play(0);
}

/// Each free kick is a round of its own: it asks for a goal, and for the colours in turn.
void ScenarioList::Play(int inIndex)
{
	static constexpr std::array cColors{CollectibleSubType::Red, CollectibleSubType::Blue, CollectibleSubType::Yellow};
	const AssetOf<ScenarioData>& scenario = _Scenarios.at(static_cast<size_t>(inIndex));
	const auto& items = scenario->_CollectibleData;
	Play(scenario, {items.empty() ? CollectibleType::NONE : items.front()._CollectibleType,
		{{Objective::ObjectiveType::Goals, 1, {{cColors[static_cast<size_t>(inIndex) % cColors.size()], 1}}}}});
}

void ScenarioList::Play(const AssetOf<ScenarioData>& inScenario, const CareerModeRoundData& inRound)
{
	StageManager::matchStateData().matchScoreRecord.powerupsUsed.clear();
	CurrentRound::Data() = inRound;
	CurrentRound::Placed() = inRound._CollectibleType;
	_ScenarioLogic->Initialize(inScenario, nullptr, false, false);
}

void ScenarioList::HandleOnAcceptingSwipes(bool inAccepts)
{
	if (inAccepts)
		_ScenarioLogic->DoSetItemPowerups(mPowers.empty() ? _ScenarioLogic->pScenarioData()->_FreePowerups : mPowers);
}

void ScenarioList::HandleOnGoal(ScenarioLogic&, float inMultiplier, Vec2 inPlace, int inZone)
{
	if (MatchLogic::pIsMatchOngoing())								// its hub keeps the score
		return;
	StageManager::matchStateData().GoalKickResult(inMultiplier, inPlace, inZone, 0);
	if (const Ref<ShotFeedbackPanel> feedback = Scenes::First<ShotFeedbackPanel>())
		feedback->HandleOnGoal();
}

void ScenarioList::HandleOnMiss(ScenarioLogic&)
{
	if (MatchLogic::pIsMatchOngoing())
		return;
	StageManager::matchStateData().MissedKickResult();
	if (const Ref<ShotFeedbackPanel> feedback = Scenes::First<ShotFeedbackPanel>())
		feedback->HandleOnMiss();
}
