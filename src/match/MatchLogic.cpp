#include "match/MatchLogic.h"

#include "framework/assets/ResourceManager.h"
#include "gameplay/defenders/DefenderOutfitData.h"
#include "match/ScenarioLogic.h"
#include "platform/core/Service.h"

REGISTER(MatchLogic)

namespace
{
	struct Matches
	{
		Event<> mStageLoaded, mOnMatchEnded, mOnDeinit;
		Event<bool> mOnClimaxActivated;
	};
}

Event<>& MatchLogic::StageLoaded()		{ return State<Matches>().mStageLoaded; }
Event<>& MatchLogic::OnMatchEnded()		{ return State<Matches>().mOnMatchEnded; }
Event<>& MatchLogic::OnDeinit()			{ return State<Matches>().mOnDeinit; }
Event<bool>& MatchLogic::OnClimaxActivated()	{ return State<Matches>().mOnClimaxActivated; }

void MatchLogic::Started()
{
	if (!scenarioLogic)
		return;
	defenderOutfit = std::make_shared<DefenderOutfitData>();
	for (const std::string skin : {"skin/light", "skin/medium", "skin/dark", "skin/dark_02"})
		if (const Asset head = Assets::Find(skin + "_head"))
			defenderOutfit->skins.push_back({head, Assets::Find(skin + "_body")});
	for (const std::string& hair : _DefenderHairIds)
		ResourceManager::Load("hair/" + hair, CallbackTo<&MatchLogic::HandleOnHairLoaded>(*this));
	scenarioLogic->InitDefenderOutfit(defenderOutfit);
}

void MatchLogic::HandleOnHairLoaded(ResourceEvent inEvent, const std::string&, const Asset& inHair)
{
	if (inEvent == ResourceEvent::COMPLETE && inHair)
		defenderOutfit->headGears.push_back(inHair);
}
