#pragma once

#include "framework/assets/ResourceTypes.h"
#include "player/configuration/ProductConfig.h"
#include "ui/panels/GuiPanel.h"

class Button;

/// Asks whether the game may remind the player. It comes a few times a day at most, and never again once he has agreed.
class PushNotificationPermissionPopup : public GuiPanel
{
public:
	static constexpr const char* _PushNotificationPermissionKey = "PushNotifPermission";		// 0: agreed
	static constexpr const char* _TotalPopupsShownKey = "PushNotifTotalPopups";

	static void	OnPopupLoaded(ResourceEvent inEvent, const std::string& inPath, const Asset& inPopup);
	static bool	CanShow();

	void		ShowPopup();										// if it can
	void		SaveData() const;
	void		LoadData();

	DESCRIBE(PushNotificationPermissionPopup, BASE(GuiPanel), _EnableNotificationBtn, METHOD(OnEnableClicked), METHOD(OnCloseClicked))

private:
	void		OnEnableClicked()									{ Answer(0); }
	void		OnCloseClicked()									{ Answer(-1); }
	void		Answer(int inPermission);

	Ref<Button> _EnableNotificationBtn;
	PopupHistoryData mPopupData;
	bool mLoaded = false;											// the record has been read
};
