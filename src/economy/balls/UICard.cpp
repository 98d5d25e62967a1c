#include "economy/balls/UICard.h"

#include "economy/balls/BallTemplate.h"
#include "economy/balls/UIBallDetailPopup.h"
#include "framework/core/ObjectUtilities.h"
#include "framework/log/TDDebug.h"
#include "framework/util/TextExtensions.h"
#include "platform/animation/AnimationController.h"
#include "platform/core/Service.h"
#include "platform/core/Text.h"
#include "platform/device/Store.h"
#include "platform/ui/Button.h"
#include "platform/ui/HitBox.h"
#include "platform/ui/Layout.h"
#include "platform/ui/Localization.h"
#include "platform/ui/ProgressBar.h"
#include "platform/ui/Sprite.h"
#include "platform/ui/TextureWidget.h"
#include "player/backend/GSUserData.h"
#include "player/configuration/GSConfiguration.h"
#include "player/profile/BallLevelHelper.h"
#include "player/profile/BallProgress.h"
#include "player/profile/LocalPlayerData.h"
#include "player/profile/PreviousPlayerData.h"
#include "player/profile/UserData.h"
#include "player/reports/TDAnalyticsManager.h"
#include "services/adverts/VideoAdRewardPopup.h"
#include "ui/panels/MenuStrip.h"
#include "ui/panels/ScreenParts.h"
#include "ui/panels/TDWidget.h"

REGISTER(UICard)

using enum UICard::CardName;
using VGoodTags = VirtualGood::VGoodTags;

namespace
{
	struct Cards
	{
		Event<> OnDealPurchased;
		Ref<UICard> mPreviousCard;
		bool _IsLoadoutMode = false;
		std::vector<RotatingDeal> mDeals;
	};
}

Event<>&		UICard::OnDealPurchased()							{ return State<Cards>().OnDealPurchased; }
Ref<UICard>&	UICard::mPreviousCard()								{ return State<Cards>().mPreviousCard; }
bool&			UICard::_IsLoadoutMode()							{ return State<Cards>()._IsLoadoutMode; }
std::vector<RotatingDeal>& UICard::mDeals()							{ return State<Cards>().mDeals; }

void UICard::Created()
{
	BaseBehaviour::Created();
	const auto listen = [this](const Ref<Button>& inButton, void (UICard::*inHandler)()) {
		if (inButton)
			inButton->mClicks.Add(*this, inHandler);
	};
	listen(_InfoButton, &UICard::OnInfoClick);
	listen(_UseButton, &UICard::OnUseClicked);
	listen(_ButtonPurchase, &UICard::OnPurchaseClick);
	listen(_CardClick, &UICard::OnCardClicked);
	ShowInfo(false);
	if (!mPreviousCard())
		mPreviousCard() = *this;
}

void UICard::Destroyed()
{
	if (mIsNoAds)
		GSUserData::OnPlayerDataChanged().Remove(*this, &UICard::OnPlayerDataChanged);
	UserData::mPlayer().OnAdsPurchased.Remove(*this, &UICard::OnAdsPurchased);
}

const GameItem* UICard::Item() const								{ return GSConfiguration::FindItem(mCardId); }

const VirtualGood* UICard::Good() const
{
	const auto& goods = GSConfiguration::pVirtualGoods();
	const auto good = goods.find(mCardId);
	return good == goods.end() ? nullptr : &good->second;
}

bool UICard::Has(const VirtualGood& inGood, VirtualGood::VGoodTags inTag)
{
	return std::ranges::find(inGood.tags, inTag) != inGood.tags.end();
}

bool UICard::IsBagOfUse(const VirtualGood& inGood)
{
	const auto& items = inGood.rewards.items;
	return Has(inGood, VGoodTags::catBags) && (!items || std::ranges::any_of(*items, [](const Rewards::Item& i) { return BallProgress::Of(i.id).WantsCards(); }));
}

std::string UICard::BagWith(const std::string& inItem)
{
	for (const auto& [id, good] : GSConfiguration::pVirtualGoods())
		if (Has(good, VGoodTags::catBags) && good.rewards.items && std::ranges::find(*good.rewards.items, inItem, &Rewards::Item::id) != good.rewards.items->end())
			return Localization::Text(good.name);
	return "";
}

