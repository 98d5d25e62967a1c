#include "player/energy/EnergySystem.h"

#include "framework/util/JsonExtensions.h"
#include "framework/util/TimeUtilities.h"
#include "framework/util/Timer.h"
#include "platform/core/Service.h"
#include "platform/data/Preferences.h"
#include "player/configuration/CommonData.h"
#include "player/configuration/GSConfiguration.h"
#include "player/configuration/ServerTime.h"
#include "player/energy/EnergyRefill.h"
#include "player/profile/LocalPlayerData.h"
#include "player/profile/UserData.h"

static constexpr const char* cStored = "ENERGY";

EnergySystem& EnergySystem::Instance()								{ return State<EnergySystem>(); }
int EnergySystem::pCurrentEnergy() const							{ return Player().energy; }
int EnergySystem::pEnergyCoolDownTime() const						{ return std::max(CommonData::GetInt("energyCooldownTime", 900), 1); }

int EnergySystem::pMaxEnergy() const
{
	constexpr int cWithoutTable = 5;
	const int chapters = static_cast<int>(UserData::mPlayer().careerModeProgress.careerLevelProgress.chapters.size());
	const int reached = std::min(std::max(chapters, 1), CommonData::GetInt("maxCareerModeChaptersAllowed", 6));
	int most = cWithoutTable;
	for (const auto& [chapter, data] : GSConfiguration::mCatalog().careerData)
		if (chapter <= reached)										// the last of these rows counts: not each chapter needs one
			most = static_cast<int>(data.maxEnergy);
	return most;
}

/// The record begins anew with each run. A new player starts with all his energy.
LocalPlayerData& EnergySystem::Player() const
{
	LocalPlayerData& player = UserData::mPlayer();
	if (player.lastEnergyCreditedTime == 0 && player.energy == 0)
	{
		const std::string stored = Preferences::Text(cStored);
		const EnergyRefill refill = (stored.empty() ? std::nullopt : FromJson<EnergyRefill>(stored)).value_or(EnergyRefill());
		const EnergyRefill now = refill.At(ServerTime::pEpochTime(), pMaxEnergy(), pEnergyCoolDownTime());
		player.energy = now.mBalance;
		player.lastEnergyCreditedTime = now.mLastCredited;
		Preferences::SetText(cStored, ToJson(now));					// also when the date was ahead: else it begins anew with each run
	}
	player.lastEnergyCreditedTime = std::min(player.lastEnergyCreditedTime, ServerTime::pEpochTime());		// the clock may have been ahead until now
	player.energyMax = pMaxEnergy();
	return player;
}

void EnergySystem::SetEnergy(int inEnergy, int64_t inLastCredited)
{
	Player().UpdateEnergy(inEnergy);
	Player().lastEnergyCreditedTime = inLastCredited;
	Preferences::SetText(cStored, ToJson(EnergyRefill{inEnergy, inLastCredited}));
}

void EnergySystem::SetNewEnergy(int inEnergy)
{
	const bool wasFull = pCurrentEnergy() >= pMaxEnergy();			// then the first missing point takes its whole time
	SetEnergy(inEnergy, wasFull ? ServerTime::pEpochTime() : Player().lastEnergyCreditedTime);
	CheckAndStartUpdatingEnergyIfRequired();
}

void EnergySystem::HandleEnergyOnUserChange()
{
	const LocalPlayerData& player = Player();
	OnEnergyUpdated(player.energy, player.energyMax);
	if (player.energy == player.energyMax)
		OnEnergyFull();
	else
		OnEnergyTimeLeftUpdated(TimeUtilities::GetTimerStringShort(SecondsLeft()));
	CheckAndStartUpdatingEnergyIfRequired();
}

void EnergySystem::CheckAndStartUpdatingEnergyIfRequired()
{
	if (pCurrentEnergy() >= pMaxEnergy())
	{
		mEnergyUpdater.Stop();
		mTimeLeft = 0;
		OnEnergyFull();
	}
	else if (SecondsLeft() == 0)
		return Credit();											// comes back here
	else if (!mEnergyUpdater.pRunning())
		mEnergyUpdater = CoroutineManager::Instance().StartTDCoroutine(UpdateEnergy());
	OnEnergyUpdated(pCurrentEnergy(), pMaxEnergy());
}

// With time ----------------------------------------------------------------------------------------------------------

int EnergySystem::SecondsLeft() const
{
	return static_cast<int>(std::max<int64_t>(pEnergyCoolDownTime() + Player().lastEnergyCreditedTime - ServerTime::pEpochTime(), 0));
}

Routine EnergySystem::UpdateEnergy()
{
	mTimeLeft = SecondsLeft();
	while (pCurrentEnergy() < pMaxEnergy())
	{
		co_await RealSeconds{1.0f};
		mTimeLeft = SecondsLeft();
		OnEnergyTimeLeftUpdated(TimeUtilities::GetTimerStringShort(mTimeLeft));
		if (mTimeLeft == 0)
			Credit();
	}
}

/// There is no backend to ask, so the device counts.
void EnergySystem::Credit()
{
	const EnergyRefill now = EnergyRefill{pCurrentEnergy(), Player().lastEnergyCreditedTime}.At(ServerTime::pEpochTime(), pMaxEnergy(), pEnergyCoolDownTime());
	OnEnergyCredited(now.mLastCredited, ServerTime::pEpochTime(), now.mBalance);
}

void EnergySystem::OnEnergyCredited(int64_t inLastEnergyCreditedTime, int64_t inServerTime, int inEnergyBalance)
{
	if (inLastEnergyCreditedTime <= 0)
		return;
	ServerTime::pSettings().delay += static_cast<int>(inServerTime - ServerTime::pEpochTime());
	SetEnergy(inEnergyBalance, inLastEnergyCreditedTime);
	CheckAndStartUpdatingEnergyIfRequired();
}
