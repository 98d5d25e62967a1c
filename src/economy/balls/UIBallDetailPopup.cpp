#include "economy/balls/UIBallDetailPopup.h"

#include "economy/balls/BallTemplate.h"
#include "economy/stores/UiMiniStore.h"
#include "framework/log/TDDebug.h"
#include "framework/util/TextExtensions.h"
#include "platform/animation/AnimationController.h"
#include "platform/core/Service.h"
#include "platform/core/Text.h"
#include "platform/render/Particles.h"
#include "platform/ui/Layout.h"
#include "platform/ui/Localization.h"
#include "platform/ui/ProgressBar.h"
#include "platform/ui/Sprite.h"
#include "player/backend/GSEquipment.h"
#include "player/backend/GSRotatingDeal.h"
#include "player/configuration/GSConfiguration.h"
#include "player/profile/BallLevelHelper.h"
#include "player/profile/BallProgress.h"
#include "player/profile/LocalPlayerData.h"
#include "player/profile/UserData.h"
#include "player/reports/TDAnalyticEventsData.h"
#include "player/reports/TDAnalyticsManager.h"
#include "ui/panels/OpenScreen.h"
#include "ui/panels/ScreenParts.h"
#include "ui/panels/TDWidget.h"

REGISTER(UIBallDetailPopup)
REGISTER(UIBallSelectEditor)

using CardName = UICard::CardName;

namespace
{
	struct Popups
	{
		CardName _CardType = CardName::BALLLOADOUT;
		Event<UICard&> OnUpgradeClicked;
		Event<const std::string&, int> OnDealPurchasedFromPopup;
		Event<> OnShowPopUp, OnClosePopUp;
	};

	void Trigger(const Ref<AnimationController>& inAnimator, const char* inName)
	{
		if (inAnimator)
			inAnimator->Trigger(inName);
	}
}

CardName&		UIBallDetailPopup::_CardType()						{ return State<Popups>()._CardType; }
Event<UICard&>&	UIBallDetailPopup::OnUpgradeClicked()				{ return State<Popups>().OnUpgradeClicked; }
Event<const std::string&, int>& UIBallDetailPopup::OnDealPurchasedFromPopup()	{ return State<Popups>().OnDealPurchasedFromPopup; }
Event<>&		UIBallDetailPopup::OnShowPopUp()					{ return State<Popups>().OnShowPopUp; }
Event<>&		UIBallDetailPopup::OnClosePopUp()					{ return State<Popups>().OnClosePopUp; }

// Opening ------------------------------------------------------------------------------------------------------------

void UIBallDetailPopup::Load(const std::function<void(UIBallDetailPopup&)>& inFill)
{
	OpenScreen<UIBallDetailPopup>("purchaseballs/Panel - BallDetails", GuiManager::Instance()._Root, [inFill](UIBallDetailPopup& inPopup) {
		inPopup.mCardType = _CardType();
		inFill(inPopup);
		if (inPopup._Grid)
			inPopup._Grid->LayOutLater();
		inPopup.Show(true);
		OnShowPopUp()();
	}, Callback<>::Free([inFill] {
		OnClosePopUp()();											// whoever gave way comes back
		TellOfMissingFile(Callback<>::Free([inFill] { Load(inFill); }), true);
	}));
}

void UIBallDetailPopup::ShowUi(UICard& inCard, int inForBallLevel)
{
	Load([card = Ref(inCard), inForBallLevel](UIBallDetailPopup& outPopup) {
		outPopup.mCurrentCard = card;
		outPopup.mCardId = card ? card->pCardId() : "";
		outPopup.GetballItemById(false, inForBallLevel);
	});
}

void UIBallDetailPopup::ShowUi(const std::string& inBallId, int inForBallLevel)
{
	Load([inBallId, inForBallLevel](UIBallDetailPopup& outPopup) {
		outPopup.mCardId = inBallId;
		ShowPart(outPopup._Grid, false);
		outPopup.GetballItemById(true, inForBallLevel);
		ShowPart(outPopup._LevelProgress, false);
		ShowPart(outPopup._ContainerNextUpgrade, false);
	});
}

