#include "economy/stores/UIStore.h"

#include "economy/balls/UIBallDetailPopup.h"
#include "economy/stores/UIRewardItemPanel.h"
#include "economy/stores/UiMiniStore.h"
#include "framework/log/TDDebug.h"
#include "framework/util/MobileUtilities.h"
#include "framework/util/TimeUtilities.h"
#include "platform/device/Store.h"
#include "platform/ui/Button.h"
#include "platform/ui/Layout.h"
#include "platform/ui/Localization.h"
#include "platform/ui/ScrollView.h"
#include "platform/ui/UiPanel.h"
#include "player/backend/GSRotatingDeal.h"
#include "player/configuration/GSConfiguration.h"
#include "player/configuration/ServerTime.h"
#include "player/profile/BallProgress.h"
#include "player/profile/LocalPlayerData.h"
#include "player/profile/UserData.h"
#include "presentation/sound/AudioGameplayController.h"
#include "services/adverts/AdLogic.h"
#include "ui/motion/ParticleFlow.h"
#include "ui/panels/MenuStrip.h"
#include "ui/panels/OpenScreen.h"
#include "ui/panels/ScreenParts.h"

REGISTER(UIStore)

using VGoodTags = VirtualGood::VGoodTags;

void UIStore::Open(StoreType inStoreType)
{
	if (const Ref<UIStore> store = Instance())
		return store->LoadStoreWithType(inStoreType);
	OpenScreen<UIStore>("store/Panel - Store", GuiManager::Instance()._Root, [inStoreType](UIStore& inStore) { inStore.LoadStoreWithType(inStoreType); });
}

void UIStore::Started()
{
	pauseRotatingDealsTimer = false;
	UserData::OnFacebookLinkedWithBackend().AddOnce(*this, &UIStore::OnFacebookLinkedWithGamesparks);
	UserData::mPlayer().OnAdsPurchased.AddOnce(*this, &UIStore::OnAdsPurchase);
	Store::Get().OnOpened.AddOnce(*this, &UIStore::PopulateHardCurrency);		// the platform may answer late
	UIBallDetailPopup::OnDealPurchasedFromPopup().Add(*this, [this](const std::string&, int) { ShowBalls(); });
}

void UIStore::LoadStoreWithType(StoreType inStoreType)
{
	mCurrentStoreType = inStoreType;
	if (!isShown)
		Show(true);
	if (const Ref<MenuStrip> menu = MenuStrip::Instance())
		menu->OnScreenChanged.AddOnce(*this, &UIStore::HandleOnScreenChanged);
	Initialize();
}

void UIStore::HandleOnScreenChanged(MainScreenType inType)
{
	if (inType != MainScreenType::STORE && isShown)
		Hide(true);
}

void UIStore::OnClose()
{
	Hide(true);
	if (const Ref<MenuStrip> menu = MenuStrip::Instance())
		menu->ShowScreenType(menu->pBeforeStore());
}

void UIStore::Initialize()
{
	SetTime();
	ShowBalls();
	PopulateOffer();
	PopulateHardCurrency();
	PopulateSoftCurrency();
	PopulateEnergy();
	if (std::exchange(mIsOfferDisabledAfterPurchased, false))
		mCurrentStoreType = StoreType::HARDCURRENCY;
	_ParentTable->OnLaidOut.AddOnce(*this, &UIStore::OnTableReposition);
	_ParentTable->LayOutLater();
}

void UIStore::OnTableReposition()
{
	_ParentTable->OnLaidOut.Remove(*this, &UIStore::OnTableReposition);
	if (mCurrentStoreType == StoreType::NONE)
		_ScrollView->ResetPosition();								// to the deals, which the mark on its button counts
	else
		OnTabChange(mCurrentStoreType);
	Transform& table = _ParentTable->pTransform();
	table.pLocalPosition({0.0f, table.pLocalPosition().y, 0.0f});
}

