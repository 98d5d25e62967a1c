#pragma once

#include "platform/core/Service.h"

#include <string>

/// What events and their values are called at the providers of analytics.
struct TDAnalyticEventsData
{
	static TDAnalyticEventsData& pInstance()						{ return State<TDAnalyticEventsData>(); }

	std::string DisplayName = "user_name", PlayerId = "user_id";
	std::string InstallDate = "install_date", InstallCountry = "install_country";
	std::string FirstLaunch = "first_launch", SecondLaunch = "second_launch", ThirdLaunch = "third_launch", FourthLaunch = "fourth_launch";
	std::string FifthLaunch = "fifth_launch", TenthLaunch = "tenth_launch", TwentiethLaunch = "twentieth_launch";

	// Store and balls. "hc" are gems, "sc" coins; sunk is what the player has paid.
	std::string ItemPurchase = "item_purchase", PurchaseAction = "purchase_action", Quantity = "quantity", ItemCategory = "item_category";
	std::string HardCurrencySunk = "hc_sunk", HardCurrencyBalance = "hc_balance", SoftCurrencySunk = "sc_sunk", SoftCurrencyEarned = "sc_earned";
	std::string ItemUpgrade = "item_upgrade", CardUpgraded = "card_upgraded", UpgradeAction = "upgrade_action", NewLevel = "new_level", ItemRarity = "item_rarity", CardsSunk = "cards_sunk";
	std::string GoldMini = "gold_mini", GoldStack = "gold_stack", GoldWallet = "gold_wallet", GoldBox = "gold_box", GoldVault = "gold_vault", GoldMoutain = "gold_mountain";
	std::string CashMini = "cash_mini", CashStack = "cash_stack", CashValut = "cash_vault";
};