std::optional<TDSpecialOffer> UICard::SpecialOfferFor(const std::string& inId)
{
	const auto& goods = GSConfiguration::pVirtualGoods();
	const auto good = goods.find(inId);
	const auto offers = TDAnalyticsManager::GetSpecialOffersFromAnalyticsEngine(inId, good == goods.end() ? "" : good->second.androidProductId);
	const auto offer = offers.find("TDGameOfWhales");
	return offer == offers.end() ? std::optional<TDSpecialOffer>() : offer->second;
}

void UICard::Animate(const std::string& inTrigger)
{
	if (_Animator)
		_Animator->Trigger(inTrigger);
}

// Kind ---------------------------------------------------------------------------------------------------------------

void UICard::Init(CardName inName)
{
	const auto record = std::ranges::find(_CardData, inName, &CardData::_Name);
	if (record == _CardData.end())
		return;
	mCurrentCardData = *record;
	const CardData& look = mCurrentCardData;
	ShowPart(_ContainerDailyLogin, look._DailyLogin);
	ShowPart(_LabelNoOfCards, look._NoOfCard);
	ShowPart(_SpriteLevelBadge, look._CardLevelBadge);
	ShowPart(_SliderCardLevelProgress, look._CardProgress);
	ShowPart(_SpriteCoin, look._ShowCoinIcon);
	ShowPart(_PurchaseButton, look._ShowPurchaseButton);
	if (!_IsLoadoutMode())
		pTransform().pLocalScale(Vec3::One() * look._ScaleValue);
	ShowPart(_WidgetShine, look._ShowShine);
	ShowPart(_UseButton, !look._ShowOnlyInfo);
	if (look._ShowOnlyInfo)
		ShowInfo(false);
	if (look._ShowOnlyInfo || _IsLoadoutMode())
		ResizeBackground(look._ShowOnlyInfo ? -look._Offset : look._Offset);
}

/// Without the button "use" there is less below the picture. From the sizes of the template, so that a card may change its kind.
void UICard::ResizeBackground(float inUnits)
{
	if (!_WidgetBackground)
		return;
	const auto& parts = _WidgetBackground->pObject().pChildren();
	if (mBackgroundHeights.empty())
		for (SceneObject* part : parts)
		{
			const Ref<Widget> widget = part->Get<Widget>();
			mBackgroundHeights.push_back(widget ? widget->pHeight() : 0);
		}
	for (size_t i = 0; i < std::min(parts.size(), mBackgroundHeights.size()); ++i)
		if (const Ref<Widget> widget = parts[i]->Get<Widget>())
			widget->pHeight(mBackgroundHeights[i] + static_cast<int>(inUnits));
}

// Content ------------------------------------------------------------------------------------------------------------

void UICard::SetItemsInCard(const std::string& inAssetName, std::optional<int> inNoOfItem, std::optional<int> inCardLevel, std::optional<float> inProgressValue,
	const std::string& inId, bool inIsTemplateClickable, const std::string& inProgressText, const std::string& inUnlockTierNumber)
{
	mCardId = inId;
	WriteText(_UnlockTierNumber, inUnlockTierNumber);
	const auto& items = GSConfiguration::mCatalog().gameItems;
	const auto item = items.find(inAssetName);
	ShowPicture(item == items.end() ? inAssetName : item->second.previewImgId, _TextureAssetImage);
	const Rarity rarity = GetRarityWIthAssetId(inAssetName);

	if (!inIsTemplateClickable && Is({BALLCOLLECTION}))
	{
		SetBallPrimaryType(inId);
		SetCardNameData(inId);
		mCurrentCardData._Name = LOCKEDBALLS;
		ShowPart(_SpriteLevelBadge, false);
		ShowPart(_SliderCardLevelProgress, false);
	}
	ShowPart(_DisabledSprite, !inIsTemplateClickable);
	SetProgress(inProgressValue, inProgressText);
	mTotalItemPurchased = inNoOfItem.value_or(0);
	if (inNoOfItem && _LabelNoOfCards && _LabelNoOfCards->pObject().pActive())
		ShowCount(*inNoOfItem);
	if (inCardLevel)
	{
		if (_LabelCardLevel && !inId.empty())
			_LabelCardLevel->pText(std::to_string(UserData::mPlayer().inventory.contains(inId) ? *inCardLevel : BallLevelHelper::GetAdjustedBallLevelFromGameItemId(inId, *inCardLevel, false)));
		WriteText(_labelDailyLoginSet, std::to_string(*inCardLevel));
	}
	SetPurchaseButton();
	SetCardColor(rarity);
	if (const auto colours = std::ranges::find(_CardGachaColorData, inId, &CardGachaColorData::_Id); colours != _CardGachaColorData.end() && _SpriteBaseTop)
	{
		_SpriteBaseTop->pGradientTop(colours->_BaseGradientTop);
		_SpriteBaseTop->pGradientBottom(colours->_BaseGradientBottom);
	}
	const bool isBall = Is({BALLCOLLECTION, BALLLOADOUT, STOREDEALS});
	if (isBall)
		SetCardNameData(inId);
	if (mCurrentCardData._DisableCollider && _CardClick)
		if (const Ref<HitBox> box = _CardClick->Get<HitBox>())
			box->pEnabled(false);
	if (isBall)
	{
		SetBallPrimaryType(inId);
		SetBallAbility(inId);
	}
	if (Is({BALLCOLLECTION, BALLLOADOUT}))
	{
		const std::vector<std::string> marked = PreviousPlayerData::GetNewItems();
		SetNewItemSprite(std::ranges::find(marked, inId) != marked.end());
	}
	if (const VirtualGood* good = Good())
	{
		ShowPart(takeSurveyLable, Has(*good, VGoodTags::catSurvey));
		if (Has(*good, VGoodTags::noAds))
			BecomeNoAdsCard();
	}
}

