#pragma once

#include "platform/core/Value.h"
#include "player/profile/TDStoreData.h"

struct TDPurchaseHistoryData
{
	Date _TimeOfPurchase;											// by the game's clock, UTC
	std::string _ProductId;
	double _Price = 0.0;

	DESCRIBE(TDPurchaseHistoryData, _TimeOfPurchase, _ProductId, _Price)
};

/// What the player has bought for money. Stored with the profile.
struct TDPurchaseHistory
{
	using Purchases = std::vector<TDPurchaseHistoryData>;

	void		AddPurchaseToHistory(const TDMarkeItem& inItem);

	const Purchases& GetPurchases() const							{ return _PurchaseHistory; }
	/// The day that has just begun counts as well: 7 takes what is less than 8 days old. -1 takes all.
	Purchases	GetPurchasesWithinTheLast(int inDays) const;

	static double GetExpenditureInDouble(const Purchases& inPurchases);
	static float GetExpenditureFor(const Purchases& inPurchases)	{ return static_cast<float>(GetExpenditureInDouble(inPurchases)); }
	float		_TotalDollarsSpent() const							{ return GetExpenditureFor(_PurchaseHistory); }
	float		_TotalDollarsSpentInLast30Days() const				{ return GetExpenditureFor(GetPurchasesWithinTheLast(30)); }
	float		_TotalDollarsSpentInLast7Days() const				{ return GetExpenditureFor(GetPurchasesWithinTheLast(7)); }
	static bool	pIsPayingUser();									// as the profile has counted, whatever stands here

	Purchases _PurchaseHistory;										// in the order of purchase

	DESCRIBE(TDPurchaseHistory, _PurchaseHistory)
};
