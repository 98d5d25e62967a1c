#include "modes/levels/StrikoraPowerUpUI.h"

#include "gameplay/scenario/ScenarioLogic.h"
#include "match/MatchLogic.h"
#include "modes/levels/CareerModeMatch.h"
#include "modes/levels/CareerModeUtility.h"
#include "platform/ui/Button.h"
#include "platform/ui/Label.h"
#include "player/configuration/CommonData.h"
#include "player/levels/SwazzleManager.h"

#include <algorithm>

REGISTER(StrikoraPowerUpUI)

using enum StrikoraPowerUpType;

static constexpr int cObstaclesForTutorial = 2;

void StrikoraPowerUpUI::Created()
{
	BaseBehaviour::Created();
	StrikoraPowerUpManager& manager = StrikoraPowerUpManager::Instance();
	manager.OnPowerUpShowHide.Add(*this, &StrikoraPowerUpUI::OnPowerUpShowHide);
	manager.OnPowerUpEnabled.Add(*this, &StrikoraPowerUpUI::OnPowerUpEnabled);
	manager.OnPowerUpTimerUpdating.Add(*this, &StrikoraPowerUpUI::OnPowerUpTimerUpdating);
}

/// The first free kick begins before the bar is there.
void StrikoraPowerUpUI::Started()
{
	const Ref<CareerModeMatch> match = CareerModeUtility::_CareerModeMatch();
	if (!match || !match->pMatchLogic()->scenarioLogic->pScenarioData())
		return;
	OnPowerUpEnabled(FireBall);
	OnPowerUpShowHide(StrikoraPowerUpManager::Instance().IsFireBallOffered());
}

StrikoraPowerUpUIElement& StrikoraPowerUpUI::Element(StrikoraPowerUpType inType)
{
	return *std::ranges::find(_UIElements, inType, &StrikoraPowerUpUIElement::type);
}

void StrikoraPowerUpUI::ButtonUpdate(StrikoraPowerUpType inType, bool inEnable, const std::string& inTimer)
{
	StrikoraPowerUpUIElement& element = Element(inType);
	element._PowerUpBtn->pEnabled(inEnable);
	element._PowerUpActive->pActive(inEnable);
	element._PowerUplInActive->pActive(!inEnable);
	element._PowerUpTimer->pText(inTimer);
}

void StrikoraPowerUpUI::OnPowerUpTimerUpdating(StrikoraPowerUpType inType, const std::string& inTimer, bool inIsUnlocked)
{
	if (inType == FireBall)
		ButtonUpdate(inType, inIsUnlocked, inTimer);
}

void StrikoraPowerUpUI::OnPowerUpEnabled(StrikoraPowerUpType inType)
{
	if (inType != FireBall)
		return;
	ButtonUpdate(inType, true, "");
	const Ref<CareerModeMatch> match = CareerModeUtility::_CareerModeMatch();
	const int obstacles = match ? match->pMatchLogic()->scenarioLogic->AllObstacleCount() : 0;
	if (!SwazzleManager::Instance().userData.IsPowerUpFTUEDone && obstacles >= cObstaclesForTutorial && _SigOnFTUE
		&& SwazzleManager::CurrentLevelNo() > CommonData::GetInt("ForceTutorialShowTillLevel", 2))
		_SigOnFTUE->Dispatch("FTUE_POWERUP_INIT", Element(inType)._FTUEHand);
}

void StrikoraPowerUpUI::OnClickFireBallPower()
{
	mSigSendCustomEventPlumvane->Dispatch("StrikoraPowerUpUI::OnClickFireBallPower");
	StrikoraPowerUpManager::Instance().OnPowerUpClicked(FireBall);
	_SigOnFTUE->Dispatch("FTUE_POWERUP_CLOSE", Element(FireBall)._PowerUpBtn->pObject());
	SwazzleManager::Instance().userData.IsPowerUpFTUEDone = true;
}