Rarity UICard::GetRarityWIthAssetId(const std::string& inAssetName) const
{
	const auto& items = GSConfiguration::mCatalog().gameItems;
	if (const auto item = items.find(inAssetName); item != items.end())
		return item->second.rarity;
	if (!Is({STOREGACHA, CURRENCY}))
		return Rarity::Common;
	const VirtualGood* good = Good();
	if (!good || Has(*good, VGoodTags::catSurvey))
		return Rarity::Legendary;
	if (Has(*good, VGoodTags::catCash) || Has(*good, VGoodTags::catGold))
		return Rarity::Common;
	return Has(*good, VGoodTags::gacha) || Has(*good, VGoodTags::catEnergy) ? Rarity::Rare : Rarity::Legendary;
}

void UICard::SetProgress(std::optional<float> inValue, const std::string& inText)
{
	const bool shows = mCurrentCardData._CardProgress && !inText.empty();
	ShowPart(_LabelProgressValue, shows);
	if (!shows)
		return;
	ShowUpgradeGlow(inValue.value_or(0.0f) >= 1.0f);
	if (_SliderCardLevelProgress)
		_SliderCardLevelProgress->pValue(inValue.value_or(0.0f));
	WriteText(_LabelProgressValue, inText);
}

void UICard::ShowUpgradeGlow(bool inCanUpgrade)
{
	Animate(inCanUpgrade ? "UpgradeGlow" : "GlowOff");
	if (_ProgressColor)
		_ProgressColor->pColor(inCanUpgrade ? _UpgradedProgressBarColor : _DefaultProgressBarColor);
}

void UICard::ShowCount(int inCount)
{
	if (Is({OFFER, STOREDEALS}) && !mCardId.empty())
	{
		const std::optional<TDSpecialOffer> offer = SpecialOfferFor(mCardId);
		UpdateItemQuantity(offer && offer->CountFactor > 1.0f ? static_cast<int>(std::floor(offer->CountFactor * static_cast<float>(inCount))) : inCount);
	}
	else
		_LabelNoOfCards->pText(std::to_string(inCount));
	if (_NoOfCoinTable)
		_NoOfCoinTable->LayOutLater();
}

