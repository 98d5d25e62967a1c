#pragma once

#include "framework/assets/ResourceTypes.h"
#include "framework/device/WebServiceEvent.h"
#include "ui/panels/GuiPanel.h"
#include "ui/panels/TDUIMenu.h"

class Button;
class Grid;
class Label;

/// A name and a score.
class UiLeaderboardItem : public BaseBehaviour
{
public:
	void	SetUpLBItems(const std::string& inUserName, std::optional<int> inScore);

	DESCRIBE(UiLeaderboardItem, BASE(BaseBehaviour), _Score, _Name)

private:
	Ref<Label> _Score, _Name;
};

class UiLastWeeksWinnerMenu : public TDUIMenu
{
	DESCRIBE(UiLastWeeksWinnerMenu, BASE(TDUIMenu))
};

/// Who was best in last week's special mission.
class LastWeeksWinnerPanel : public GuiPanel
{
public:
	static void	LoadLeaderBoardPopUp(Callback<> inThen = {});			// once the player has seen them
	void	ShowLeaderboard();

	/// One of the winners, as the web service tells them.
	struct Winner
	{
		std::string name;
		int score = 0;
		DESCRIBE(Winner, name, score)
	};
	/// The service sends objects as texts within the text: their quotes are taken away.
	static std::string Cleaned(std::string inReply);

	DESCRIBE(LastWeeksWinnerPanel, BASE(GuiPanel), _TemplateWidget, _PlayerTemplateWidget, _OkButton, _Grid, _WinnersMenu)

protected:
	void	Created() override;

private:
	void	OnHideTweenDone();
	void	HandleReply(WebServiceEvent inEvent, const std::string& inReply);

	Ref<SceneObject> _TemplateWidget, _PlayerTemplateWidget;
	Ref<Button> _OkButton;
	Ref<Grid> _Grid;
	Ref<UiLastWeeksWinnerMenu> _WinnersMenu;
};
