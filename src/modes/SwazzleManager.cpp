#include "modes/SwazzleManager.h"

#include "app/NoPlayFlowManager.h"
#include "app/ServerTime.h"
#include "platform/data/Preferences.h"
#include "platform/device/Adverts.h"
#include "platform/device/RemoteSettings.h"

REGISTER(SwazzleManager)

static constexpr const char* cSessions = "SessionCountKey";
static constexpr const char* cInstallDate = "install_date";
static constexpr int cRevives = 3;

void SwazzleManager::Created()
{
	BaseBehaviour::Created();
	RegisterSingleton(*this);
	if (!Preferences::Has(SwazzleUserData::SAVEUSERDATA))
		RemoteSettings::OnCompleted().Add(*this, &SwazzleManager::OnRemoteSettingsLoaded);
	userData = SwazzleUserData::GetUserData(initialCurrency, defaultPlayerName, cRevives);
}

/// They say with what new players begin.
void SwazzleManager::OnRemoteSettingsLoaded(bool, bool, int)
{
	RemoteSettings::OnCompleted().Remove(*this, &SwazzleManager::OnRemoteSettingsLoaded);
	userData.TotalCurrency(RemoteSettings::Get(REMOTE_CURRENCY_KEY, initialCurrency));
	userData.Lives = RemoteSettings::Get(REMOTE_REVIVE_KEY, cRevives);
}

void SwazzleManager::Started()
{
	const int sessions = static_cast<int>(userData.GetMiscUserData(cSessions).AsWhole());
	if (sessions == 0)
		userData.SetMiscUserData(cInstallDate, ServerTime::pCurrentTimeString());
	CurrentSession = sessions + 1;
	userData.SetMiscUserData(cSessions, CurrentSession);
	Adverts::Get().Load();
}

int SwazzleManager::LevelCompleted()
{
	SwazzleManager& manager = Instance();
	if (!manager.mLevelData && manager.userData.LevelCompleted >= manager.maxLevels)
		manager.userData.LevelCompleted = 0;
	return manager.userData.LevelCompleted;
}

int SwazzleManager::NextRotationLevel()
{
	SwazzleLevelData* levels = pLevelData().Get();
	return levels ? levels->GetRandomLevel(CurrentLevelNo()) : CurrentLevelNo();
}

void SwazzleManager::OnLevelCompleted(int inActualLevel)
{
	if (SwazzleLevelData* levels = pLevelData().Get())
	{
		bool changed = false;
		const std::vector<int> played = levels->SetPlayedLevels(inActualLevel, changed);
		if (changed)
			Instance().userData.SetMiscUserData(SwazzleLevelData::RANDOM_BUCKET, Value::List(played.begin(), played.end()));
	}
	LevelCompleted(LevelCompleted() + 1);
}

void SwazzleManager::GiveRewardCurrency(int inAmount)
{
	Instance().userData.AddCurrency(inAmount);
	Save();
}

void SwazzleManager::SetLevelData(AssetOf<SwazzleLevelData> inData)
{
	Instance().mLevelData = std::move(inData);
	if (SwazzleLevelData* levels = pLevelData().Get())
		levels->InitilizeRandomSystem(Instance().userData.GetMiscUserArrayData(SwazzleLevelData::RANDOM_BUCKET));
}
