#include "economy/stores/UiPurchaseItem.h"

#include "economy/stores/PurchasePopUp.h"
#include "economy/stores/UiPurchase.h"
#include "framework/assets/ResourceManager.h"
#include "framework/log/TDDebug.h"
#include "framework/util/Utilities.h"
#include "platform/device/Store.h"
#include "platform/render/Texture.h"
#include "platform/ui/Label.h"
#include "platform/ui/Layout.h"
#include "platform/ui/Localization.h"
#include "platform/ui/Sprite.h"
#include "platform/ui/TextureWidget.h"
#include "services/adverts/VideoAdRewardPopup.h"
#include "ui/messages/Notices.h"
#include "ui/panels/ScreenParts.h"

REGISTER(UiPurchaseItem)

using Currency = StorePurchaseCurrencyType;

std::string CurrencyItemReference::IconOf(const std::vector<CurrencyItemReference>& inList, StorePurchaseCurrencyType inType)
{
	const auto found = std::find_if(inList.begin(), inList.end(), [&](const CurrencyItemReference& r) { return r._Type == inType; });
	return found == inList.end() ? "" : found->_IconName;
}

void UiPurchaseItem::Started()
{
	const bool isFree = mPurchaseInfo._SpendingCurrencyType == Currency::Ads;
	if (!mPurchaseInfo._Name.empty())
	{
		_Name->GetOrAdd<LocalizedLabel>().pKey(mPurchaseInfo._Name);
		_Value->pText(Utilities::GetNumInUSFormat(VideoType() ? AdLogic::GetRewardValueForType(*VideoType()) : mPurchaseInfo._RewardCount));
		_Price->pText(ToText(mPurchaseInfo._Price, "0.##"));
		if (isFree)
			_Price->GetOrAdd<LocalizedLabel>().pKey("free");
		if (mPurchaseInfo._SpendingCurrencyType == Currency::RealMoney)
		{
			ShowRealPrice();
			Store::Get().OnOpened.AddOnce(*this, &UiPurchaseItem::ShowRealPrice);		// the platform may answer late
		}
		_BuyCurrency->pName(CurrencyItemReference::IconOf(_ItemReference, mPurchaseInfo._SpendingCurrencyType));
		if (!mPurchaseInfo._IconPath.empty())
			ResourceManager::Load(mPurchaseInfo._IconPath, CallbackTo<&UiPurchaseItem::OnIconLoaded>(*this));
	}
	if (isFree && _FreeItemsHighlighter)
		_FreeItemsHighlighter->pColor(_FreeItemColor);
	if (_Table)
		_Table->LayOutLater();
}

/// Without a store that sells it the item isn't there.
void UiPurchaseItem::ShowRealPrice()
{
	const StoreProduct* product = Store::Get().Find(mPurchaseInfo._ProductId);
	pObject().pActive(product != nullptr);
	_Price->pText(product ? product->mPriceText : "");
	if (const Ref<Grid> grid = Above<Grid>())
		grid->LayOutLater();
}

void UiPurchaseItem::SetupItem(const VirtualGood& inItem, const Callback<const VirtualGood&>& inCallback)
{
	mVirtualGood = inItem;
	_Name->pText(inItem.name);
	_Price->pText("0");
	const auto& currencies = inItem.rewards.currencies;
	const auto reward = currencies ? currencies->find(Currencies::hardCurrency) : decltype(currencies->end())();
	_Value->pText(std::to_string(currencies && reward != currencies->end() ? reward->second : 0));
	OnClickCallback.Add(inCallback);
}

void UiPurchaseItem::SetupPopUp()
{
	if (!_PurchasePopUp)
		return;
	_PurchasePopUp->_MarketItem = mPurchaseInfo;
	_PurchasePopUp->_IconTexture->pTexture(_IconTexture->pTexture());
	_PurchasePopUp->Show(true);
}

void UiPurchaseItem::OnIconLoaded(ResourceEvent inEvent, const std::string& inPath, const Asset& inObject)
{
	if (inEvent == ResourceEvent::ERROR)
		TDDebug::LogError("Failed to apply the store icon" + inPath);
	else if (inEvent == ResourceEvent::COMPLETE)
		_IconTexture->pTexture(inObject);
}

/// A video that would bring nothing is grey. A tap tells why.
void UiPurchaseItem::Frame()
{
	const auto type = VideoType();
	if (const bool pays = !type || VideoAdRewardPopup::Pays(*type); std::exchange(mPays, pays) != pays)
		Paint(_Price->pObject().pParent(), pays ? ButtonLook::GoesAside : ButtonLook::Unavailable);
}

// Buying -------------------------------------------------------------------------------------------------------------

void UiPurchaseItem::OnClickingBuy()
{
	if (!CheckNetwork())
		return;
	if (mVirtualGood)
		OnClickCallback(*mVirtualGood);
	if (mPurchaseInfo._SpendingCurrencyType == Currency::RealMoney)
	{
		if (const Ref<UiPurchase> store = Above<UiPurchase>(); store && !mPurchaseInfo._ProductId.empty())
			store->OnPurchaseItem(mPurchaseInfo);
		return;
	}
	if (mPurchaseInfo._SpendingCurrencyType != Currency::Ads)
		return SetupPopUp();
	const auto type = VideoType();
	if (type && !VideoAdRewardPopup::Pays(*type))
		VideoAdRewardPopup::TellWhyNot(*type);
	else if (type)
		AdLogic::ShowRewardAds(*type, CallbackTo<&UiPurchaseItem::HandleOnAdvert>(*this), "UiShop");
}

std::optional<VideoRewardTypes> UiPurchaseItem::VideoType() const
{
	if (mPurchaseInfo._SpendingCurrencyType != Currency::Ads)
		return {};
	switch (mPurchaseInfo._RewardingCurrencyType)
	{
	case Currency::SoftCurrency:	return VideoRewardTypes::Coins;
	case Currency::HardCurrency:	return VideoRewardTypes::Cash;
	case Currency::Energy:			return VideoRewardTypes::Energy;
	default:						return {};
	}
}

void UiPurchaseItem::HandleOnAdvert(AdState inState)
{
	VideoAdRewardPopup::PayForVideo(*VideoType(), inState);
}
