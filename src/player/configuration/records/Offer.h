#pragma once

#include "platform/core/Callback.h"
#include "platform/core/Describe.h"

#include <optional>
#include <string>

/// A better price that the analytics engine proposes.
struct TDSpecialOffer
{
	std::string Id;
	float PriceFactor = 0.0f, CountFactor = 0.0f;
	Date FinishedAt;
	bool Redeemable = false;
	std::string Payload;

	DESCRIBE(TDSpecialOffer, Id, PriceFactor, CountFactor, FinishedAt, Redeemable, Payload)
};

struct Catalog;
struct VirtualGood;

/// A sale for a limited time, and how far the player has got with it.
struct Offer
{
	enum class Types { globalExpires, instant, playerTimer };
	enum class Status { notTriggered, active, expired, purchased };
	enum class TriggerEvents { login, loseGame, winGame };
	enum class TargetUser { none, all, IAPUser, nonIAPUser };

	struct PlayerOfferStatus
	{
		Status status{};
		std::optional<int64_t> expires;								// Unix seconds of the server's clock; so are the others
		int served = 0, purchases = 0;
		std::optional<int64_t> startTime, endTime;
		DESCRIBE(PlayerOfferStatus, status, expires, served, purchases, startTime, endTime)
	};

	const VirtualGood& GetVirtualGood(const Catalog& inCatalog) const;		// what it sells
	/// Asks the analytics engine for better prices of all offers of the store. Nobody keeps its answers yet, nor is called.
	static void EnableOfferStatus(const Callback<>&);

	std::string _id;												// also that of the virtual good
	Types type{};
	TriggerEvents triggerEvent{};
	OrderedMap<std::string, Value> triggerData, requirements;
	PlayerOfferStatus offerStatus;
	TargetUser targetUser{};
	std::optional<TDSpecialOffer> tdSpecialOffer;

	DESCRIBE(Offer, _id, AS_NAME(type), AS_NAME(triggerEvent), triggerData, requirements, offerStatus, AS_NAME(targetUser), tdSpecialOffer)
};
