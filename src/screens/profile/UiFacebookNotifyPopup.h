#pragma once

#include "ui/panels/GuiPanel.h"

/// Invites players to connect with the social network, in those play sessions that the common data name, once a day at most.
class UiFacebookNotifyPopup : public GuiPanel
{
public:
	static bool		CanShow();
	static void		ShowPopup();									// loads it the first time

	/// For tests: in which session it comes next, -1 for never.
	static int		GetSessionToShow();
	static std::optional<std::vector<std::string>> GetRuleArray();	// numbers of play sessions, one for each showing
	static int		GetSessionIndex();								// how often it was shown

	void			Initialize();
	void			IncrementSessionIndex();
	void			OnClose();
	void			OnConnectClicked();
	void			OnLoginDone(bool inSuccess);

	DESCRIBE(UiFacebookNotifyPopup, BASE(GuiPanel), METHOD(OnClose), METHOD(OnConnectClicked))
};
