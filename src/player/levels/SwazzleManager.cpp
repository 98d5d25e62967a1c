#include "player/levels/SwazzleManager.h"

#include "framework/log/TDDebug.h"
#include "platform/data/Preferences.h"
#include "platform/device/RemoteSettings.h"
#include "player/configuration/ServerTime.h"

#include <algorithm>

REGISTER(SwazzleManager)

static constexpr const char* cSessions = "SessionCountKey";
static constexpr const char* cInstallDate = "install_date";
static constexpr const char* cDrawn = "Drawn_Level";				// for which number, and which one
static constexpr int cRevives = 3;
static constexpr int cOtherDraws = 6;								// at most, in place of the last level

void SwazzleManager::Created()
{
	BaseBehaviour::Created();
	if (!Preferences::Has(SwazzleUserData::SAVEUSERDATA))
		RemoteSettings::OnCompleted().Add(*this, &SwazzleManager::OnRemoteSettingsLoaded);
	if (HasInstance())												// somebody asked for it before its scene was there
		Preferences::SetText(SwazzleUserData::SAVEUSERDATA, Instance().userData.Text());
	RegisterSingleton(*this);
	userData = SwazzleUserData::GetUserData(initialCurrency, defaultPlayerName, cRevives);
	constexpr int cMost = 1'000'000;								// beyond it the number was damaged
	userData.LevelCompleted = std::clamp(userData.LevelCompleted, 0, cMost);
	Preferences::Keep(SwazzleUserData::SAVEUSERDATA, [] { return HasInstance() ? std::optional(Instance().userData.Text()) : std::nullopt; });
}

/// They say with what new players begin.
void SwazzleManager::OnRemoteSettingsLoaded(bool, bool, int)
{
	RemoteSettings::OnCompleted().Remove(*this, &SwazzleManager::OnRemoteSettingsLoaded);
	if (userData.IsSwipFTUEDone)									// they come late: what has been won since stays
		return;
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
}

int SwazzleManager::LevelCompleted()
{
	const SwazzleManager& manager = Instance();
	const int levels = manager.userData.LevelCompleted;
	return !manager.mLevelData && levels >= manager.maxLevels ? 0 : levels;			// none lies beyond them without data
}

int SwazzleManager::NextRotationLevel()
{
	SwazzleLevelData* levels = pLevelData().Get();
	const int next = CurrentLevelNo();
	if (!levels || next <= levels->_MaxLevels)
		return next;
	std::vector<int> drawn = Instance().userData.GetMiscUserArrayData(cDrawn);
	if (drawn.size() != 2 || drawn[0] != next || drawn[1] < 1 || drawn[1] > levels->_MaxLevels)
	{
		int level = levels->GetRandomLevel(next);
		for (int i = 0; i < cOtherDraws && drawn.size() == 2 && level == drawn[1]; ++i)		// which may have been skipped
			level = levels->GetRandomLevel(next);
		drawn = {next, level};
		Instance().userData.SetMiscUserData(cDrawn, Value::List(drawn.begin(), drawn.end()));
	}
	return drawn[1];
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
	++Instance().userData.LevelCompleted;
}

void SwazzleManager::GiveRewardCurrency(int inAmount)
{
	Instance().userData.AddCurrency(inAmount);
}

bool SwazzleManager::TakeCurrency(int inAmount)
{
	if (inAmount < 0 || Instance().userData.TotalCurrency() < inAmount)
		return false;
	GiveRewardCurrency(-inAmount);
	return true;
}

void SwazzleManager::SetLevelData(AssetOf<SwazzleLevelData> inData)
{
	Instance().mLevelData = std::move(inData);
	if (SwazzleLevelData* levels = pLevelData().Get())
		levels->InitilizeRandomSystem(Instance().userData.GetMiscUserArrayData(SwazzleLevelData::RANDOM_BUCKET));
}

void SwazzleManager::SetBall(const SwazzleBallData& inBalls)
{
	SwazzleUserData& profile = Instance().userData;
	if (!profile.EquippedBall.empty())
		return;
	profile.EquippedBall = inBalls._DefaultBallName;
	profile.PurchasedGameItems.push_back(inBalls._DefaultBallName);
}

void SwazzleManager::AddDefendersExcludeItems(const SwazzleCostumeData& inCostumes)
{
	std::vector<std::string>& excluded = Instance().defendersExclude;
	excluded.clear();
	for (const StrikoraCostumeData& costume : inCostumes._Costumes)
		if (std::ranges::find(inCostumes._defendersExcludeNames, costume._CostumeName) != inCostumes._defendersExcludeNames.end())
			for (const std::string& id : costume.GameItemIds())
				if (!id.empty() && std::ranges::find(excluded, id) == excluded.end())
					excluded.push_back(id);
}
