#pragma once

#include "player/configuration/records/GameItem.h"
#include "player/levels/SwazzleData.h"
#include "player/reports/AdState.h"
#include "ui/messages/GameSignals.h"
#include "ui/messages/PopupPanel.h"
#include "ui/panels/GuiPanel.h"

#include <optional>

class KitOnShow;
class Label;
class LocalizedLabel;
class Sprite;
class Texture;
class TextureWidget;

/// Offers to put on at once what has just been won.
class UIRewardEquip : public GuiPanel
{
public:
	void	Init(const std::string& inGameItemName, AssetOf<Texture> inTexture, GameItem::ItemType inType);	// all but balls are costumes
	void	OnEquipBtnClicked();
	void	OnCancelBtnClicked();
	const Ref<TextureWidget>& pIcon() const							{ return mTexRewardIcon; }

	DESCRIBE(UIRewardEquip, BASE(GuiPanel), mLblBallReward, mLblCostumeReward, mTexRewardIcon, _Yes, _YesIcon, TAG(InjectSignal, mSigShowPlumvaneMoreGames),
		TAG(InjectSignal, mSigShowLeaderboard), METHOD(OnEquipBtnClicked), METHOD(OnCancelBtnClicked))

protected:
	void	OnShown() override;
	void	OnHidden() override;

private:
	Ref<Label> mLblBallReward, mLblCostumeReward;
	Ref<TextureWidget> mTexRewardIcon;
	Ref<LocalizedLabel> _Yes;										// a kit is worn, a ball used
	Ref<Sprite> _YesIcon;
	Ref<SigShowPlumvaneMoreGames> mSigShowPlumvaneMoreGames;
	Ref<SigShowLeaderboard> mSigShowLeaderboard;
	std::string mGameItemName;
	GameItem::ItemType mType = GameItem::ItemType::None;
	bool mWasShown = false;
};

/// A ball or a costume after a level, for watching a video.
class UIRewardPopUp : public GuiPanel
{
public:
	void	Init(const std::string& inRewardedItemId);
	void	OnVideoAdBtnClicked();
	void	OnCancelBtnClicked();

	DESCRIBE(UIRewardPopUp, BASE(GuiPanel), mLblBallReward, mLblCostumeReward, mTexRewardIcon, TAG(InjectSignal, mSigShowPlumvaneMoreGames),
		TAG(InjectSignal, mSigShowNoNetworkMessage), TAG(InjectSignal, mSigShowGenericPopup), TAG(InjectSignal, mSigShowLeaderboard),
		TAG(InjectSignal, mSigSendCustomEventPlumvane), METHOD(OnVideoAdBtnClicked), METHOD(OnCancelBtnClicked))

protected:
	void	OnShown() override;
	void	OnHidden() override;

private:
	void	LoadIcon(const std::string& inPath, std::optional<StrikoraCostumeData> inKit = {});
	void	ShowWorn(const StrikoraCostumeData& inKit);				// in place of the icon
	void	OnClaimReward(AdState inState);
	void	ShowEquip(const Asset& inPanel);

	Ref<Label> mLblBallReward, mLblCostumeReward;
	Ref<TextureWidget> mTexRewardIcon;
	Ref<SigShowPlumvaneMoreGames> mSigShowPlumvaneMoreGames;
	Ref<SigShowNoNetworkMessage> mSigShowNoNetworkMessage;
	Ref<SigShowGenericPopup> mSigShowGenericPopup;
	Ref<SigShowLeaderboard> mSigShowLeaderboard;
	Ref<SigSendCustomEventPlumvane> mSigSendCustomEventPlumvane;
	std::string mId;
	bool mIsBall = false;
	Ref<UIRewardEquip> mPopUp;
	Ref<KitOnShow> mKitOnShow;
	bool mWasShown = false;
};
