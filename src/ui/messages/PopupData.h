#pragma once

#include "platform/core/Callback.h"

/// What a message box shows. Texts are keys when it is shown localised.
struct PopupData
{
	std::string title, message;
	std::string okayText, cancelText, collectText;					// empty: the standard ones
	std::string rewardAmount, rewardSprite;
	Callback<> onOkayClicked, onCancelClicked, OnCloseClicked;
	bool showOk = false, showCancel = false, _ShowClose = false;
	bool useInput = false;											// the player writes a line, which `PopupPanel::input` has
	bool isLeaving = false;											// to agree ends something: the green button is the other one

	bool operator==(const PopupData&) const = default;
};
