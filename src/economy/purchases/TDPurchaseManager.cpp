#include "economy/purchases/TDPurchaseManager.h"

#include "framework/log/KDebug.h"
#include "platform/core/Text.h"
#include "platform/data/Preferences.h"
#include "player/profile/TDStoreData.h"
#include "player/profile/UserData.h"

REGISTER(TDPurchaseManager)

namespace
{
	constexpr const char* cInAppPurchased = "InAppPurchased";		// how often the player has paid real money

	void Say(const std::string& inText)								{ KDebug::Log(inText, KDebug::Mask::Purchasing); }
	void Complain(const std::string& inText)						{ KDebug::LogError(inText, KDebug::Mask::Purchasing); }

	/// Among the preferences while a purchase is credited and the store doesn't know it yet.
	std::string CreditedKey(const std::string& inProductId)			{ return "Credited " + inProductId; }

	/// On a full disk it waits. A game that ends meanwhile has lost the reward, and credits it anew at the next start.
	void ConfirmOnceStored(const std::string& inProductId)
	{
		Answers::Later([inProductId] {
			if (!Preferences::pCanSave())
				return ConfirmOnceStored(inProductId);
			Store::Get().Confirm(inProductId);
			Preferences::Delete(CreditedKey(inProductId));
		});
	}
}

void TDPurchaseManager::Created()
{
	BaseBehaviour::Created();
	KDebug::AddMask(KDebug::Mask::Purchasing);
	if (!mSigInitIAPStore)											// nobody binds signals
		return;
	mSigInitIAPStore->AddListener(*this, &TDPurchaseManager::InitializePurchasing);
	mSigPurchaseItem->AddListener(*this, &TDPurchaseManager::BuyItem);
	mSigRestorePurchases->AddListener(*this, &TDPurchaseManager::OnRequestRestorePurchases);

	Store& store = Store::Get();
	store.OnOpened.Add(*this, &TDPurchaseManager::OnInitialized);
	store.OnFailed.Add(*this, &TDPurchaseManager::OnInitializeFailed);
	store.OnPurchased.Add(*this, &TDPurchaseManager::ProcessPurchase);
	store.OnPurchaseFailed.Add(*this, &TDPurchaseManager::OnPurchaseFailed);
	store.OnDeferred.Add(*this, &TDPurchaseManager::OnDeferred);
}

// Opening ------------------------------------------------------------------------------------------------------------

void TDPurchaseManager::InitializePurchasing(const OrderedMap<std::string, PurchasableType>& inProducts)
{
	if (mIsIAPInitialized)
		return;
	OrderedMap<std::string, ProductKind> products;
	for (const auto& [id, type] : inProducts)
		products[id] = TranslateType(type);
	Store::Get().Open(products);
}

ProductKind TDPurchaseManager::TranslateType(PurchasableType inType)
{
	if (inType >= PurchasableType::Consumable && inType <= PurchasableType::Subscription)
		return static_cast<ProductKind>(inType);
	KDebug::LogException(Format("Failed to translate purchasable type: {0}", inType));
	return ProductKind::Consumable;
}

void TDPurchaseManager::OnInitialized()
{
	Say("OnInitialized: PurchaseManager initialized successfully");
	mIsIAPInitialized = true;
	mIAPStoreModel->InitializationFailure = IAPInitializationFailureReason::None;
	UpdatePrices();
	mSigPurchaseManagerReady->Dispatch(true);
}

void TDPurchaseManager::UpdatePrices()
{
	auto& prices = mIAPStoreModel->_StoreData.emplace();
	for (const StoreProduct& product : Store::Get().pProducts())
		prices.push_back({product.mId, product.mPriceText, product.mTitle, product.mCurrency, product.mDescription, product.mPrice});
}

void TDPurchaseManager::OnInitializeFailed(StoreFailure inReason)
{
	if (inReason != StoreFailure::PurchasingUnavailable)			// many devices have no store
		Complain(Format("OnInitializeFailed InitializationFailureReason: {0}", inReason));
	switch (inReason)
	{
	case StoreFailure::PurchasingUnavailable:
		Log::Info("Billing disabled!");
		mIAPStoreModel->InitializationFailure = IAPInitializationFailureReason::PurchasingUnavailable;
		break;
	case StoreFailure::NoProductsAvailable:
		Log::Info("No products available for purchase!");
		mIAPStoreModel->InitializationFailure = IAPInitializationFailureReason::NoProductsAvailable;
		break;
	case StoreFailure::AppNotKnown:
		KDebug::LogError("Is your App correctly uploaded on the relevant publisher console?");
		mIAPStoreModel->InitializationFailure = IAPInitializationFailureReason::AppNotKnown;
		break;
	}
	mSigPurchaseInitFailed->Dispatch(mIAPStoreModel->InitializationFailure);
	mSigPurchaseManagerReady->Dispatch(false);
}

