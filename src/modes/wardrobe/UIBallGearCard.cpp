#include "modes/wardrobe/UIBallGearCard.h"

#include "avatar/articles/SwazzleWardrobe.h"
#include "economy/stores/UiCoinStore.h"
#include "framework/assets/ResourceManager.h"
#include "framework/device/ConnectivityMonitor.h"
#include "framework/util/TextExtensions.h"
#include "match/MatchLogic.h"
#include "platform/animation/AnimationController.h"
#include "platform/scene/Scenes.h"
#include "platform/ui/Button.h"
#include "platform/ui/Label.h"
#include "platform/ui/Localization.h"
#include "platform/ui/TextureWidget.h"
#include "player/levels/SwazzleManager.h"
#include "player/profile/UserData.h"
#include "player/reports/TDAnalyticsManager.h"
#include "services/adverts/AdLogic.h"

REGISTER(UIBallGearCard)

namespace
{
	constexpr std::array cLooks{"ShowPurchaseButton", "ShowVideoAdButton", "ShowEquipButton", "CardEquipped"};

	const char* TriggerFor(const UIBallGearCard::Look& inLook)
	{
		if (inLook.mIsUnlocked)
			return inLook.mIsEquipped ? "CardEquipped" : "ShowEquipButton";
		return inLook.mCanUnlockWithVideoAd ? "ShowVideoAdButton" : "ShowPurchaseButton";
	}

	bool IsNew(const std::string& inId)
	{
		const auto& items = SwazzleManager::Instance().userData.NewRewardedItems;
		return std::find(items.begin(), items.end(), inId) != items.end();
	}
}

void UIBallGearCard::Init(CardType inCardType, const std::string& inId, const std::string& inName, int inPrice, const Look& inLook, IInventoryRefreshable& inInventory)
{
	mInventoryParent = &inInventory;
	mCardType = inCardType;
	_Id = inId;
	mCardPrice = inPrice;
	mLblCardName->Get<LocalizedLabel>()->pKey(inName);
	mLblUnlockPrice->pText(Korvath::ToUSNumber(inPrice));
	if (inCardType == CardType::Ball)								// kits are worn
		mBtnEquip->Below<LocalizedLabel>(true)->pKey("use_ball");
	if (IsNew(inId))
		_NotificationIcon->pActive(true);
	mAnimator->Trigger(TriggerFor(inLook));
}

void UIBallGearCard::ShowPicture(const std::string& inPath)
{
	if (std::exchange(mPicture, inPath) == inPath)
		return;
	ResourceManager::Load(inPath, {*this, [this](ResourceEvent inEvent, const std::string& inLoaded, const Asset& inIcon) {
		if (inEvent == ResourceEvent::COMPLETE && inLoaded == mPicture)
			mTexCardIcon->pTexture(inIcon);
	}});
}

void UIBallGearCard::Refresh(const Look& inLook)
{
	for (const char* look : cLooks)
		mAnimator->ClearTrigger(look);
	mAnimator->Trigger(TriggerFor(inLook));
	_NotificationIcon->pActive(IsNew(_Id));
}

void UIBallGearCard::OnPurchaseBtnClicked()
{
	if (UserData::IsItemOwned(_Id))									// a second tap, while the button turns away
		return;
	if (!SwazzleManager::TakeCurrency(mCardPrice))
	{
		Tell("PurchaseFail", "InGameCurrency");
		return UiCoinStore::Open(false);
	}
	Tell("PurchaseSuccess", "InGameCurrency");
	SwazzleWardrobe::Own(_Id);
	mAnimator->Trigger("CardPurchased");
}

void UIBallGearCard::OnAdBtnClicked()
{
	mSigSendCustomEventPlumvane->Dispatch("UIBallGearCard::OnAdBtnClicked");
	if (!ConnectivityMonitor::pIsInternetAvailable())
		return mSigShowNoNetworkMessage->Dispatch();
	if (!AdLogic::CanShowRewardedAds())
		return mSigShowGenericPopup->Dispatch({.mMessage = "no_ads_available"});
	Tell("PurchaseInitiation", "ViaVideoAd");
	AdLogic::ShowRewardAds(VideoRewardTypes::StrikoraSpecialItemReward, CallbackTo<&UIBallGearCard::OnClaimReward>(*this));
}

void UIBallGearCard::OnClaimReward(AdState inState)
{
	if (inState != AdState::AdRewardValid)
	{
		mSigShowGenericPopup->Dispatch({.mMessage = "no_ads_available"});
		return Tell("PurchaseFailed", "ViaVideoAd");
	}
	Tell("PurchaseSuccess", "ViaVideoAd");
	SwazzleWardrobe::Own(_Id);
	mAnimator->Trigger("AdCompleted");
}

void UIBallGearCard::OnEquipBtnClicked()
{
	mAnimator->Trigger("CardEquipped");
	if (mCardType == CardType::Ball)
		SwazzleWardrobe::Wear(_Id);
	else
	{
		SwazzleWardrobe::Wear(mCostumeData);
		if (const Ref<MatchLogic> match = Scenes::First<MatchLogic>())
			match->KeepKitsApart();
	}
	mInventoryParent->Refresh();
}

void UIBallGearCard::Tell(const char* inOutcome, const char* inPurchaseType) const
{
	TDAnalyticsManager::SendCustomEvent("InGameItemPurchase", {{inOutcome, mLblCardName->pText()}, {"PurchaseType", inPurchaseType},
		{"ItemType", mCardType == CardType::Ball ? "Ball" : "Costume"}});
}
