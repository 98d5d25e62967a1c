#pragma once

#include "framework/core/BaseBehaviour.h"
#include "match/ScenarioData.h"

class PrototypePlayer;
class ScenarioLogic;

/// Plays free kicks one after the other, for ever, and keeps their score. For trying them out: in the game its object is off.
class ScenarioList : public BaseBehaviour
{
public:
	std::vector<AssetOf<ScenarioData>> _Scenarios;
	float nextSequenceDelay = 2.0f;									// real seconds from a verdict to the next set-up

	bool mGoesOn = true;											// to the next one after a verdict
	std::vector<std::string> mPowers;								// that every shot begins with, in place of the scenario's own

	/// Sets one up at once.
	void Play(int inIndex);
	int pIndex() const												{ return mIndex; }

protected:
	void Started() override;

private:
	void BeginRound(const ScenarioData& inScenario) const;
	Routine WaitForNext();
	void HandleOnAcceptingSwipes(bool inAccepts);
	void HandleOnGoal(ScenarioLogic& inScenario, float inMultiplier, Vec2 inPlace, int inZone);
	void HandleOnMiss(ScenarioLogic& inScenario);
	void HandleOnScenarioComplete(ScenarioLogic& inScenario, bool inClimaxShot, bool inGoal);

	Ref<ScenarioLogic> _ScenarioLogic;
	Ref<PrototypePlayer> _Player;
	Asset _Stage;												// the stadium, a template
	int mIndex = 0;

	DESCRIBE(ScenarioList, BASE(BaseBehaviour), _Scenarios, nextSequenceDelay, _ScenarioLogic, _Player, _Stage)
};
