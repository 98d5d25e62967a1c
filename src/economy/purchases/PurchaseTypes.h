#pragma once

/// What kind of product the platform's store sells.
enum class PurchasableType { None = -1, Consumable, NonConsumable, Subscription };

/// Why the store can't be used.
enum class IAPInitializationFailureReason { None, AppNotKnown, PurchasingUnavailable, NoProductsAvailable };

/// Why a purchase came to nothing.
enum class IAPPurchaseFailureReason
{
	None, PurchasingUnavailable, ExistingPurchasePending, ProductUnavailable, SignatureInvalid, UserCancelled, PaymentDeclined, DuplicateTransaction, Unknown
};