void UIBallDetailPopup::GetballItemById(bool inIsForOtherPlayer, int inForBallLevel)
{
	const auto& items = GSConfiguration::mCatalog().gameItems;
	const auto item = items.find(mCardId);
	if (item == items.end())
		return;
	mBallItem = &item->second;
	SetBallPopupGenericDetail();
	if (inIsForOtherPlayer)
		SetBallDataForLevel(inForBallLevel);
	else if (const BallProgress progress = BallProgress::Of(mCardId); progress.mIsOwned)
		SetBallPopupData();
	else
		SetBallDataForLevel(progress.mLevel);
}

void UIBallDetailPopup::OnShown()
{
	GuiPanel::OnShown();
	if (_BallProgressBar && _BallProgressBar->pValue() >= 1.0f)
		ShowReadyForUpgrade();
	OnDidHide.AddOnce(*this, &UIBallDetailPopup::HandlePanelHidden);
}

void UIBallDetailPopup::HandlePanelHidden(GuiPanel&)
{
	OnDidHide.Remove(*this, &UIBallDetailPopup::HandlePanelHidden);
	OnClosePopUp()();
}

void UIBallDetailPopup::OnClose()
{
	Hide(true);
	if (mCurrentCard)
		mCurrentCard->UnRegisterOnDealPurchase();
}

void UIBallDetailPopup::OnClickEquip()
{
	Hide(true);
	if (mCurrentCard)
		mCurrentCard->OnUseClicked();
}

// What it shows ------------------------------------------------------------------------------------------------------

Rarity UIBallDetailPopup::GetRarityWIthAssetId(const std::string& inId)
{
	const auto& items = GSConfiguration::mCatalog().gameItems;
	const auto item = items.find(inId);
	return item == items.end() ? Rarity::Common : item->second.rarity;
}

void UIBallDetailPopup::SetBallPopupGenericDetail()
{
	if (const auto colours = std::ranges::find(_CardColorData, GetRarityWIthAssetId(mCardId), &UICard::CardColorData::_Rarity); colours != _CardColorData.end())
	{
		if (_Base)
		{
			_Base->pGradientTop(colours->_BaseGradientTop);
			_Base->pGradientBottom(colours->_BaseGradientBottom);
		}
		if (_BadgeSprite)
			_BadgeSprite->pColor(colours->_BadgeColor);
		if (_Glow)
			_Glow->pColor(colours->_Golw);
	}
	WriteText(_BallName, Localization::Text(mBallItem->displayName));
	ShowPicture(mBallItem->previewImgId, _BallTexture);
}

/// The level counts from 1.
static const GameItem::ItemLevel& LevelOf(const GameItem& inBall, int inLevel)
{
	return inBall.levels[static_cast<size_t>(std::clamp(inLevel, 1, static_cast<int>(inBall.levels.size())) - 1)];
}

void UIBallDetailPopup::ShowStats(int inLevel)
{
	if (mBallItem->levels.empty())
		return;
	const GameItem::ItemLevel &now = LevelOf(*mBallItem, inLevel), &last = mBallItem->levels.back();
	const auto show = [](const StatRow& inRow, float inNow, float inLast) {
		const auto set = [](const Ref<ProgressBar>& inBar, float inValue) {
			if (inBar)
				inBar->pValue(inValue / mMaxStats);
		};
		set(inRow._Current, inNow);
		set(inRow._MaxStat, inLast);
		set(inRow._MaxBase, mMaxStats);
		WriteText(inRow._Value, ToText(inNow));
		ShowPart(inRow._Updated, false);
		ShowPart(inRow._UpdatedProgress, false);
	};
	show(_Curve, now.curve, last.curve);
	show(_Speed, now.speed, last.speed);
	show(_Accuracy, now.accuracy, last.accuracy);
}

/// What the next level brings. Only a ball that can be upgraded shows how much.
void UIBallDetailPopup::ShowIncreases(int inLevel, bool inCanUpgrade)
{
	const GameItem::ItemLevel &now = LevelOf(*mBallItem, inLevel), &next = LevelOf(*mBallItem, inLevel + 1);
	const auto show = [inCanUpgrade](const StatRow& inRow, float inNow, float inNext) {
		const bool grows = inCanUpgrade && inNext > inNow;
		ShowPart(inRow._Updated, grows);
		ShowPart(inRow._UpdatedProgress, grows);
		if (!grows)
			return;
		WriteText(inRow._Updated, "+ " + ToText(inNext - inNow));
		if (inRow._UpdatedProgress)
			inRow._UpdatedProgress->pValue(inNext / mMaxStats);
	};
	show(_Curve, now.curve, next.curve);
	show(_Speed, now.speed, next.speed);
	show(_Accuracy, now.accuracy, next.accuracy);
	SetNextUpgradeInfo(next.accuracy - now.accuracy, next.speed - now.speed, next.curve - now.curve);
}