void UICard::SetPurchaseButton()
{
	if (const VirtualGood* good = Good())
	{
		const bool givesGems = Has(*good, VGoodTags::catGold);
		mIsHardCurrency = givesGems;
		mIsFree = good->currencyCosts.empty() || Has(*good, VGoodTags::catSurvey) || good->IsIAPItem() || Has(*good, VGoodTags::catVideo) || (givesGems && Has(*good, VGoodTags::catCash));
		if (mIsFree)
		{
			const bool isVideo = Has(*good, VGoodTags::catVideo);
			const StoreProduct* product = Store::Get().Find(good->GetProductId());
			WriteText(_ActualPrice, product ? product->mPriceText : good->IsIAPItem() ? "" : Localization::Text("free"));
			if (_PurchaseButton)
				_PurchaseButton->SetSprite("icon_film", isVideo);
			ShowPart(_PurchaseButton ? _PurchaseButton->_Sprite : Ref<Sprite>(), isVideo);
			if (isVideo && _PurchaseButton)
				Paint(_PurchaseButton->pObject(), VideoAdRewardPopup::Pays(givesGems ? VideoRewardTypes::Cash : VideoRewardTypes::Coins) ? ButtonLook::GoesOn : ButtonLook::Unavailable);
		}
		else
			ShowPrice(good->currencyCosts.begin()->second, good->currencyCosts.begin()->first);
		if (Has(*good, VGoodTags::catBags))
		{
			OfferBag(IsBagOfUse(*good));
			ShowContents(good->rewards);
		}
		if (_PurchaseCoinTable)
			_PurchaseCoinTable->LayOutLater();
	}
	else if (mIsDeal)
	{
		if (const auto deal = std::ranges::find(mDeals(), mCardId, &RotatingDeal::item); deal != mDeals().end())
			ShowPrice(deal->amount, Currencies::hardCurrency);
	}
}

void UICard::OfferBag(bool inIsOfUse)
{
	ShowPart(_PurchaseButton, inIsOfUse);
	ShowPart(_SliderCardLevelProgress, !inIsOfUse);
	ShowPart(_LabelProgressValue, !inIsOfUse);
	WriteText(_LabelProgressValue, Localization::Text("bag_complete"));
}

/// Whoever buys a bag knows what he gets.
void UICard::ShowContents(const Rewards& inBag)
{
	if (!_BagContents || !_BagItem || !inBag.items || !_BagContents->pObject().pChildren().empty())
		return;
	for (const Rewards::Item& reward : *inBag.items)
		if (const GameItem* item = GSConfiguration::FindItem(reward.id))
		{
			const Ref<TextureWidget> ball = Utilities::Instantiate<TextureWidget>(Ref(_BagItem->pObject()), reward.id, _BagContents->pObject());
			ShowPicture(item->previewImgId, ball);
			WriteText(ball->Below<Label>(), std::to_string(reward.qty));
			ShowPart(ball, true);
		}
	_BagContents->LayOutLater();
}

void UICard::ShowPrice(int inPrice, Currencies inCurrency)
{
	actualCardPrice = static_cast<float>(inPrice);
	WriteText(_ActualPrice, Korvath::ToUSNumber(inPrice));
	if (_PurchaseButton)
		_PurchaseButton->SetSprite(inCurrency == Currencies::softCurrency ? "Cash_Single" : "Gold_coinStack");
}

void UICard::SetCardNameData(const std::string& inCardId)
{
	const auto& items = GSConfiguration::mCatalog().gameItems;
	const auto item = items.find(inCardId);
	if (!_BallName || item == items.end())
		return;
	ShowPart(_BallName, true);
	_BallName->SetText(Localization::Text(item->second.displayName));
	_BallName->SetVisibility(true);
	if (const CardColorData* colours = ColorsOf(item->second.rarity); colours && _BallName->_Sprite)
		_BallName->_Sprite->pColor(colours->_BadgeColor);
}

const UICard::CardColorData* UICard::ColorsOf(Rarity inRarity) const
{
	const auto colours = std::ranges::find(_CardColorData, inRarity, &CardColorData::_Rarity);
	return colours == _CardColorData.end() ? nullptr : &*colours;
}

void UICard::SetCardColor(Rarity inRarity)
{
	const CardColorData* colours = ColorsOf(inRarity);
	if (!colours)
		return;
	if (_SpriteBaseTop)
	{
		_SpriteBaseTop->pGradientTop(colours->_BaseGradientTop);
		_SpriteBaseTop->pGradientBottom(colours->_BaseGradientBottom);
	}
	if (_SpriteLevelBadge)
		_SpriteLevelBadge->pColor(colours->_BadgeColor);
	if (_SpriteInfoBase)
		_SpriteInfoBase->pColor(colours->_BaseGradientBottom);
}

void UICard::SetBallPrimaryType(const std::string& inId)
{
	if (!_CardTypeTexture)
		return TDDebug::LogError("CardTypeTexture error", TDDebug::Mask::None, TDDebug::Priority::High);
	ShowPart(_CardTypeTexture, true);
	const auto& items = GSConfiguration::mCatalog().gameItems;
	if (const auto item = items.find(inId); item != items.end())
		ShowPicture("balltextures/" + EnumName(item->second.primaryStat) + "_BG", _CardTypeTexture);
}

