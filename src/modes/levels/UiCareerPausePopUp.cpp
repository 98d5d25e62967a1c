#include "modes/levels/UiCareerPausePopUp.h"

#include "modes/levels/CareerModeContinue.h"
#include "modes/levels/CareerModeMatch.h"
#include "platform/ui/Layout.h"

REGISTER(UiCareerPausePopUp)

void UiCareerPausePopUp::ShowPausePopup(CareerModeMatch& inCareerModeMatch, CareerModeRoundHandler& inRoundHandler)
{
	careerModeMatch = inCareerModeMatch;
	roundHandler = inRoundHandler;
	restarRoundButton->pActive(CareerModeMatch::mCurrentRound() > 1);
	Show(true);
	buttonTable->LayOutNow();
}

void UiCareerPausePopUp::OnClickHidePopup()
{
	OnCloseClick();
	Hide(true);
}

void UiCareerPausePopUp::OnClickQuit()
{
	OnClickHidePopup();
	if (roundHandler)
		roundHandler->ForceRoundFail();
}

void UiCareerPausePopUp::OnRestartRoundClicked()
{
	roundToStart = CareerModeMatch::mCurrentRound();
	Restart();
}

void UiCareerPausePopUp::OnRestartLevelClicked()
{
	roundToStart = 1;
	Restart();
}

void UiCareerPausePopUp::Restart()
{
	CareerModeContinue{careerModeMatch, roundToStart}.Ask(CareerModeContinue::RestartCost(*careerModeMatch, roundToStart), 0, CallbackTo<&UiCareerPausePopUp::Close>(*this));
}
