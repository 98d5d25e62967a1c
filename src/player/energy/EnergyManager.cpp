#include "player/energy/EnergyManager.h"

#include "platform/core/Service.h"
#include "player/configuration/ServerTime.h"
#include "player/energy/EnergySystem.h"
#include "player/profile/LocalPlayerData.h"
#include "player/profile/UserData.h"

struct EnergyManagerOwner { EnergyManager mManager; };

namespace
{
	constexpr const char* cLastVideo = "LastVidEnergyRefill";
	constexpr const char* cVideoCount = "VidEnergyRefillCount";
	constexpr const char* cUnlimitedUntil = "UnlimitedEnergyUntil";		// Unix seconds
}

EnergyManager::EnergyManager()
{
	EnergySystem& system = EnergySystem::Instance();
	system.OnEnergyUpdated.Add(*this, &EnergyManager::EnergyUpdate);
	system.OnEnergyFull.Add(*this, &EnergyManager::OnFullEnergy);
	system.OnEnergyTimeLeftUpdated.Add(*this, [this](const std::string&) { UpdateUI(); });
}

EnergyManager*	EnergyManager::GetInstance()						{ return &State<EnergyManagerOwner>().mManager; }
int				EnergyManager::EnergyCount() const					{ return EnergySystem::Instance().pCurrentEnergy(); }
int				EnergyManager::MaxEnergy() const					{ return EnergySystem::Instance().pMaxEnergy(); }
int				EnergyManager::MaxRewardableEnergy() const			{ return std::max(pEnergyEmpty(), 0); }
void			EnergyManager::SetPlayerCurrentEnergy(int inEnergy)	{ EnergySystem::Instance().SetNewEnergy(inEnergy); }
void			EnergyManager::SetEnergyData(const LocalPlayerData&)	{ EnergySystem::Instance().HandleEnergyOnUserChange(); }
void			EnergyManager::CheckEnergyStatus()					{ EnergySystem::Instance().CheckAndStartUpdatingEnergyIfRequired(); }
void			EnergyManager::UpdateUI()							{ EnergyRefill(EnergySystem::Instance().pTimeLeft()); }

void EnergyManager::AddEnergy(int inCount, bool inClamp)
{
	const int sum = EnergyCount() + inCount;
	SetPlayerCurrentEnergy(inClamp ? std::clamp(sum, 0, std::max(MaxEnergy(), EnergyCount())) : sum);
}

int64_t EnergyManager::UnlimitedSecondsLeft() const
{
	return std::max<int64_t>(UserData::GetData(cUnlimitedUntil, 0).AsWhole() - ServerTime::pEpochTime(), 0);
}

void EnergyManager::AddUnlimitedEnergy(int inSeconds)
{
	UserData::AddData(cUnlimitedUntil, ServerTime::pEpochTime() + UnlimitedSecondsLeft() + inSeconds);
	CheckEnergyStatus();
}

bool EnergyManager::HasAdsLimitReached() const
{
	return ServerTime::IsToday(UserData::GetData(cLastVideo, {}).AsDate());
}

void EnergyManager::AddEnergyViaAd(int inQuantity)
{
	const int today = HasAdsLimitReached() ? UserData::GetInt(cVideoCount, 0) : 0;
	if (today == 0)
		UserData::AddData(cLastVideo, ServerTime::pCurrentTimeString());
	UserData::AddData(cVideoCount, today + 1);
	AddEnergy(inQuantity, false);									// it may have filled up during the video
}
