#pragma once

#include "platform/core/Describe.h"
#include "player/configuration/records/CurrencyType.h"

#include <string>
#include <vector>

/// What the currency store takes and gives.
enum class StorePurchaseCurrencyType { RealMoney, SoftCurrency, HardCurrency, Energy, Ads, Gift };

namespace StorePurchaseCurrencyTypeExtensions
{
	/// The profile's word for it. It has none for money, adverts and gifts.
	constexpr CurrencyType GetUserDataCurrencyTypeFor(StorePurchaseCurrencyType inType)
	{
		switch (inType)
		{
		case StorePurchaseCurrencyType::SoftCurrency:	return CurrencyType::SoftCurrency;
		case StorePurchaseCurrencyType::HardCurrency:	return CurrencyType::HardCurrency;
		case StorePurchaseCurrencyType::Energy:			return CurrencyType::Energy;
		default:										return CurrencyType::None;
		}
	}
}

struct TDPurchasableItem
{
	std::string _Name;												// key
	std::string _Description;
	int _ActualRewardCount = 0;
	int _RewardCount = 0;
	StorePurchaseCurrencyType _RewardingCurrencyType{}, _SpendingCurrencyType{};
	std::string _ItemId;
	std::string _IconPath;
	int _ExtraOffer = 0;											// percent
	bool _OnSale = false, _Popular = false, _DebugItem = false, _IsIndependentItem = false;

	DESCRIBE(TDPurchasableItem, _Name, _Description, _ActualRewardCount, _RewardCount, _RewardingCurrencyType, _SpendingCurrencyType, _ItemId, _IconPath,
		_ExtraOffer, _OnSale, _Popular, _DebugItem, _IsIndependentItem)
};

/// An item of the currency store.
struct TDMarkeItem : TDPurchasableItem
{
	std::string _ProductId;											// in the platform's store
	double _Price = 0.0;											// of the spending currency
	std::string _AdjustItemID;

	DESCRIBE(TDMarkeItem, BASE(TDPurchasableItem), _ProductId, _Price, _AdjustItemID)
};

struct TDStoreData
{
	int _Version = 0;
	std::vector<StorePurchaseCurrencyType> _VirtualCurrencyTypes;
	std::vector<TDMarkeItem> _MarketItems;

	DESCRIBE(TDStoreData, _Version, _VirtualCurrencyTypes, _MarketItems)
};
