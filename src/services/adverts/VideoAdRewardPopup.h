#pragma once

#include "platform/render/Texture.h"
#include "services/adverts/AdLogic.h"
#include "ui/messages/PopupPanel.h"

class Table;

/// Thanks for a video and shows what it has brought: `GuiManager`'s `_VideoRewardPopupPanel`.
class VideoAdRewardPopup : public PopupPanel
{
public:
	struct VideoAdRewards
	{
		VideoRewardTypes _RewardType{};
		int _RewardAmout = 0;
	};
	struct RewardIcons
	{
		VideoRewardTypes _Type{};
		AssetOf<Texture> _Icon;
		DESCRIBE(RewardIcons, AS_NAME(_Type), _Icon)
	};

	/// Books what a video of this kind brings (`AdLogic::GetRewardValueForType`), and then thanks for watching it. One that wasn't
	/// watched pays nothing: the player is told why, and the answer is no.
	static bool PayForVideo(VideoRewardTypes inType, AdState inState);

	/// Whether a video of this kind would bring something now.
	static bool Pays(VideoRewardTypes inType);

	/// That no more videos of this kind pay today, or that the energy is full.
	static void TellWhyNot(VideoRewardTypes inType);

	/// On the popup of the hub; without one the reward is handed out at once. The message is a text, not a key.
	static void ShowRewardPopup(VideoRewardTypes inRewardsType, int inRewardAmount, const std::string& inMessage, Callback<> inOnOkayClicked);
	static void ShowRewardPopup(const std::vector<VideoAdRewards>& inRewards, const std::string& inMessage, Callback<> inOnOkayClicked);

	DESCRIBE(VideoAdRewardPopup, BASE(PopupPanel), _RewardIcons, _RewardTable, _RewardWidgetTemplate, _PlusSign)

private:
	void		ShowRewards(const std::vector<VideoAdRewards>& inRewards, const std::string& inMessage, Callback<> inOnOkayClicked);
	void		AddReward(const VideoAdRewards& inReward);

	std::vector<RewardIcons> _RewardIcons;
	Ref<Table> _RewardTable;
	Ref<SceneObject> _RewardWidgetTemplate;							// with a texture and a label
	Ref<SceneObject> _PlusSign;										// between two rewards
};
