#pragma once

#include "services/AdLogic.h"
#include "ui/GuiManager.h"

/// Thanks for a video and hands out its reward.
class VideoAdRewardPopup
{
public:
	static void ShowRewardPopup(VideoRewardTypes, int inRewardAmount, const std::string& inMessage, Callback<> inOnOkayClicked)
	{
		PopupData reward;
		reward.message = inMessage;
		reward.rewardAmount = std::to_string(inRewardAmount);
		reward.onOkayClicked = std::move(inOnOkayClicked);
		if (const Ref<PopupPanel> popup = GuiManager::Instance().popupPanel)
			popup->ShowPopupWithCollectButton(reward, false);
	}
};
