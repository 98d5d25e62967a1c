#include "services/accounts/TDGooglePlayAchievementManager.h"

#include "framework/log/TDDebug.h"
#include "framework/util/Scrambler.h"
#include "platform/core/Text.h"
#include "platform/data/Builtin.h"
#include "platform/data/Preferences.h"

#include <algorithm>

REGISTER(TDGooglePlayAchievementsData)

TDGooglePlayAchievementManager& TDGooglePlayAchievementManager::Instance()	{ return State<TDGooglePlayAchievementManager>(); }
void TDGooglePlayAchievementManager::Init()							{ Instance().mData = Builtin::Find("TDGooglePlayAchievements"); }

/// Stored is the step that is being worked on and the count, "id;7". After the last step the count is -1.
void TDGooglePlayAchievementManager::IncrementAchievement(int inIndexInData, int inIncrement)
{
	const auto missing = [&](const char* inWhat) { TDDebug::Log(inWhat + std::to_string(inIndexInData), TDDebug::Mask::Achievements); };
	const TDGooglePlayAchievementsData* data = Instance().mData.Get();
	if (!data)
		return missing("Google Play Achievement data is null to update ");
	if (inIndexInData < 0 || inIndexInData >= std::ssize(data->_Achievements))
		return missing("Couldn't find the index ");
	const TDGooglePlayAchievements& category = data->_Achievements[static_cast<size_t>(inIndexInData)];
	if (category._Steps.empty())
		return missing("Couldn't find the achievement for the category ");

	const std::string key = Utilities::EncryptAndEncode(category._Category);
	const auto stored = Split(Preferences::Text(key, category._Steps.front()._AchievementId + ";0"), ";");
	const int64_t progress = stored.size() > 1 ? ParseWhole(stored[1]).value_or(0) : 0;
	const auto step = std::ranges::find(category._Steps, stored[0], &TDGooglePlayAchievementsInfo::_AchievementId);
	if (progress < 0 || step == category._Steps.end())
		return;

	const int64_t count = progress + inIncrement;
	const bool isReached = count >= step->_UnlockValue, isLast = step + 1 == category._Steps.end();
	const std::string& next = isReached && !isLast ? (step + 1)->_AchievementId : step->_AchievementId;
	Preferences::SetText(key, next + ";" + std::to_string(isReached && isLast ? -1 : count));
}
