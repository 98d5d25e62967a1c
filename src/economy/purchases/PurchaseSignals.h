#pragma once

#include "economy/purchases/PurchaseTypes.h"
#include "economy/purchases/RewardData.h"
#include "framework/ioc/Signal.h"
#include "platform/core/OrderedMap.h"

// What `TDPurchaseManager` is asked for, and what it tells. Products go by their id in the platform's store.

class SigInitIAPStore : public Signal<OrderedMap<std::string, PurchasableType>> { };
class SigPurchaseItem : public Signal<std::string> { };
class SigRestorePurchases : public Signal<> { };

class SigPurchaseManagerReady : public Signal<bool> { };			// whether the store can be used
class SigPurchaseInitFailed : public Signal<IAPInitializationFailureReason> { };
class SigPurchaseStarted : public Signal<std::string> { };			// the store asks the player now
class SigPurchaseSuccessful : public Signal<std::string> { };
class SigPurchaseFailed : public Signal<std::string, IAPPurchaseFailureReason> { };
class SigPurchaseCancelled : public Signal<std::string> { };		// by the player
class SigPurchaseRestored : public Signal<bool> { };

class SigAddReward : public Signal<RewardData::Reward> { };			// `CmdAddRewards` gives it to the player