void UICard::SetBallAbility(const std::string& inItem)				{ ShowAbility(_BallAbility, inItem); }
void UICard::SetLoadoutBallAbility(const std::string& inItem)		{ ShowAbility(_SwapBallAbility, inItem); }

/// The power's icon, once the ball's level has unlocked it.
void UICard::ShowAbility(const Ref<TDWidget>& inIcon, const std::string& inItem)
{
	const auto& items = GSConfiguration::mCatalog().gameItems;
	const auto& inventory = UserData::mPlayer().inventory;
	const auto item = items.find(inItem);
	const auto owned = inventory.find(inItem);
	if (!inIcon || item == items.end())
		return;
	const std::string& icon = BallTemplate::PowerUpIcon(item->second.abilityType);
	const bool hasPower = !icon.empty() && owned != inventory.end() && owned->second.level() >= item->second.unlockAbilityLevel;
	ShowPart(inIcon, hasPower);
	if (hasPower)
		inIcon->SetSprite(icon);
}

void UICard::SetSpriteCoin(const std::string& inCoinName, bool)
{
	if (_SpriteCoin)
		_SpriteCoin->pName(inCoinName);
	ShowPart(_SpriteCoin, true);
	if (_NoOfCoinTable)
		_NoOfCoinTable->LayOutLater();
}

void UICard::SetNewItemSprite(bool inIsNew)							{ ShowPart(_NewItemSprite, inIsNew); }

void UICard::ShowTick(bool inShow)
{
	ShowPart(_ContainerTick, inShow);
	Animate("Tick");
}

void UICard::ShowWorn(bool inIsWorn)
{
	ShowTick(inIsWorn);
	ShowPart(_UseButton, !inIsWorn);
}

void UICard::ShowDailyLoginGlow(bool inShow, bool inIsPopulatedCard)
{
	if (!inIsPopulatedCard)
	{
		ShowPart(_SpriteCurrentDayGlow, true);
		if (_SpriteUpgradeGlow)
			_SpriteUpgradeGlow->pEnabled(true);
	}
	if (_Animator)
		_Animator->Set("IsDayReward", inShow);
}

void UICard::ShowCardClickGlow(bool inShow)
{
	ShowPart(_SpriteUpgradeGlow, inShow);
	Animate("UpgradeGlow");
}

void UICard::PlayInAnimation(bool inIsInToTick)
{
	ShowPart(_ContainerTick, inIsInToTick);
	if (_Animator)
		_Animator->Set("InToTick", inIsInToTick);
	Animate("CardIn");
}

void UICard::HideControlsNotUsedForChallengeReward()
{
	ShowPart(_SliderCardLevelProgress, false);
	ShowPart(_PurchaseButton, false);
	ShowPart(_SpriteCoin, false);
	if (_PurchaseButton && _NoOfCoinTable)							// the number has the price's room
		_NoOfCoinTable->pTransform().pLocalPosition(_PurchaseButton->pTransform().pLocalPosition());
}

void UICard::UpdateItemQuantity(int inQuantity)						{ WriteText(_LabelNoOfCards, "x" + std::to_string(inQuantity)); }
void UICard::UpdateItemLevel(int inLevelNumber)						{ WriteText(_LabelCardLevel, std::to_string(BallLevelHelper::GetAdjustedBallLevelFromGameItemId(mCardId, inLevelNumber, false))); }

void UICard::OnLocalize()
{
	if (const GameItem* item = Item())
	{
		if (_BallName)
			_BallName->SetText(Localization::Text(item->displayName), _BallName->GetVisibility());
		WriteText(_UnlockTierNumber, BagWith(item->_id));
	}
	if (mIsNoAds)
		WriteText(_LabelNoOfCards, Localization::Text("noads_pack"));
	if (mIsFree)
		SetPurchaseButton();
}

// Offers -------------------------------------------------------------------------------------------------------------

void UICard::SetDiscountedOffer(const std::optional<TDSpecialOffer>& inOffer)			{ ApplyOffer(inOffer, _DiscountBadge, "+", false); }
void UICard::SetBallDiscountedOffer(const std::optional<TDSpecialOffer>& inOffer)		{ ApplyOffer(inOffer, _BallDiscountBadge, "x", true); }
void UICard::SetBagDiscountedOffer(const std::optional<TDSpecialOffer>& inOffer)		{ ApplyOffer(inOffer, _BagDiscountBadge, "x", false); }

