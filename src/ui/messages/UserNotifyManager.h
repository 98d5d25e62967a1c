#pragma once

#include "framework/core/BaseBehaviour.h"

/// The main menu's own popups wait here and come one after the other, the lowest priority number first.
///
/// Who queues one opens it in the callback, and calls `DisableShowiningPopup` when it has closed.
class UserNotifyManager : public BaseBehaviour
{
public:
	struct UserNotifyData
	{
		Callback<> _Callback;
		int _Priority = 0;
	};

	static Ref<UserNotifyManager> pInstance();

	/// Nothing when the same callback waits with this priority already.
	static void		AddUserNotifyActionList(const Callback<>& inCallback, int inPriority);
	static void		RemoveUserNotifyActionList(const Callback<>& inCallback, int inPriority);
	static bool		UserNoifyListContainsPriority(int inPriority);
	static int		PriorityOf(const std::string& inPopup);			// "Level_Up"; 0 for what the catalogue doesn't list

	static void		DisableShowiningPopup();						// the popup has closed
	static bool		pIsShowingPopUp();
	void			ToggleAutoPopup();								// for developers: off, nothing opens by itself. Stored

	float _UserNotifyDelay = 3.0f;									// seconds between the menu and its first popup
	float _MainSreenWaitTime = 1.0f;								// seconds without any popup after which the last one counts as closed

	DESCRIBE(UserNotifyManager, BASE(BaseBehaviour), _UserNotifyDelay, _MainSreenWaitTime, _ShowAutoPopup)

protected:
	void			Created() override;
	void			Started() override;
	void			Frame() override;

private:
	static constexpr const char* cAutoPopupKey = "Show_Popup_Toggle_Key";

	static bool		IsMenuFree();									// on its main screen, with nothing over it
	void			OnMainMenuShown()								{ mUserNotifyDelay = _UserNotifyDelay; }
	void			OnFacebookLinkedWithGamesparks();

	bool _ShowAutoPopup = true;
	float mUserNotifyDelay = 0.0f, mFreeTime = 0.0f;
};
