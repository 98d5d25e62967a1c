#include "economy/balls/UICard.h"

#include "economy/stores/UIStore.h"
#include "framework/log/TDDebug.h"
#include "platform/core/Text.h"
#include "platform/ui/Localization.h"
#include "platform/ui/Sprite.h"
#include "player/backend/GSUserData.h"
#include "player/profile/LocalPlayerData.h"
#include "player/profile/PreviousPlayerData.h"
#include "player/profile/UserData.h"
#include "player/reports/TDAnalyticEventsData.h"
#include "player/reports/TDAnalyticsManager.h"
#include "presentation/sound/AudioGameplayController.h"
#include "services/adverts/AdLogic.h"
#include "services/adverts/VideoAdRewardPopup.h"
#include "ui/messages/Notices.h"
#include "ui/messages/UiLoadingCursor.h"
#include "ui/panels/GuiManager.h"
#include "ui/panels/ScreenParts.h"

using VGoodTags = VirtualGood::VGoodTags;

/// Tells analytics which of the packs was bought. Others have no event of their own.
static void RecordAdjustEvents(const std::string& inProductID)
{
	const TDAnalyticEventsData& names = TDAnalyticEventsData::pInstance();
	const std::pair<const char*, const std::string&> events[]{
		{"goldPack001", names.GoldMini}, {"goldPack002", names.GoldStack}, {"goldPack003", names.GoldWallet}, {"goldPack004", names.GoldBox}, {"goldPack005", names.GoldVault},
		{"goldPack006", names.GoldMoutain}, {"cashPack01", names.CashMini}, {"cashPack02", names.CashStack}, {"cashPack03", names.CashValut}};
	for (const auto& [id, name] : events)
		if (id == inProductID)
			TDAnalyticsManager::SendCustomEvent(name, {});
}

void UICard::HandlePurchaseResult(const std::string& inProductID, const GSPurchasing::PurchaseResponse& inResponse)
{
	UiLoadingCursor::Show(false);
	const TDAnalyticEventsData& names = TDAnalyticEventsData::pInstance();
	Value::Map values;
	if (const VirtualGood* good = Good(); good && inResponse.error.empty())
	{
		RecordAdjustEvents(good->_id);
		if (Is({CardName::STOREGACHA}))
			return;
		const auto cost = good->currencyCosts.find(Currencies::hardCurrency);
		const bool isCurrency = Has(*good, VGoodTags::catGold) || Has(*good, VGoodTags::catCash);
		values = {{names.PurchaseAction, "Successful"}, {names.HardCurrencySunk, cost == good->currencyCosts.end() ? 0 : cost->second}, {names.Quantity, mTotalItemPurchased},
			{names.ItemCategory, isCurrency ? "Currency_Pack" : Has(*good, VGoodTags::gacha) ? "Gacha" : "Ball_Card"}, {"item_id", mCardId}};
		OrderedMap<std::string, int64_t> counts;
		if (isCurrency)
		{
			const PreviousPlayerData* before = UserData::pPreviousPlayerData();
			counts[names.SoftCurrencyEarned] = inResponse.softCurrencyBalance - (before ? before->softCurrency() : 0);
		}
		ShowMessage(Has(*good, VGoodTags::noAds) ? "noads_desc" : "purchase_successful");
		counts[mCardId] = 1;
		TDAnalyticsManager::SendConvertingEvents(counts, "Store:CardPurchase");
	}
	else
	{
		values = {{names.PurchaseAction, "Failed"}};
		GuiManager::Instance().popupPanel->ShowPanel("iap_purchase_fail", false);
	}
	TDAnalyticsManager::SendCustomEvent(names.ItemPurchase, values);
	SetDiscountedOffer(SpecialOfferFor(inProductID));
}

void UICard::ShowMessage(const std::string& inMessage, const std::string& inTitle)
{
	PopupPanel& popup = *GuiManager::Instance().popupPanel;
	popup.OnDidHide.AddOnce(*this, &UICard::OnPopupPanelDisabled);
	popup.ShowPanel({.title = inTitle.empty() ? "thank_you" : inTitle, .message = inMessage, .showOk = true}, true);
}

void UICard::ThankForPurchase()
{
	ShowNotice("purchase_successful", "thank_you");
}

