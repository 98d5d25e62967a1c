#pragma once

#include "ui/panels/GuiPanel.h"

class CareerModeMatch;
class CareerModeRoundHandler;
class Table;

/// Interrupts a career match: go on, give up, or begin the round or the level anew.
class UiCareerPausePopUp : public GuiPanel
{
public:
	Event<>	OnCloseClick;

	void	ShowPausePopup(CareerModeMatch& inCareerModeMatch, CareerModeRoundHandler& inRoundHandler);

	void	OnClickHidePopup();
	void	OnClickQuit();											// the round is lost
	void	OnRestartRoundClicked();
	void	OnRestartLevelClicked();

	DESCRIBE(UiCareerPausePopUp, BASE(GuiPanel), restarRoundButton, buttonTable, METHOD(OnClickHidePopup), METHOD(OnClickQuit), METHOD(OnRestartRoundClicked),
		METHOD(OnRestartLevelClicked))

private:
	void	Restart();
	void	Close()													{ Hide(true); }

	Ref<SceneObject> restarRoundButton;
	Ref<Table> buttonTable;

	Ref<CareerModeMatch> careerModeMatch;
	Ref<CareerModeRoundHandler> roundHandler;
	int roundToStart = 1;											// counted from 1
};
