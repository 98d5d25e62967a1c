#include "app/backend/GSPurchasing.h"

#include "app/configuration/GSConfiguration.h"
#include "app/profile/UserData.h"
#include "platform/device/OutsideService.h"

namespace
{
	GSPurchasing::PurchaseResponse Buy(const std::string& inShortCode, Currencies inCurrency, int inQuantity)
	{
		const auto& goods = GSConfiguration::mCatalog().virtualGoods;
		const auto good = goods.find(inShortCode);
		LocalPlayerData& player = UserData::mPlayer();
		GSPurchasing::PurchaseResponse response;
		response.hardCurrencyBalance = player.hardCurrency;
		response.softCurrencyBalance = player.softCurrency;
		if (good == goods.end() || inQuantity < 1)
			response.error = "There is no such product";
		else if (const auto cost = good->second.currencyCosts.find(inCurrency); cost == good->second.currencyCosts.end())
			response.error = "It isn't sold for that";
		else
		{
			int& balance = inCurrency == Currencies::hardCurrency ? response.hardCurrencyBalance : response.softCurrencyBalance;
			const int64_t price = int64_t{cost->second} * inQuantity;
			if (price < 0 || price > balance)
				response.error = "Not enough " + EnumName(inCurrency);
			else
			{
				balance -= static_cast<int>(price);
				player.SetCurrency(response.softCurrencyBalance, response.hardCurrencyBalance);
				response.rewards = good->second.rewards;
				for (int i = 0; i < inQuantity; ++i)
					player.AddReward(good->second.rewards, true);
				response.hardCurrencyBalance = player.hardCurrency;
				response.softCurrencyBalance = player.softCurrency;
			}
		}
		return response;
	}
}

void GSPurchasing::BuyVirtualGoods(const std::string& inShortCode, Currencies inCurrency, int inQuantity, const Callback<const std::string&, const PurchaseResponse&>& inCallback)
{
	Answers::Later([=] {
		const PurchaseResponse response = Buy(inShortCode, inCurrency, inQuantity);
		inCallback(response.error, response);
	});
}