void UIBallDetailPopup::SetNextUpgradeInfo(float inAccuracy, float inSpeed, float inCurve)
{
	std::vector<std::string> words;
	for (const auto& [key, gain] : {std::pair{"accuracy", inAccuracy}, {"speed", inSpeed}, {"curve", inCurve}})
		if (gain > 0.0f)
			words.push_back(" " + ToTitle(ToLower(Localization::Text(key))));
	WriteText(nextUpgradeField, Localization::Text("increased_ball_stats") + Join(words, ","));
	ShowPart(containerUpgradeText, true);
}

void UIBallDetailPopup::SetBallPopupData()
{
	const BallProgress progress = BallProgress::Of(mCardId);
	const int level = progress.mLevel;
	if (!mBallItem->levels.empty())
	{
		const bool isLast = level >= std::ssize(mBallItem->levels);
		mIsItemUpgradable = mCardType != CardName::STOREDEALS && progress.CanUpgrade() && !isLast;		// the store sells one more card
		mReqCardValue = progress.mRequired;
		ShowStats(level);
		ShowPart(_ButtonDisable, !mIsItemUpgradable);
		if (mCardType != CardName::STOREDEALS)						// where it buys cards
			ShowPart(_UpgradeButton, !isLast);
		if (isLast)
			ShowPart(containerUpgradeText, false);
		else
		{
			mUpgradeValue = GSEquipment::GetSoftCurrencyCostRequiredToUpgrate(mBallItem->upgradePath, level, GSConfiguration::mCatalog());
			if (_UpgradeButton)
				_UpgradeButton->SetText(Korvath::ToUSNumber(mUpgradeValue));
			ShowIncreases(level, mIsItemUpgradable);
		}
		WriteText(_ItemLevel, std::to_string(level));
		if (_BallProgressBar)
			_BallProgressBar->pValue(progress.Part());
		WriteText(_BallProgressText, progress.Text());
		if (progress.Part() >= 1.0f)
			ShowReadyForUpgrade();
		ShowAbility(level);
	}
	if (mCardType != CardName::BALLCOLLECTION)
		ShowPart(_EquipButton, false);
	if (mCardType == CardName::STOREDEALS)
		SetDealPurchaseValue();
	else
		WriteText(_PurchaseText, Localization::Text("upgrade"));
}

void UIBallDetailPopup::SetBallDataForLevel(int inLevel)
{
	const int level = std::max(inLevel, 1);
	WriteText(_ItemLevel, std::to_string(BallLevelHelper::GetAdjustedBallLevelFromGameItemId(mCardId, level, false)));
	mReqCardValue = GSEquipment::GetReqQuantityToUpgrade(mBallItem->upgradePath, level, GSConfiguration::mCatalog());
	ShowStats(level);
	if (_BallProgressBar)
		_BallProgressBar->pValue(0.0f);
	WriteText(_BallProgressText, "0/" + std::to_string(mReqCardValue));
	ShowPart(_ContainerNextUpgrade, false);
	ShowPart(_EquipButton, false);
	SetDealPurchaseValue();
	ShowAbility(level);
	if (mCardType == CardName::LOCKEDBALLS && _UpgradeButton)
		ShowPart(_UpgradeButton, false);
}

void UIBallDetailPopup::ShowReadyForUpgrade()
{
	if (mIsItemUpgradable)											// else the button sells cards
		Trigger(_Animator, "UpgradeIdle");
	ShowPart(_ProgressColor, false);
}