/// The player has read what he got: now it flies into his purse.
void UICard::OnPopupPanelDisabled(GuiPanel& inPopup)
{
	inPopup.OnDidHide.Remove(*this, &UICard::OnPopupPanelDisabled);
	const VirtualGood* good = Good();
	if (const Ref<UIStore> store = UIStore::Instance(); store && good && Is({CardName::CURRENCY}) && !Has(*good, VGoodTags::noAds))
		store->ShowCurrencyAnimation(mCardId);
}

void UICard::OnDealSuccessfullyPurchased(const std::string& inSlotId, int inNewAmount)
{
	UiLoadingCursor::Show(false);
	OnDealPurchased()();
	LocalPlayerData& player = UserData::mPlayer();
	const auto deal = player.rotatingDeals.find(inSlotId);
	if (deal == player.rotatingDeals.end())
		return TDDebug::LogError("There is no deal in the slot \"" + inSlotId + "\"");
	if (UserData* profile = UserData::pInstance())
		profile->UpdateCurrencyWithAnimation(1.0f);
	ShowPrice(inNewAmount, Currencies::hardCurrency);
	ThankForPurchase();
	const TDAnalyticEventsData& names = TDAnalyticEventsData::pInstance();
	TDAnalyticsManager::SendCustomEvent(names.ItemPurchase, {{names.PurchaseAction, "Successful"}});
}

// The game without adverts -------------------------------------------------------------------------------------------

void UICard::OnCurrencyPurchase(bool inSucess)
{
	if (inSucess)
		UserData::mPlayer().SetShowAds(false);
}

void UICard::BecomeNoAdsCard()
{
	WriteText(_LabelNoOfCards, Localization::Text("noads_pack"));
	ShowPart(_SpriteCoin, false);
	UserData::mPlayer().OnAdsPurchased.AddOnce(*this, &UICard::OnAdsPurchased);
	GSUserData::OnPlayerDataChanged().AddOnce(*this, &UICard::OnPlayerDataChanged);
	mIsNoAds = true;
}

void UICard::OnPlayerDataChanged()									{ UserData::mPlayer().OnAdsPurchased.AddOnce(*this, &UICard::OnAdsPurchased); }

/// Nobody can buy it twice.
void UICard::OnAdsPurchased(bool)
{
	pObject().pActive(false);
	pObject().Destroy();
	if (const Ref<UIStore> store = UIStore::Instance())
		store->RepositionGold();
}

// Videos and surveys -------------------------------------------------------------------------------------------------

void UICard::VideoAdStateHandler(AdState inState)
{
	if (const Ref<AudioGameplayController> sound = AudioGameplayController::pInstance())
		sound->PlayBackGroundMusic();
	if (inState == AdState::ReachedMaxLimit)
		ShowNotice("Max_limit_reached", "Max_limit_title");
	else if (inState == AdState::AdRewardValid)
		GSAds::GetVideoRewards(mIsHardCurrency, CallbackTo<&UICard::OnWatchAds>(*this));
	else
	{
		TDDebug::Log("Failed to load the video ad");
		ShowNotice("no_ads_available", "no_ads");
	}
	UiLoadingCursor::Show(false);
}

void UICard::OnWatchAds(const GSAds::AdsData& inReward, bool inIsHardCurrency, bool inHasErrors)
{
	if (inHasErrors)
		return ShowNotice("Max_limit_reached", "Max_limit_title");
	SetPurchaseButton();											// it may have been the last one of the day
	const PreviousPlayerData* before = UserData::pPreviousPlayerData();
	LocalPlayerData& player = UserData::mPlayer();
	int gained;
	if (inIsHardCurrency)
	{
		gained = inReward.hardCurrencyBalance - (before ? before->hardCurrency() : 0);
		player.SetVideoRewardHCPerDay(inReward.numberOfVideoHCPlayed);
	}
	else
	{
		gained = inReward.softCurrencyBalance - (before ? before->softCurrency() : 0);
		player.SetVideoRewardSCPerDay(inReward.numberOfVideoSCPlayed);
	}
	VideoAdRewardPopup::ShowRewardPopup(inIsHardCurrency ? VideoRewardTypes::Cash : VideoRewardTypes::Coins, gained,
		Format(Localization::Text(inIsHardCurrency ? "video_ads_message_gold" : "video_ads_message_cash"), gained), {*this, [this] {
			if (const Ref<UIStore> store = UIStore::Instance())
				store->ShowCurrencyAnimation(mCardId);
		}});
}

void UICard::HandleSurveyFailed()
{
	ShowNotice("survey_not_available");
}