/// A lower price, more for the price, or both. The badge says how many come on top.
void UICard::ApplyOffer(const std::optional<TDSpecialOffer>& inOffer, const Ref<TDWidget>& inBadge, const char* inSign, bool inCoversCount)
{
	if (!inBadge)
		return;
	_TDSpecialOffer = inOffer;
	const int extra = inOffer ? static_cast<int>(std::floor(inOffer->CountFactor * static_cast<float>(mTotalItemPurchased))) - mTotalItemPurchased : 0;
	const int price = inOffer && inOffer->PriceFactor < 1.0f ? static_cast<int>(std::floor(actualCardPrice * inOffer->PriceFactor)) : 0;
	const bool isCheaper = price >= 2;
	if (extra > 1)
		inBadge->SetText(inSign + std::to_string(extra));
	ShowPart(inBadge, extra > 1);
	if (inCoversCount && inOffer)
		ShowPart(_LabelNoOfCards, extra <= 1);
	ShowPart(_PurchaseCoinTable, !isCheaper);
	ShowPart(_PurchaseOfferObject, isCheaper);
	if (isCheaper)
	{
		WriteText(_DiscountedPrice, Korvath::ToUSNumber(price));
		WriteText(_PriceBeforeDiscount, Korvath::ToUSNumber(static_cast<int>(actualCardPrice)));
	}
}

void UICard::EnableCashPackDiscount(const std::string& inFlagText)
{
	if (!_BagDiscountBadge)
		return;
	ShowPart(_BagDiscountBadge, true);
	_BagDiscountBadge->SetText(inFlagText);
}

// Clicks -------------------------------------------------------------------------------------------------------------

void UICard::ShowInfo(bool inShow)
{
	_isInfoShown = inShow;
	ShowPart(_ContainerInfoUse, inShow);
	if (const Ref<Layout> buttons = inShow && _ContainerInfoUse ? _ContainerInfoUse->Get<Layout>() : Ref<Layout>())
		buttons->LayOutLater();
}

static void ShowDetails(UICard& inCard, UICard::CardName inKind)
{
	UIBallDetailPopup::_CardType() = inKind;
	UIBallDetailPopup::ShowUi(inCard);
}

void UICard::OnInfoClick()
{
	Animate("Click_Info");
	if (Is({BALLLOADOUT, BALLCOLLECTION}) && !mCardId.empty())
		ShowDetails(*this, mCurrentCardData._Name);
}

void UICard::OnUseClicked()
{
	Animate("Click_Use");
	if (!Is({BALLCOLLECTION, BALLLOADOUT}))
		return;
	ShowInfo(false);												// the buttons would cover what he compares
	if (Is({BALLCOLLECTION}))
	{
		Animate("BallS_Use");
		_IsLoadoutMode() = true;
	}
	OnUseClick(*this);
}

void UICard::OnCardClicked()
{
	if (Is({BALLLOADOUT}) && _IsLoadoutMode())
	{
		OnLoadoutItemSelected(*this);
		return SetLoadoutStats();
	}
	if (Is({BALLCOLLECTION}) && _IsLoadoutMode())
		return;														// it waits for its place
	const Ref<MenuStrip> menu = MenuStrip::Instance();
	if (menu && menu->pEndScreenType() == MainScreenType::STORE)
	{
		if (!Is({STOREDEALS}))
			return;
		UIBallDetailPopup::OnDealPurchasedFromPopup().AddOnce(*this, &UICard::HandleOnDealPrice);
		return ShowDetails(*this, STOREDEALS);
	}
	if (Is({LOCKEDBALLS}))
		return ShowDetails(*this, LOCKEDBALLS);
	if (const Ref<UICard> previous = mPreviousCard(); previous && previous->_isInfoShown)
		previous->ShowInfo(false);
	OnCardClick(*this);
	ShowInfo(true);
	Animate("Info_In");
	mPreviousCard() = *this;
	SetNewItemSprite(false);
	PreviousPlayerData::RemoveItemFromFromPref(mCardId);
}

void UICard::HandleOnDealPrice(const std::string& inCardId, int inNewAmount)
{
	if (inCardId == mCardId)
		ShowPrice(inNewAmount, Currencies::hardCurrency);
}

void UICard::UnRegisterOnDealPurchase()								{ UIBallDetailPopup::OnDealPurchasedFromPopup().Remove(*this, &UICard::HandleOnDealPrice); }
