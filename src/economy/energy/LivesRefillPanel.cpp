#include "economy/energy/LivesRefillPanel.h"

#include "economy/purchases/PurchaseManager.h"
#include "framework/device/GameDataConfig.h"
#include "framework/util/TimeUtilities.h"
#include "platform/device/Store.h"
#include "platform/ui/Localization.h"
#include "player/energy/EnergyManager.h"
#include "player/profile/PlayerIOManager.h"
#include "player/profile/UserData.h"
#include "services/adverts/AdLogic.h"
#include "services/adverts/VideoAdRewardPopup.h"
#include "ui/messages/Notices.h"
#include "ui/panels/OpenScreen.h"
#include "ui/panels/ScreenParts.h"
#include "ui/panels/TDWidget.h"

REGISTER(LivesRefillPanel)

namespace
{
	constexpr const char* cPath = "buylives/Panel - BuyLives";

	EnergyManager& Energy()											{ return *EnergyManager::GetInstance(); }
}

// Opening and closing ------------------------------------------------------------------------------------------------

void LivesRefillPanel::ShowEnergyPanel()
{
	if (const Ref<LivesRefillPanel> panel = Instance())
		return panel->Show(true);
	OpenScreen<LivesRefillPanel>(cPath, GuiManager::Instance()._OverlayPanels, [](LivesRefillPanel& inPanel) { inPanel.Show(true); });
}

void LivesRefillPanel::HideEnergyPanel()
{
	if (const Ref<LivesRefillPanel> panel = Instance())
		panel->Hide(true);
}

void LivesRefillPanel::OnBack()
{
	Hide(true);
	PurchaseManager::HidePurchaseUI();
}

void LivesRefillPanel::OnTweenOutCompleteEvent()
{
	OnTweenOutComplete.Remove(*this, &LivesRefillPanel::OnTweenOutCompleteEvent);
	Clear();
	pObject().Destroy();
	ResourceManager::Unload(cPath);
}

void LivesRefillPanel::Started()
{
	Energy().OnEnergyUpdate.AddOnce(*this, &LivesRefillPanel::OnEnergyUpdate);
	Energy().EnergyRefill.AddOnce(*this, &LivesRefillPanel::HandleOnRefillingEnergy);
}

void LivesRefillPanel::OnShown()
{
	GuiPanel::OnShown();
	OnTweenOutComplete.AddOnce(*this, &LivesRefillPanel::OnTweenOutCompleteEvent);
	const std::string full = std::to_string(Energy().MaxEnergy());
	WriteText(_FullLivesLabel, full + "/" + full);
	if (_StoreGroup)
		_StoreGroup->pActive(!Store::Get().pProducts().empty());
	Energy().CheckEnergyStatus();
	OnEnergyUpdate(Energy().EnergyCount(), Energy().MaxEnergy());
}

// What there is ------------------------------------------------------------------------------------------------------

void LivesRefillPanel::OnEnergyUpdate(int inCurrentLives, int inMaxLives)
{
	const bool isUnlimited = Energy().pIsUnlimitedEnergyOn(), isFull = inCurrentLives >= inMaxLives;
	ShowPart(_UnlimitedSprite, isUnlimited);
	WriteText(_CurrentLivesLabel, isUnlimited ? Localization::Text(_UnlimitedText) : std::to_string(inCurrentLives));
	if (!isUnlimited)
	{
		ShowPart(_UnlimitedLivesCostLabel, true);
		ShowPart(_UnlimitedLivesIICostLabel, true);
		ShowPart(_UnlimitedTimeIIReamining, false);
	}
	if (_RefillingTimerLabel)
		_RefillingTimerLabel->pEnabled(isUnlimited || !isFull);
	ShowPart(_FullLivesBtn, !isFull && !isUnlimited);
	WriteText(_FullLivesCostLabel, std::to_string(FullRefillCost()));
	CheckVideoAdButtonStatus();
}