// Cards --------------------------------------------------------------------------------------------------------------

Ref<UICard> UIStore::InstantiateCard(const std::string& inAssetId, std::optional<int> inNoOfItem, std::optional<int> inCardLevel, std::optional<int> inProgressValue, Grid& inGrid,
	UICard::CardName inCardName, const std::string& inId, bool inIsRotatingItem, bool)
{
	Ref<UICard>& card = mIdCardDictionary[inId];
	if (!card)
	{
		card = Utilities::Instantiate<UICard>(Ref(_Card->pObject()), "Card_" + inId, inGrid.pObject());
		card->pObject().pActive(true);
		card->Init(inCardName);
		card->pIsDeal(inIsRotatingItem);
		if (card->_ButtonPurchase)
			card->_ButtonPurchase->mClicks.Add(*this, [this, made = card] { Buy(*made); });
		if (card->_CardClick)
			card->_CardClick->pEnabled(inIsRotatingItem);			// only deals have details to show
		if (inIsRotatingItem)
			mDealCards.push_back(card);
		mBoolRepositionRequired = true;
	}
	card->SetItemsInCard(inAssetId, inNoOfItem, inCardLevel, inProgressValue ? std::optional(static_cast<float>(*inProgressValue)) : std::nullopt, inId, true, "", "");
	if (const std::optional<TDSpecialOffer> offer = UICard::SpecialOfferFor(inId))
		SetOfferDiscount(*offer, card);
	const auto& goods = GSConfiguration::pVirtualGoods();
	if (const auto good = goods.find(inId); good != goods.end() && good->second.isDiscounted())
		if (const auto& currencies = good->second.rewards.currencies; currencies && currencies->contains(Currencies::softCurrency))
			card->EnableCashPackDiscount(good->second.flagText);
	return card;
}

void UIStore::SetOfferDiscount(const TDSpecialOffer& inOffer, Ref<UICard> inCard)
{
	if (!inCard)
		return;
	switch (inCard->pCurrentCardData()._Name)
	{
	case UICard::CardName::STOREDEALS:	return inCard->SetBallDiscountedOffer(inOffer);
	case UICard::CardName::STOREGACHA:	return inCard->SetBagDiscountedOffer(inOffer);
	default:							return inCard->SetDiscountedOffer(inOffer);
	}
}

int UIStore::GetCardCount(const VirtualGood& inGood, int& outVipPoint)
{
	int count = -1;
	const Rewards& rewards = inGood.rewards;
	if (rewards.currencies)
		for (const auto& [currency, amount] : *rewards.currencies)
			(currency == Currencies::vipPoints ? outVipPoint : count) = amount;
	return rewards.energy.value_or(rewards.unboundedEnergy.value_or(count));
}

/// What costs money is there only where a store sells it.
static bool IsSold(const VirtualGood& inGood)						{ return !inGood.IsIAPItem() || Store::Get().Find(inGood.GetProductId()); }

/// A product for money, gems or a video. One that counts nothing shows no number.
void UIStore::AddProduct(const VirtualGood& inGood, const std::string& inIcon, std::optional<int> inCount, Grid& inGrid, const char* inCoin)
{
	if (!IsSold(inGood))
		return;
	const Ref<UICard> card = InstantiateCard(inIcon, inCount, {}, {}, inGrid, UICard::CardName::CURRENCY, inGood._id, false);
	if (inCoin)
		card->SetSpriteCoin(inCoin, inCoin == std::string_view("Gold_coinStack"));
}

static int CountOf(const VirtualGood& inGood)						{ int vipPoints = 0; return UIStore::GetCardCount(inGood, vipPoints); }

static std::string StoreIcon(const std::string& inId)
{
	if (inId == "cheatHardCurrency" || inId == "cheatVipPoints")
		return "storeicons/StoreBag";
	return "storeicons/" + (inId == "cheatSoftCurrency" ? "Pile-of-Cash" : inId);
}

