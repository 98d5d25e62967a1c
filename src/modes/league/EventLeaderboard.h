#pragma once

#include "framework/device/WebServiceEvent.h"
#include "player/configuration/records/LBEntry.h"
#include "ui/panels/GuiPanel.h"
#include "ui/panels/TDUIMenu.h"

class AvailableDummyNames;
class AvailableFlagsModel;
class EventLeaderboardPanel;
class Grid;
class TDWidget;

/// The career's ranking, by stars: the player among invented players. One window at a time is open.
class EventLeaderboard : public TDUIMenu
{
public:
	static void	ShowLeaderboards();

	void	Show(int inLbPlayerDisplayCount);
	void	OnFailure()												{ }
	void	OnLoadWeeklyLB();
	void	OnClose();

	DESCRIBE(EventLeaderboard, BASE(TDUIMenu), _PlayerTemplate, _LoadingGear, TAG(InjectModel, mAvailableDummyNames), TAG(InjectModel, mAvailableFlagsModel),
		METHOD(OnLoadWeeklyLB), METHOD(OnClose))

private:
	void	Populate();

	Ref<SceneObject> _PlayerTemplate, _LoadingGear;
	Ref<EventLeaderboardPanel> mPanel;
	Ref<AvailableDummyNames> mAvailableDummyNames;
	Ref<AvailableFlagsModel> mAvailableFlagsModel;
};

/// Its screen, with the way to last week's winners.
class EventLeaderboardPanel : public GuiPanel
{
public:
	void	LoadLastWeekWinners();

	DESCRIBE(EventLeaderboardPanel, BASE(GuiPanel), _LastWinners, METHOD(LoadLastWeekWinners))

protected:
	void	Created() override;
	void	Frame() override;

private:
	Ref<TDWidget> _LastWinners;
};

/// The best of the current level's mission, as a small list below any object.
class EventFriendsLBPanel : public GuiPanel
{
public:
	using GuiPanel::Show;
	void	Show(Ref<SceneObject> inParent);
	void	OnLeaderboardLoaded(WebServiceEvent inEvent, const std::string& inData);
	void	PopulateItems(const std::vector<LBEntry>& inLeaderboard);

	DESCRIBE(EventFriendsLBPanel, BASE(GuiPanel), _Templete, _LoadingCursor, _Grid, _ItemCount)

protected:
	void	Created() override;

private:
	Ref<TDWidget> _Templete;
	Ref<SceneObject> _LoadingCursor;
	Ref<Grid> _Grid;
	int _ItemCount = 5;
	bool mCreated = false;											// the list was asked for
};
