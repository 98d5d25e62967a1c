#include "economy/purchases/CmdAddRewards.h"

#include "player/configuration/GSConfiguration.h"
#include "player/energy/EnergyManager.h"
#include "player/levels/SwazzleManager.h"
#include "player/profile/LocalPlayerData.h"
#include "player/profile/PlayerIOManager.h"
#include "player/profile/UserData.h"
#include "services/publisher/GameApplication.h"

static void TakeAdvertsAway()
{
	SwazzleManager::Instance().userData.IsAdsRemoved = true;
	UserData::mPlayer().SetShowAds(false);
	GameApplication::Instance().HideBanner();
}

void CmdAddRewards::Execute()
{
	SwazzleUserData& mode = SwazzleManager::Instance().userData;
	UserData& profile = PlayerIOManager::UserData();
	if (mReward.lives)
		mode.AddLives(*mReward.lives);
	if (mReward.currencyData && mReward.currencyData->currencyType == CurrencyData::CurrencyType::SoftCurrency)
		mode.AddCurrency(mReward.currencyData->value);
	else if (mReward.currencyData)
		profile.AddHardCurrency(mReward.currencyData->value);
	if (mReward.energy)
		profile.AddCurrency(CurrencyType::Energy, *mReward.energy);
	if (mReward.unlimitedEnergy)
		EnergyManager::GetInstance()->AddUnlimitedEnergy(*mReward.unlimitedEnergy);
	const auto& goods = GSConfiguration::pVirtualGoods();
	if (const auto good = goods.find(mReward.good.value_or("")); good != goods.end())
		profile.AddRewards(good->second.rewards, true);
	if (mReward.noAds)
		TakeAdvertsAway();
	Release();
}
