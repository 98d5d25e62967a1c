#pragma once

#include "framework/assets/Resource.h"
#include "framework/core/BaseBehaviour.h"

class ScenarioLogic;

/// The hub of a match.
class MatchLogic : public BaseBehaviour
{
public:
	static Event<>& StageLoaded();
	static Event<>& OnMatchEnded();
	static Event<>& OnDeinit();
	static Event<bool>& OnClimaxActivated();						// after each free kick of a career match: whether a bonus shot follows

	bool CanMulligan() const										{ return false; }
	void ActivateRetake(bool inWithPower)							{ }

	Ref<ScenarioLogic> scenarioLogic;								// of the current scenario

protected:
	void Started() override;										// dresses the wall

private:
	void HandleOnHairLoaded(ResourceEvent inEvent, const std::string& inPath, const Asset& inHair);

	std::vector<std::string> _DefenderHairIds;
	std::shared_ptr<struct DefenderOutfitData> defenderOutfit;

	DESCRIBE(MatchLogic, BASE(BaseBehaviour), scenarioLogic, _DefenderHairIds)
};