void UIStore::PopulateHardCurrency()
{
	const bool showAds = UserData::mPlayer()._ShowAds;
	ShowPart(_LabelAds, showAds);
	ShowPart(_Vip, !Store::Get().pProducts().empty());				// its points come with purchases
	for (const auto& [id, good] : GSConfiguration::pVirtualGoods())
	{
		const auto has = [&good](VGoodTags inTag) { return UICard::Has(good, inTag); };
		if (has(VGoodTags::catSpl))
			continue;
		if (has(VGoodTags::catGold) && has(VGoodTags::catVideo))
			AddProduct(good, good.imgAssetId, CountOf(good), *_GoldTable, "Gold_coinStack");
		else if (has(VGoodTags::catGold) && !has(VGoodTags::catSurvey) && !has(VGoodTags::noAds))
			AddProduct(good, StoreIcon(good.imgAssetId), CountOf(good), *_GoldTable, "Gold_coinStack");
		else if (has(VGoodTags::noAds) && showAds)
			AddProduct(good, "storeicons/" + good.imgAssetId, CountOf(good), *_GoldTable, nullptr);
		else if (has(VGoodTags::catSurvey))
			AddProduct(good, good.imgAssetId, {}, *_GoldTable, "Gold_coinStack");
	}
	Reposition();
}

void UIStore::PopulateSoftCurrency()
{
	for (const auto& [id, good] : GSConfiguration::pVirtualGoods())
		if (UICard::Has(good, VGoodTags::catCash) && !UICard::Has(good, VGoodTags::catSpl))
			AddProduct(good, UICard::Has(good, VGoodTags::catVideo) ? good.imgAssetId : StoreIcon(good.imgAssetId), CountOf(good), *_CashTable, "Cash_Single");
	Reposition();
}

void UIStore::PopulateEnergy()
{
	for (const auto& [id, good] : GSConfiguration::pVirtualGoods())
		if (UICard::Has(good, VGoodTags::catEnergy) && !UICard::Has(good, VGoodTags::catSpl))
			AddProduct(good, "storeicons/" + good.imgAssetId, CountOf(good), *_EnergyTable, "Energy");
	Reposition();
}

int UIStore::GachaVirtualGoodComparer::Compare(const VirtualGood& a, const VirtualGood& b)
{
	const auto price = [](const VirtualGood& inGood) { return inGood.currencyCosts.empty() ? 0 : inGood.currencyCosts.begin()->second; };
	if (a.IsIAPItem() || b.IsIAPItem())
		return !a.IsIAPItem() ? -1 : 1;
	return price(a) < price(b) ? -1 : 1;
}

void UIStore::PopulateGacha()
{
	std::vector<const VirtualGood*> bags;
	for (const auto& [id, good] : GSConfiguration::pVirtualGoods())
		if (UICard::Has(good, VGoodTags::catBags) && !UICard::Has(good, VGoodTags::catSpl) && IsSold(good))
			bags.push_back(&good);
	std::ranges::sort(bags, [](const VirtualGood* a, const VirtualGood* b) { return GachaVirtualGoodComparer::Compare(*a, *b) < 0; });
	const auto& records = GSConfiguration::mCatalog().gacha;
	for (const VirtualGood* bag : bags)
	{
		const Ref<UICard> card = InstantiateCard(bag->imgAssetId, 1, {}, {}, *_GachaTable, UICard::CardName::STOREGACHA, bag->_id, false);
		ShowPart(card->_LabelNoOfCards, false);
		ShowPart(card->_LblBallName, true);
		const auto record = records.find(bag->_id);
		if (card->_LblBallName)
			card->_LblBallName->GetOrAdd<LocalizedLabel>().pKey(record == records.end() ? bag->name : record->second.name);
	}
	_GachaTable->LayOutLater();
	_ParentTable->LayOutLater();
}

