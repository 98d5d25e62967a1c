#include "app/flow/NoPlayFlowManager.h"

#include "app/flow/MainScreen.h"
#include "app/flow/UISwazzleTopBar.h"
#include "career/play/CareerModeMatch.h"
#include "career/play/CareerModeUtility.h"
#include "framework/core/TarrowFSM.h"
#include "gameplay/scenario/ScenarioLogic.h"
#include "modes/levels/SwazzleManager.h"
#include "platform/core/Time.h"
#include "ui/messages/UiLoadingCursor.h"
#include "ui/messages/UiTransitionPanel.h"

REGISTER(NoPlayFlowManager)

void NoPlayFlowManager::GetMainScreen(MainScreen& inMainScreen)
{
	cacheMainScreen = inMainScreen;
	UISwazzleTopBar::Initialize();
}

void NoPlayFlowManager::OnPlayerReady()
{
	UiLoadingCursor::Show(false);
	LoadGamePlay();
	if (TarrowFSM::pInstance())
		TarrowFSM::pInstance()->ChangeState(States::CareerMode);
}

void NoPlayFlowManager::LoadGamePlay()
{
	SwazzleManager::ChooseLevel(0);
	Choose(SwazzleManager::NextRotationLevel());
}

void NoPlayFlowManager::Choose(int inLevel)
{
	CareerModeMatch::SetCurrentChapter(1);
	CareerModeMatch::SetCareerModeLevelAndRound(1, inLevel);
	ShowAllMenu(!SwazzleManager::pIsLevelChosen());					// the career map has menus of its own
	ScenarioLogic::OnKick().AddOnce(*this, &NoPlayFlowManager::CheckPlayerInput);
}

void NoPlayFlowManager::ShowAllMenu(bool inShow)
{
	if (inShow)
	{
		if (cacheMainScreen)
			cacheMainScreen->Show(true);
		UISwazzleTopBar::Show("");
		return;
	}
	UISwazzleTopBar::Hide();
	if (cacheMainScreen)
		cacheMainScreen->Hide(true);
}

void NoPlayFlowManager::CheckPlayerInput()
{
	ScenarioLogic::OnKick().Remove(*this, &NoPlayFlowManager::CheckPlayerInput);
	ShowAllMenu(false);
	CareerModeUtility::mLevelCompleteTime() = Time::pGame();
}

void NoPlayFlowManager::OnGamePlayLoaded()
{
	if (const Ref<UiTransitionScreen> screen = UiTransitionScreen::Instance())
		screen->ShowTransition(false);
}

void NoPlayFlowManager::OnHomeClick()
{
	if (SwazzleManager::pIsLevelChosen())
		return CareerModeMatch::BackToMap();
	LoadGamePlay();
	if (const Ref<CareerModeMatch> match = CareerModeUtility::_CareerModeMatch())
		match->Init();
}

void NoPlayFlowManager::OnRestartLevel(int inLevel)
{
	Choose(inLevel);
	if (const Ref<CareerModeMatch> match = CareerModeUtility::_CareerModeMatch())
		match->Init();
}
