#include "player/profile/TDPurchaseHistory.h"

#include "framework/log/TDDebug.h"
#include "platform/core/Dates.h"
#include "player/configuration/ServerTime.h"
#include "player/profile/UserData.h"

void TDPurchaseHistory::AddPurchaseToHistory(const TDMarkeItem& inItem)
{
	_PurchaseHistory.push_back({ServerTime::pCurrentTime(), inItem._ProductId, inItem._Price});
	TDDebug::LogWarning("Number Of Items Purchased : " + std::to_string(_PurchaseHistory.size()));
}

TDPurchaseHistory::Purchases TDPurchaseHistory::GetPurchasesWithinTheLast(int inDays) const
{
	if (inDays == -1)
		return _PurchaseHistory;
	Purchases recent;
	for (const TDPurchaseHistoryData& purchase : _PurchaseHistory)
		if (TimeSpan::Between(purchase._TimeOfPurchase, ServerTime::pCurrentTime()).TotalDays() < inDays + 1)
			recent.push_back(purchase);
	return recent;
}

double TDPurchaseHistory::GetExpenditureInDouble(const Purchases& inPurchases)
{
	double sum = 0.0;
	for (const TDPurchaseHistoryData& purchase : inPurchases)
		sum += purchase._Price;
	return sum;
}

bool TDPurchaseHistory::pIsPayingUser()
{
	return UserData::GetInt("InAppPurchased", 0) > 0;
}
