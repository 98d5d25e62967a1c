#include "economy/bags/UILevelUpPopup.h"

#include "platform/ui/Label.h"
#include "player/profile/LocalPlayerData.h"
#include "player/profile/UserData.h"

REGISTER(UILevelUpPopup)

void UILevelUpPopup::ShowPopUp(const Callback<>& inOnOkClicked, int inReward)
{
	OnCollectReward.Add(inOnOkClicked);
	rewardText->pText(std::to_string(inReward));
	levelText->pText(std::to_string(UserData::mPlayer().level));
	Show(true);
}

void UILevelUpPopup::OnClickCollect()
{
	if (!OnCollectReward.pHasListeners())
		return;
	Hide(true);
	OnCollectReward.RaiseAndClear();
}