/// Each second. A new day brings another video.
void LivesRefillPanel::HandleOnRefillingEnergy(int inNextLiveCountdown)
{
	CheckVideoAdButtonStatus();
	if (!Energy().pIsUnlimitedEnergyOn())
		WriteText(_RefillingTimerLabel, Localization::Text(_DefaultRefillingTimerTxt) + " " + TimeUtilities::GetTimerString(inNextLiveCountdown));
}

void LivesRefillPanel::HandleUnlimitedEnergyCountdown(int64_t inCountdownTime)
{
	if (inCountdownTime < 0 && _RefillingTimerLabel)
		_RefillingTimerLabel->pEnabled(false);
	const int64_t left = std::max<int64_t>(inCountdownTime, 0);
	const std::string text = Format("{0:00}:{1:00}:{2:00}", left / 3600, left / 60 % 60, left % 60);
	WriteText(_RefillingTimerLabel, text);
	ShowPart(_UnlimitedTimeIIReamining, true);
	WriteText(_UnlimitedTimeIIReamining, text);
}

void LivesRefillPanel::Frame()
{
	GuiPanel::Frame();
	if (isShown && Energy().pIsUnlimitedEnergyOn())
		HandleUnlimitedEnergyCountdown(Energy().UnlimitedSecondsLeft());
}

// A life for a video -------------------------------------------------------------------------------------------------

void LivesRefillPanel::CheckVideoAdButtonStatus()
{
	const bool isOn = Energy().CanShowVideoAd();
	if (_WatchAd)
		_WatchAd->SetDisabled(!isOn, true);
	ShowPart(_WatchAdShiner, isOn);
}

/// Whoever closes the panel while the video opens is paid, too.
void LivesRefillPanel::OnFreeLiveClick()
{
	if (CheckNetwork())
		AdLogic::ShowRewardAds(VideoRewardTypes::Energy, Callback<AdState>::Free([](AdState inState) { VideoAdRewardPopup::PayForVideo(VideoRewardTypes::Energy, inState); }), "EnergyPanel");
}

// Lives for gold -----------------------------------------------------------------------------------------------------

int LivesRefillPanel::FullRefillCost() const
{
	constexpr int cGoldPerLife = 2;
	return Energy().MaxRewardableEnergy() * cGoldPerLife;
}

void LivesRefillPanel::OnRefillFullLiveClick()
{
	if (Energy().pHasFullEnergy())
		return;
	if (!PlayerIOManager::UserData().SubtractHardCurrency(FullRefillCost()))
		return PurchaseManager::ShowPurchaseUI(CurrencyType::HardCurrency, {});
	Energy().AddEnergy(Energy().MaxRewardableEnergy(), true);
}

// Lives without limit ------------------------------------------------------------------------------------------------

std::string LivesRefillPanel::Get24HoursProductID()
{
	constexpr const char* cKey = "Unlimited24Hours", *cDefault = "unlimited_hearts_24";
	return GameDataConfig::pIsReady() ? GameDataConfig::GetString(cKey, cDefault) : cDefault;
}

void LivesRefillPanel::Say(const std::string& inMessage, bool inShowOk)
{
	GuiManager::Instance().popupPanel->ShowPanel({.title = "iap_purchase_title", .message = inMessage, .showOk = inShowOk}, true);
}

void LivesRefillPanel::BuyUnlimited(const std::string& inProductId)
{
	if (!CheckNetwork())
		return;
	Say(_CheckingStore, false);
	mSigPurchase->Dispatch(inProductId, {*this, [this, inProductId](bool inBought) {
		if (inBought)
			OnItemPurchased(inProductId);
		else
			UiPurchase::EndWaiting();
	}});
}

void LivesRefillPanel::HandleOnItemPurchaseStarted(const std::string&)	{ Say(_PurchaseStart, false); }
void LivesRefillPanel::OnPurchaseFailed(const std::string&)				{ Say(_PurchaseFailed, true); }

void LivesRefillPanel::OnItemPurchased(const std::string& inProductId)
{
	if (inProductId == _UnlimitedHeartsProductId || inProductId == Get24HoursProductID())
		Hide(true);
	Say(_PurchaseSucessful, true);
}

void LivesRefillPanel::OnAskFriendsClick()
{
	CheckNetwork();
}
