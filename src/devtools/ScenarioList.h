#pragma once

#include "framework/core/BaseBehaviour.h"
#include "gameplay/scenario/ScenarioData.h"
#include "gameplay/targets/CareerModeRoundData.h"

class PrototypePlayer;
class ScenarioLogic;

/// Sets up single free kicks and keeps their score. For trying them out: in the game its object is off.
class ScenarioList : public BaseBehaviour
{
public:
	std::vector<AssetOf<ScenarioData>> _Scenarios;
	std::vector<std::string> mPowers;								// that every shot begins with, in place of the scenario's own
	Asset _Stage;													// the stadium, a template

	/// Sets one up at once.
	void Play(int inIndex);
	void Play(const AssetOf<ScenarioData>& inScenario, const CareerModeRoundData& inRound);

protected:
	void Started() override;

private:
	void HandleOnAcceptingSwipes(bool inAccepts);
	void HandleOnGoal(ScenarioLogic& inScenario, float inMultiplier, Vec2 inPlace, int inZone);
	void HandleOnMiss(ScenarioLogic& inScenario);

	Ref<ScenarioLogic> _ScenarioLogic;
	Ref<PrototypePlayer> _Player;

	DESCRIBE(ScenarioList, BASE(BaseBehaviour), _Scenarios, _ScenarioLogic, _Player, _Stage)
};