void UIStore::Reposition()
{
	if (!std::exchange(mBoolRepositionRequired, false))
		return;
	for (const Ref<Layout>& part : std::initializer_list<Ref<Layout>>{_DealsGrid, _DealsTable, _GoldTable, _CashTable, _EnergyTable, _ParentTable})
		if (part)
			part->LayOutLater();
}

void UIStore::RepositionGold()
{
	_GoldTable->LayOutLater();
	_ParentTable->LayOutLater();
}

void UIStore::OnAdsPurchase(bool inShowAds)							{ ShowPart(_LabelAds, inShowAds); }

/// After each purchase: a ball may have all its cards by then.
void UIStore::ShowBalls()
{
	TakeDeals();
	PopulateGacha();
}

// Deals --------------------------------------------------------------------------------------------------------------

/// Those on show may be over: then others come.
void UIStore::SetTime()
{
	pauseRotatingDealsTimer = GSRotatingDeal::SecondsLeft() == 0.0;
	if (!pauseRotatingDealsTimer)
		return;
	mRotatingDeals.clear();
	GSRotatingDeal::GetDeals(CallbackTo<&UIStore::OnDealsRecieved>(*this));
}

/// As the profile has them, unless others are on their way.
void UIStore::TakeDeals()
{
	if (pauseRotatingDealsTimer)
		return;
	GSRotatingDeal::PriceAnew();
	mRotatingDeals.clear();
	for (const auto& [slot, deal] : UserData::mPlayer().rotatingDeals)
		mRotatingDeals.push_back(deal);
	ShowDeals();
}

void UIStore::OnDealsRecieved(int64_t, const std::vector<RotatingDeal>& inDeals)
{
	mRotatingDeals = inDeals;
	pauseRotatingDealsTimer = false;
	ShowDeals();
	PopulateHardCurrency();											// with the new day their videos pay again
	PopulateSoftCurrency();
}

/// The ball may have all its cards by now.
static bool IsOfUse(const RotatingDeal& inDeal)						{ return BallProgress::Of(inDeal.item).WantsCards(); }

void UIStore::ShowDeals()
{
	UICard::mDeals() = mRotatingDeals;
	ShowPart(_NoDeals, std::ranges::none_of(mRotatingDeals, IsOfUse));
	mBoolRepositionRequired = true;
	if (mIsDealPopulated)
		SetCardDetails();
	else
		PopuplateDeals();
}

void UIStore::PopuplateDeals()
{
	for (const RotatingDeal& deal : mRotatingDeals)
		if (!deal.item.empty())
			ShowPart(InstantiateCard(deal.item, 1, {}, {}, *_DealsGrid, UICard::CardName::STOREDEALS, deal.item, true), IsOfUse(deal));
	mIsDealPopulated = true;
	_ParentTable->OnLaidOut.AddOnce(*this, &UIStore::OnTableReposition);		// they have moved what was to be seen
	Reposition();
}

/// The cards stay, and show the new deals. There may be fewer than before.
void UIStore::SetCardDetails()
{
	for (size_t i = 0; i < mDealCards.size(); ++i)
	{
		const bool isShown = i < mRotatingDeals.size() && IsOfUse(mRotatingDeals[i]);
		ShowPart(mDealCards[i], isShown);
		if (mDealCards[i] && isShown)
			mDealCards[i]->SetItemsInCard(mRotatingDeals[i].item, 1, {}, {}, mRotatingDeals[i].item, true, "", "");
	}
	Reposition();
}

void UIStore::Frame()
{
	GuiPanel::Frame();
	WriteText(_TimerText, TimeUtilities::GetTimerStringShort(static_cast<int64_t>(GSRotatingDeal::SecondsLeft())));
	if (!pauseRotatingDealsTimer)
		SetTime();
	Reposition();
}

