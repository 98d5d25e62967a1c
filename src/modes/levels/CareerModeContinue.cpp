#include "modes/levels/CareerModeContinue.h"

#include "economy/energy/UiQuickBuyEnergy.h"
#include "modes/levels/CareerModeMatch.h"
#include "player/backend/GSCareerModeMatch.h"
#include "player/energy/EnergyManager.h"
#include "player/profile/UserData.h"
#include "ui/messages/UiLoadingCursor.h"
#include "ui/panels/GuiManager.h"

int CareerModeContinue::RestartCost(const CareerModeMatch& inMatch, int inRound)
{
	return inMatch.pCurrentCareerModeLevel()->_EnergyCost + inRound - 1;
}

void CareerModeContinue::Ask(int inEnergy, int inHardCurrency, const Callback<>& inDone) const
{
	if (!EnergyManager::GetInstance()->HasEnergy(inEnergy))
		return UiQuickBuyEnergy::ShowQuickBuyEnergy();
	if (UserData::GetHardcurrency() < inHardCurrency)
		return GuiManager::Instance().popupPanel->ShowPanel("out_of_gold_title", false);
	UiLoadingCursor::Show(true);
	GSCareerModeMatch::ContinueCareerGame(inEnergy, inHardCurrency, Callback<bool, int, int, const std::string&>::Free([*this, inDone](bool inSuccess, int, int, const std::string& inError) {
		UiLoadingCursor::Show(false);
		if (!inSuccess)
			return GuiManager::Instance().popupPanel->ShowPanel(inError, false);
		GoOn();
		inDone();
	}));
}

void CareerModeContinue::GoOn() const
{
	if (mCareerModeMatch)
		mCareerModeMatch->RestartOrExtendMatch(mRountToStart, mIsExtendingRound, mNumberOfShotOrTimeToExtend);
}
