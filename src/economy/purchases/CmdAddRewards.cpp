#include "economy/purchases/CmdAddRewards.h"

#include "modes/levels/SwazzleManager.h"


void CmdAddRewards::Execute()
{
	SwazzleUserData& profile = SwazzleManager::Instance().userData;
	if (mReward.lives)
		profile.AddLives(*mReward.lives);
	if (mReward.currencyData && mReward.currencyData->currencyType == CurrencyData::CurrencyType::SoftCurrency)
		profile.AddCurrency(mReward.currencyData->value);
	profile.Save();
	Release();
}
