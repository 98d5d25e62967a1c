#include "player/backend/GSPurchasing.h"

#include "platform/device/OutsideService.h"
#include "player/configuration/GSConfiguration.h"
#include "player/profile/PlayerIOManager.h"
#include "player/profile/UserData.h"

namespace
{
	CurrencyType TypeOf(Currencies inCurrency)
	{
		return inCurrency == Currencies::softCurrency ? CurrencyType::SoftCurrency : inCurrency == Currencies::hardCurrency ? CurrencyType::HardCurrency : CurrencyType::None;
	}

	GSPurchasing::PurchaseResponse Buy(const std::string& inShortCode, Currencies inCurrency, int inQuantity)
	{
		const auto& goods = GSConfiguration::mCatalog().virtualGoods;
		const auto good = goods.find(inShortCode);
		PlayerIOManager::UserData().UpdatePreviousPlayerData();		// against which the screens show what has come
		GSPurchasing::PurchaseResponse response;
		if (good == goods.end() || inQuantity < 1)
			response.error = "There is no such product";
		else if (const auto cost = good->second.currencyCosts.find(inCurrency); cost == good->second.currencyCosts.end())
			response.error = "It isn't sold for that";
		else if (const int64_t price = int64_t{cost->second} * inQuantity; !std::in_range<int>(price) || !UserData::pInstance()->SubtractCurrency(TypeOf(inCurrency), static_cast<int>(price)))
			response.error = "Not enough " + EnumName(inCurrency);
		else
		{
			response.rewards = good->second.rewards;
			for (int i = 0; i < inQuantity; ++i)
				UserData::pInstance()->AddRewards(response.rewards, true);
		}
		response.hardCurrencyBalance = UserData::GetHardcurrency();
		response.softCurrencyBalance = UserData::GetSoftcurrency();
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