// Buying -------------------------------------------------------------------------------------------------------------

const StoreProduct* TDPurchaseManager::GetItemsMetadata(const std::string& inProductId) const
{
	return mIsIAPInitialized ? Store::Get().Find(inProductId) : nullptr;
}

void TDPurchaseManager::BuyProductID(const std::string& inProductId)
{
	if (!mIsIAPInitialized)
	{
		Complain("BuyProductID failed for " + inProductId + ". Not initialized.");
		return mSigPurchaseFailed->Dispatch(inProductId, IAPPurchaseFailureReason::PurchasingUnavailable);
	}
	const StoreProduct* product = GetItemsMetadata(inProductId);
	if (!product || !product->mAvailable)
	{
		Say("BuyProductID: failed for " + inProductId + ". Not purchasing product, either is not found or is not available for purchase");
		return mSigPurchaseFailed->Dispatch(inProductId, IAPPurchaseFailureReason::ProductUnavailable);
	}
	Say("Purchasing product asychronously: " + inProductId);
	mSigPurchaseStarted->Dispatch(inProductId);
	Preferences::Delete(CreditedKey(inProductId));					// this is another purchase
	Store::Get().Buy(inProductId);
}

/// A product that isn't known (yet) stays open: the store reports it again at the next start, and the player's money isn't lost.
void TDPurchaseManager::ProcessPurchase(const std::string& inProductId)
{
	Say("ProcessPurchase: " + inProductId);
	if (!GetItemsMetadata(inProductId))
		return KDebug::LogException("Product was null for item being purchased : " + inProductId);
	if (!Preferences::Has(CreditedKey(inProductId)))				// else the game was killed before it could confirm
		Credit(inProductId);
	mSigPurchaseSuccessful->Dispatch(inProductId);
	ConfirmOnceStored(inProductId);
}

void TDPurchaseManager::Credit(const std::string& inProductId)
{
	Preferences::SetWhole(CreditedKey(inProductId), 1);
	const MarketItemData* item = mStoreDataModel->GetMarketItem(inProductId);
	if (item && item->HasRewards())
		mSigAddReward->Dispatch(*item->reward);
	UserData::AddData(cInAppPurchased, UserData::GetInt(cInAppPurchased, 0) + 1);
	TDMarkeItem bought;
	bought._ProductId = inProductId;
	bought._Price = GetItemsMetadata(inProductId)->mPrice;
	UserData::AddPurchaseToHistory(bought);
}

void TDPurchaseManager::OnPurchaseFailed(const std::string& inProductId, PurchaseFailure inReason)
{
	Complain(Format("OnPurchaseFailed: FAIL. Product: {0}, PurchaseFailureReason: {1}", inProductId, inReason));
	if (inReason == PurchaseFailure::UserCancelled)
		mSigPurchaseCancelled->Dispatch(inProductId);
	else
		mSigPurchaseFailed->Dispatch(inProductId, TranslateFailureReason(inReason));
}

IAPPurchaseFailureReason TDPurchaseManager::TranslateFailureReason(PurchaseFailure inReason)
{
	if (inReason >= PurchaseFailure::PurchasingUnavailable && inReason <= PurchaseFailure::Unknown)
		return static_cast<IAPPurchaseFailureReason>(static_cast<int>(inReason) + 1);		// there, 0 is none
	KDebug::LogException(Format("Failed to translate PurchaseFailureReason type: {0}", static_cast<int>(inReason)));
	return IAPPurchaseFailureReason::Unknown;
}

void TDPurchaseManager::OnDeferred(const std::string& inProductId)
{
	Say("Purchase deferred: " + inProductId);
	mSigPurchaseFailed->Dispatch(inProductId, IAPPurchaseFailureReason::None);		// it may come later
}

void TDPurchaseManager::OnRequestRestorePurchases()
{
	Log::Info("Restore purchase not required in Android");
}