/// Its name and what it does, and from which level on, or its effect once the ball has it. Balls without a power tell of themselves.
void UIBallDetailPopup::ShowAbility(int inLevel)
{
	const bool hasPower = !BallTemplate::PowerUpIcon(mBallItem->abilityType).empty();
	WriteText(abilityType, hasPower ? Localization::Text(EnumName(mBallItem->abilityType)) : "");
	WriteText(_AbilityDescription, hasPower ? Localization::Text(mBallItem->description) : "");
	const bool isLocked = hasPower && inLevel < mBallItem->unlockAbilityLevel;
	ShowPart(_AbilityUnlockWidget, isLocked);
	ShowPart(_BallAbilitySprite, hasPower);
	if (_BallAbilitySprite)
		_BallAbilitySprite->pName(BallTemplate::PowerUpIcon(mBallItem->abilityType));
	if (isLocked && _AbilityUnlockWidget)
		_AbilityUnlockWidget->SetText(Localization::Text("unlock_ability") + " " + std::to_string(mBallItem->unlockAbilityLevel));
	for (const Ref<Particles>& effect : _Abilities)
		if (!isLocked && effect && effect->pObject().pName() == EnumName(mBallItem->abilityType))
		{
			ShowPart(effect, true);
			effect->Play();
		}
}

void UIBallDetailPopup::SetDealPurchaseValue()
{
	if (!mCurrentCard)
		return;
	WriteText(_PurchaseText, Localization::Text("purchase"));
	if (!_UpgradeButton)
		return;
	_UpgradeButton->SetSprite("Gold_coinStack");
	ShowPart(_ButtonDisable, false);
	const std::optional<TDSpecialOffer>& offer = mCurrentCard->pSpecialOffer();
	for (const auto& [slot, deal] : UserData::mPlayer().rotatingDeals)
	{
		if (deal.item != mCardId)
			continue;
		const bool isCheaper = offer && offer->PriceFactor < 1.0f, isMore = offer && offer->CountFactor > 1.0f;
		ShowPart(_ActualPriceBeforeDiscount, isCheaper);
		ShowPart(_ContainerExtraBall, isMore);
		WriteText(_ActualPriceBeforeDiscount, Korvath::ToUSNumber(deal.amount));
		if (isMore && _ContainerExtraBall)
			_ContainerExtraBall->SetText("x " + std::to_string(static_cast<int>(std::floor(offer->CountFactor))));
		_UpgradeButton->SetText(Korvath::ToUSNumber(PriceOf(deal)));
	}
}

int UIBallDetailPopup::PriceOf(const RotatingDeal& inDeal) const
{
	const std::optional<TDSpecialOffer> offer = UICard::SpecialOfferFor(inDeal.item);
	return offer ? static_cast<int>(std::floor(offer->PriceFactor * static_cast<float>(inDeal.amount))) : inDeal.amount;
}

bool UIBallDetailPopup::CanShowButtons(const std::string&) const
{
	const auto& deals = UserData::mPlayer().rotatingDeals;
	return std::any_of(deals.begin(), deals.end(), [&](const auto& entry) { return mBallItem && entry.second.item == mBallItem->_id; });
}

void UIBallDetailPopup::HandlePurchaseResult(const GSPurchasing::PurchaseResponse& inResponse)
{
	if (inResponse.error.empty())
		UICard::ThankForPurchase();
	else
		GuiManager::Instance().popupPanel->ShowPanel("purchase_failed", false);
}

// The button ---------------------------------------------------------------------------------------------------------

void UIBallDetailPopup::OnClickUpgrade()
{
	if (!mBallItem)
		return;
	if (mCardType == CardName::BALLCOLLECTION || mCardType == CardName::BALLLOADOUT)
		return Upgrade();
	for (const auto& [slot, deal] : UserData::mPlayer().rotatingDeals)
		if (deal.item == mCardId)
			return BuyDeal(slot, deal);
	OnClose();														// it is over: behind are the new ones
}

void UIBallDetailPopup::Upgrade()
{
	if (!mIsItemUpgradable)
	{
		const BallProgress progress = BallProgress::Of(mCardId);
		if (!_UnlockDescriptionWidget || progress.mRequired <= progress.mOwned)
			return;
		_UnlockDescriptionWidget->SetText(Format(Localization::Text("cards_req_to_upgrade"), progress.mRequired - progress.mOwned));
		ShowPart(_UnlockDescriptionWidget, true);
		return Trigger(_UnlockDescriptionWidget->Get<AnimationController>(), "In");
	}
	if (mUpgradeValue != GSEquipment::GetSoftCurrencyCostRequiredToUpgrate(mBallItem->upgradePath, BallProgress::Of(mCardId).mLevel, GSConfiguration::mCatalog()))
		return;														// the button still shows what the last level cost
	if (UserData::GetSoftcurrency() < mUpgradeValue)
	{
		UiMiniStore::ShowUi(StoreType::SOFTCURRENCY);
		return Hide(true);
	}
	UiLoadingCursor::Show(true);
	GSEquipment::EquipmentUpgrade(mCardId, CallbackTo<&UIBallDetailPopup::OnCardUpgraded>(*this));
}