/// Another account may have other deals.
void UIStore::OnFacebookLinkedWithGamesparks()
{
	mIsDealPopulated = false;
	for (size_t i = mDealCards.size(); i-- > 0;)
		if (const Ref<UICard> card = mDealCards[i])
		{
			mIdCardDictionary.erase(card->pCardId());
			card->pObject().pActive(false);
			card->pObject().Destroy();
		}
	mDealCards.clear();
	UserData::mPlayer().currentRotatingDealStartTime = 0;			// others are due
	mBoolRepositionRequired = true;
	UserData::OnFacebookLinkedWithBackend().Remove(*this, &UIStore::OnFacebookLinkedWithGamesparks);
}

// Offers -------------------------------------------------------------------------------------------------------------

void UIStore::PopulateOffer()
{
	mActiveOfferList.clear();
	mActiveStarterPackOffer.clear();
	for (const auto& [id, offer] : UserData::mPlayer().offers)
	{
		const Offer::PlayerOfferStatus& status = offer.offerStatus;
		if (!status.expires || status.status != Offer::Status::active || *status.expires - ServerTime::pEpochTime() < 1 || offer.type == Offer::Types::instant)
			continue;
		if (offer.type == Offer::Types::playerTimer)
			(offer.requirements.contains("unlockingArena") ? mActiveStarterPackOffer : mActiveActualStarterPackOffer) = id;
		else
			mActiveOfferList.push_back(id);
	}
}

void UIStore::OnOfferExpired(const std::string&)
{
	PopulateOffer();
	mBoolRepositionRequired = true;
	if (mActiveOfferList.empty())
		OnTabChange(StoreType::GACHA);
}

void UIStore::TableReposition()
{
	PopulateOffer();
	mIsOfferDisabledAfterPurchased = true;
	if (mActiveOfferList.empty() && mActiveStarterPackOffer.empty())
		OnTabChange(mRotatingDeals.empty() ? StoreType::GACHA : StoreType::ROTATINGDEALS);
}

void UIStore::UpdateOfferSpringPos(SceneObject& inParent)
{
	if (_SpecialOfferTransform)
		_SpecialOfferTransform->SetParent(inParent, Placement::KeepLocal);
}

// Sections -----------------------------------------------------------------------------------------------------------

void UIStore::OnTabChange(StoreType inStoreType)
{
	const Ref<SceneObject> headers[]{_SpecialOfferTransform, _GachaTransform, _GoldTransform, _CashTransform, _EnergyTransform, _RotatingDeals};
	if (_ScrollView->pDragging() || inStoreType == StoreType::NONE)
		return;
	if (const Ref<SceneObject> header = headers[static_cast<size_t>(inStoreType)])
		ScrollTo(*_ScrollView, pObject(), *header, MobileUtilities::IsIPhoneX() ? mStoreLastPosIphoneX : mStoreLastPos, 15.0f);
}

// Buying -------------------------------------------------------------------------------------------------------------

void UIStore::Buy(UICard& inCard)
{
	const auto& goods = GSConfiguration::pVirtualGoods();
	const auto found = goods.find(inCard.pCardId());
	if (found == goods.end())
		return inCard.OnCardClicked();								// deals are bought from the ball's details
	const VirtualGood& good = found->second;
	if (UICard::Has(good, VGoodTags::catVideo))
	{
		UiLoadingCursor::Show(true);
		return AdLogic::ShowRewardAds(UICard::Has(good, VGoodTags::catGold) ? VideoRewardTypes::Cash : VideoRewardTypes::Coins, CallbackTo<&UICard::VideoAdStateHandler>(inCard), "UIStore");
	}
	if (good.IsIAPItem())
		return BuyForMoney(inCard, good);
	if (good.currencyCosts.empty())
		return TDDebug::LogError("The product \"" + good._id + "\" has no price");
	const auto [currency, price] = *good.currencyCosts.begin();
	const bool isHard = currency == Currencies::hardCurrency;
	if ((isHard ? UserData::GetHardcurrency() : UserData::GetSoftcurrency()) < price)
		return UiMiniStore::ShowUi(isHard ? StoreType::HARDCURRENCY : StoreType::SOFTCURRENCY);
	UiLoadingCursor::Show(true);
	GSPurchasing::BuyVirtualGoods(good._id, currency, 1, {inCard, [card = Ref(inCard), bag = good.imgAssetId](const std::string&, const GSPurchasing::PurchaseResponse& inResponse) {
		card->HandlePurchaseResult(card->pCardId(), inResponse);
		if (UserData* profile = UserData::pInstance(); profile && inResponse.error.empty())
		{
			profile->UpdateCurrencyWithAnimation(1.0f);
			if (card->pCurrentCardData()._Name == UICard::CardName::STOREGACHA && inResponse.rewards.items)
				UIRewardItemPanel::Init(*inResponse.rewards.items, bag);
			if (const Ref<UIStore> store = Instance())
				store->ShowBalls();
		}
	}});
}

