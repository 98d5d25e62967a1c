#pragma once

#include "platform/core/Event.h"
#include "platform/core/OrderedMap.h"
#include "platform/device/OutsideService.h"

#include <optional>
#include <vector>

enum class ProductKind { Consumable, NonConsumable, Subscription };

/// Something that the platform's store sells, as it describes it to this player.
struct StoreProduct
{
	std::string mId;
	ProductKind mKind = ProductKind::Consumable;
	std::string mTitle;
	std::string mDescription;
	std::string mPriceText;											// "1,09 €"
	double mPrice = 0.0;
	std::string mCurrency;											// "EUR"
	bool mAvailable = true;
};

enum class StoreFailure { PurchasingUnavailable, NoProductsAvailable, AppNotKnown };
enum class PurchaseFailure
{
	PurchasingUnavailable, ExistingPurchasePending, ProductUnavailable, SignatureInvalid, UserCancelled, PaymentDeclined,
	DuplicateTransaction, Unknown
};

/// Purchases through the platform's store. Absent: purchasing is unavailable.
///
/// A version with real purchases checks the signature of the receipt before it raises `OnPurchased`.
class Store : public OutsideService<Store>
{
public:
	/// Ends in `OnOpened` or `OnFailed`.
	virtual void	Open(const OrderedMap<std::string, ProductKind>& inProducts);
	virtual const std::vector<StoreProduct>& pProducts() const;		// in the order of `Open`
	const StoreProduct* Find(const std::string& inId) const;		// none when it isn't sold here

	/// Ends in `OnPurchased`, `OnPurchaseFailed` or, when somebody else must agree first, `OnDeferred`.
	virtual void	Buy(const std::string& inId);

	/// The player has what was paid for. Until then the store reports the purchase again at each start.
	virtual void	Confirm(const std::string& inId)				{ }

	Event<> OnOpened;
	Event<StoreFailure> OnFailed;
	Event<const std::string&> OnPurchased;
	Event<const std::string&, PurchaseFailure> OnPurchaseFailed;
	Event<const std::string&> OnDeferred;
};

/// For tests and for trying out the game: sells what it is told to, and everything else for the price "TEST".
class ScriptedStore : public Store
{
public:
	void	Open(const OrderedMap<std::string, ProductKind>& inProducts) override;
	const std::vector<StoreProduct>& pProducts() const override		{ return mProducts; }
	void	Buy(const std::string& inId) override;
	void	Confirm(const std::string& inId) override				{ std::erase(mUnconfirmed, inId); }

	std::optional<StoreFailure> mOpenFails;
	std::optional<PurchaseFailure> mPurchaseFails;
	bool mDefers = false;
	std::vector<StoreProduct> mProducts;							// what is here before `Open` keeps its texts and prices
	std::vector<std::string> mUnconfirmed;
};