void UIBallDetailPopup::OnCardUpgraded(const std::string& inItemId)
{
	UiLoadingCursor::Show(false);
	if (inItemId.empty())
		return;
	if (UserData* profile = UserData::pInstance())
		profile->UpdateCurrencyWithAnimation(1.0f);
	Trigger(_Animator, "Upgrade");
	StartRoutine(Refresh());
	if (mCurrentCard)
		OnUpgradeClicked()(*mCurrentCard);
	RecordUpgradeEvent();
	ShowPart(xpContainer, false);
	ShowPart(xpContainer, true);
	const int xp = GSConfiguration::mCatalog().GetItemUpgradeValueBasedOnRarityAndLevel(GetRarityWIthAssetId(inItemId), BallProgress::Of(inItemId).mLevel);
	if (xp > 0)
		WriteText(xpLabel, std::to_string(xp) + "XP");
}

/// After the animation of the upgrade.
Routine UIBallDetailPopup::Refresh()
{
	co_await Seconds{2.0f};
	ShowPart(_ProgressColor, true);
	SetBallPopupData();
}

void UIBallDetailPopup::RecordUpgradeEvent() const
{
	const TDAnalyticEventsData& names = TDAnalyticEventsData::pInstance();
	TDAnalyticsManager::SendCustomEvent(names.ItemUpgrade, {{names.CardUpgraded, mCardId}, {names.UpgradeAction, "Upgrade"}, {names.NewLevel, BallProgress::Of(mCardId).mLevel},
		{names.ItemRarity, static_cast<int>(mBallItem->rarity)}, {names.SoftCurrencySunk, mUpgradeValue}, {names.CardsSunk, mReqCardValue}});
}

void UIBallDetailPopup::BuyDeal(const std::string& inSlotId, const RotatingDeal& inDeal)
{
	mUpgradeValue = PriceOf(inDeal);
	if (UserData::GetHardcurrency() < mUpgradeValue)
	{
		Hide(true);
		return UiMiniStore::ShowUi(StoreType::HARDCURRENCY);
	}
	UiLoadingCursor::Show(true);
	GSRotatingDeal::BuyRotatingItem(inDeal.item, inSlotId, UICard::SpecialOfferFor(inDeal.item), CallbackTo<&UIBallDetailPopup::OnDealSuccessfullyPurchased>(*this));
}

void UIBallDetailPopup::OnDealSuccessfullyPurchased(bool inIsDone, const std::string& inSlotId, int inNewAmount)
{
	UiLoadingCursor::Show(false);
	LocalPlayerData& player = UserData::mPlayer();
	const auto deal = player.rotatingDeals.find(inSlotId);
	if (!inIsDone || deal == player.rotatingDeals.end())
		return GuiManager::Instance().popupPanel->ShowPanel("api_fail_response", false);
	OnDealPurchasedFromPopup()(mCardId, inNewAmount);
	if (UserData* profile = UserData::pInstance())
		profile->UpdateCurrencyWithAnimation(1.0f);
	GetballItemById(false, 0);
	if (!BallProgress::Of(mCardId).WantsCards())
		OnClose();													// it was the last one of use
	UICard::ThankForPurchase();
	const TDAnalyticEventsData& names = TDAnalyticEventsData::pInstance();
	TDAnalyticsManager::SendCustomEvent(names.ItemPurchase, {{names.PurchaseAction, "Successful"}, {names.ItemPurchase, deal->second.item}, {names.HardCurrencySunk, mUpgradeValue}});
	TDAnalyticsManager::SendConvertingEvents({{deal->second.item, 1}, {names.HardCurrencyBalance, -mUpgradeValue}}, "Store:Rotating Deals");
}
