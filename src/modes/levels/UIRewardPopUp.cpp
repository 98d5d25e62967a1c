#include "modes/levels/UIRewardPopUp.h"

#include "avatar/articles/SwazzleWardrobe.h"
#include "framework/assets/ResourceManager.h"
#include "framework/core/ObjectUtilities.h"
#include "framework/device/ConnectivityMonitor.h"
#include "modes/levels/KitOnShow.h"
#include "platform/render/Texture.h"
#include "platform/ui/Label.h"
#include "platform/ui/Localization.h"
#include "platform/ui/Sprite.h"
#include "platform/ui/TextureWidget.h"
#include "player/configuration/GSConfiguration.h"
#include "player/levels/SwazzleManager.h"
#include "services/adverts/AdLogic.h"
#include "ui/panels/GuiManager.h"

REGISTER(UIRewardEquip)
REGISTER(UIRewardPopUp)

static constexpr const char* cCostumes = "strikoradata/CostumeData";

static void ShowIcon(TextureWidget& inIcon, AssetOf<Texture> inPicture, bool inIsBall)
{
	const int height = inIsBall ? 400 : 660;
	inIcon.pHeight(height);
	inIcon.pWidth(inPicture ? height * inPicture->pWidth() / inPicture->pHeight() : height);
	inIcon.pTexture(std::move(inPicture));
}

void UIRewardEquip::Init(const std::string& inGameItemName, AssetOf<Texture> inTexture, GameItem::ItemType inType)
{
	mGameItemName = inGameItemName;
	mType = inType;
	const bool isBall = inType == GameItem::ItemType::Ball;
	mLblBallReward->pObject().pActive(isBall);
	mLblCostumeReward->pObject().pActive(!isBall);
	_Yes->pKey(isBall ? "use_ball" : "wear");
	_YesIcon->pName(isBall ? "ball" : "icon_shirt");
	ShowIcon(*mTexRewardIcon, std::move(inTexture), isBall);
}

void UIRewardEquip::OnEquipBtnClicked()
{
	if (mType == GameItem::ItemType::Ball)
		SwazzleWardrobe::Wear(mGameItemName);
	else
		ResourceManager::Load(cCostumes, {*this, [this](ResourceEvent inEvent, const std::string&, const Asset& inCostumes) {
			const SwazzleCostumeData* costumes = inEvent == ResourceEvent::COMPLETE && inCostumes ? inCostumes.As<SwazzleCostumeData>() : nullptr;
			if (const StrikoraCostumeData* costume = costumes ? costumes->Find(mGameItemName) : nullptr)
				SwazzleWardrobe::Wear(*costume);
		}});
	OnCancelBtnClicked();
}

void UIRewardEquip::OnCancelBtnClicked()
{
	Hide(true);
	mSigShowLeaderboard->Dispatch(false);
}

void UIRewardEquip::OnShown()
{
	GuiPanel::OnShown();
	mWasShown = true;
	mSigShowPlumvaneMoreGames->Dispatch(false);
}

void UIRewardEquip::OnHidden()
{
	GuiPanel::OnHidden();
	if (mWasShown)
		mSigShowPlumvaneMoreGames->Dispatch(true);
}

void UIRewardPopUp::Init(const std::string& inRewardedItemId)
{
	const auto& items = GSConfiguration::mCatalog().gameItems;
	const auto item = items.find(inRewardedItemId);
	mId = inRewardedItemId;
	mIsBall = item != items.end();
	mLblBallReward->pObject().pActive(mIsBall);
	mLblCostumeReward->pObject().pActive(!mIsBall);
	mTexRewardIcon->pObject().pActive(false);
	if (mIsBall)
		ResourceManager::Load("strikoradata/BallData", {*this, [this, preview = item->second.previewImgId](ResourceEvent inEvent, const std::string&, const Asset& inBalls) {
			if (inEvent == ResourceEvent::PROGRESS)
				return;
			std::string icon = preview;
			if (const SwazzleBallData* balls = inBalls ? inBalls.As<SwazzleBallData>() : nullptr)
				for (const SwazzleBallData::BallData& ball : balls->_Balls)
					if (ball._GameItemId == mId && !ball._BallRewardIcon.empty())
						icon = ball._BallRewardIcon;
			LoadIcon(icon);
		}});
	else
		ResourceManager::Load(cCostumes, {*this, [this](ResourceEvent inEvent, const std::string&, const Asset& inCostumes) {
			const SwazzleCostumeData* costumes = inEvent == ResourceEvent::COMPLETE && inCostumes ? inCostumes.As<SwazzleCostumeData>() : nullptr;
			if (const StrikoraCostumeData* costume = costumes ? costumes->Find(mId) : nullptr)
				LoadIcon(costume->_CostumeRewardIcon.empty() ? costume->_CostumeIcon : costume->_CostumeRewardIcon, *costume);
		}});
}