void UIStore::BuyForMoney(UICard& inCard, const VirtualGood& inGood)
{
	UiLoadingCursor::Show(true);
	mSigPurchase->Dispatch(inGood.GetProductId(), {inCard, [card = Ref(inCard), good = inGood](bool inBought) {
		if (!inBought)												// the player has been told why
			return UiLoadingCursor::Show(false);
		GSPurchasing::PurchaseResponse response;					// the rewards are there already
		response.rewards = good.rewards;
		response.softCurrencyBalance = UserData::GetSoftcurrency();
		response.hardCurrencyBalance = UserData::GetHardcurrency();
		card->HandlePurchaseResult(good._id, response);
	}});
}

float UIStore::BurstTime() const									{ return _GoldPartilce ? _GoldPartilce->pAnimationTime() : 1.0f; }

void UIStore::Burst(bool inIsGold, Vec3 inPlace)
{
	if (const Ref<ParticleFlow> particles = inIsGold ? _GoldPartilce : _CashParticle)
	{
		particles->pTransform().pPosition(pTransform().ToWorld(inPlace));
		particles->Play();
	}
	if (const Ref<AudioGameplayController> sound = AudioGameplayController::pInstance())
		inIsGold ? sound->playCoinSound() : sound->playCashSound();
}

void UIStore::ShowCurrencyAnimation(const std::string& inCardId)
{
	const auto& goods = GSConfiguration::pVirtualGoods();
	const auto good = goods.find(inCardId);
	const auto card = mIdCardDictionary.find(inCardId);
	if (good == goods.end() || card == mIdCardDictionary.end() || !card->second)
		return;
	const Vec3 place = PlaceOnScreen(card->second->pObject()) - Vec3{0.0f, 85.0f, 0.0f};
	if (UICard::Has(good->second, VGoodTags::catGold))
		Burst(true, place);
	else if (UICard::Has(good->second, VGoodTags::catCash))
		Burst(false, place);
	if (UserData* profile = UserData::pInstance())
		profile->UpdateCurrencyWithAnimation(BurstTime());
}

void UIStore::OnOfferPurchase(const std::string& inId, bool inIsPurchased)
{
	UserData* profile = UserData::pInstance();
	const auto& goods = GSConfiguration::pVirtualGoods();
	const auto good = goods.find(inId);
	if (!inIsPurchased || !profile || good == goods.end())
		return;
	profile->UpdateCurrencyWithAnimation(1.0f);
	if (const auto& currencies = good->second.rewards.currencies; currencies && _OfferButtonTransform)
		for (const auto& [currency, amount] : *currencies)
			if (currency != Currencies::vipPoints)
				Burst(currency != Currencies::softCurrency, PlaceOnScreen(*_OfferButtonTransform));
	profile->UpdateCurrencyWithAnimation(BurstTime());
	CallLater(BurstTime(), &UIStore::TableReposition, this);
}