void UIRewardPopUp::LoadIcon(const std::string& inPath, std::optional<StrikoraCostumeData> inKit)
{
	ResourceManager::Load(inPath, {*this, [this, kit = std::move(inKit)](ResourceEvent inEvent, const std::string&, const Asset& inIcon) {
		if (inEvent != ResourceEvent::COMPLETE)
			return;
		ShowIcon(*mTexRewardIcon, inIcon, mIsBall);
		mTexRewardIcon->pObject().pActive(true);
		if (kit)
			ShowWorn(*kit);
	}});
}

void UIRewardPopUp::ShowWorn(const StrikoraCostumeData& inKit)
{
	ResourceManager::Load("swazzlegamefail/KitOnShow", {*this, [this, kit = inKit](ResourceEvent inEvent, const std::string&, const Asset& inStage) {
		if (inEvent != ResourceEvent::COMPLETE || !inStage)
			return;
		mKitOnShow = Utilities::Instantiate<KitOnShow>(inStage, "KitOnShow");
		mKitOnShow->Wear(kit);
		mKitOnShow->ShowOn(*mTexRewardIcon);
	}});
}

void UIRewardPopUp::OnVideoAdBtnClicked()
{
	mSigSendCustomEventPlumvane->Dispatch("UIRewardPopUp::OnVideoAdBtnClicked");
	if (!ConnectivityMonitor::pIsInternetAvailable())
		mSigShowNoNetworkMessage->Dispatch();
	else if (AdLogic::CanShowRewardedAds())
		AdLogic::ShowRewardAds(VideoRewardTypes::Strikora_LevelCompleteSpecialItemReward, CallbackTo<&UIRewardPopUp::OnClaimReward>(*this));
	else
		mSigShowGenericPopup->Dispatch({.mMessage = "no_ads_available"});
}

void UIRewardPopUp::OnClaimReward(AdState inState)
{
	if (inState == AdState::AdFailedToLoad || inState == AdState::AdFailedToDisplay)
		mSigShowGenericPopup->Dispatch({.mMessage = "no_ads_available"});
	if (inState != AdState::AdRewardValid)
		return;
	SwazzleManager::Instance().userData.NewRewardedItems.push_back(mId);
	SwazzleWardrobe::Own(mId);
	if (!isShown)													// he has gone on while the video was on its way
		return;
	ResourceManager::Load("swazzlegamefail/Panel - Reward_Equip", {*this, [this](ResourceEvent inEvent, const std::string&, const Asset& inPanel) {
		if (inEvent == ResourceEvent::COMPLETE && inPanel)
			ShowEquip(inPanel);
		else if (inEvent != ResourceEvent::PROGRESS)
			mSigShowLeaderboard->Dispatch(false);					// else the level's end would wait for it
	}});
	Hide(true);
}

void UIRewardPopUp::ShowEquip(const Asset& inPanel)
{
	if (!mPopUp)
		mPopUp = Utilities::Instantiate<UIRewardEquip>(inPanel, "Reward_Equip", GuiManager::Instance()._Root);
	mPopUp->Init(mId, mTexRewardIcon->pTexture(), mIsBall ? GameItem::ItemType::Ball : GameItem::ItemType::None);
	if (mKitOnShow)
		mKitOnShow->ShowOn(*mPopUp->pIcon());
	mPopUp->Show(true);
}

void UIRewardPopUp::OnCancelBtnClicked()
{
	mSigShowLeaderboard->Dispatch(false);
	Hide(true);
}

void UIRewardPopUp::OnShown()
{
	GuiPanel::OnShown();
	mWasShown = true;
	mSigShowPlumvaneMoreGames->Dispatch(false);
}

void UIRewardPopUp::OnHidden()
{
	GuiPanel::OnHidden();
	if (mWasShown)
		mSigShowPlumvaneMoreGames->Dispatch(true);
}
