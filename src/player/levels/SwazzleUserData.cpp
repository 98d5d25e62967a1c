#include "player/levels/SwazzleUserData.h"

#include "framework/util/JsonExtensions.h"
#include "framework/util/NewerMembers.h"
#include "framework/util/Utilities.h"
#include "platform/core/Service.h"
#include "platform/data/Preferences.h"
#include "player/configuration/GSConfiguration.h"

static constexpr const char* cLastStart = "SAVEUSERDATA.last";		// as it was read then, in case the newer one is damaged

SwazzleUserData::SwazzleUserData(int inLevel, int inTotalScore, std::string inPlayerName, int inCurrency, int inInitialLives)
	: PlayerName(std::move(inPlayerName)), LevelCompleted(inLevel), mTotalCurrency(inCurrency), Lives(inInitialLives), TotalScore(inTotalScore)
{
}

SwazzleUserData SwazzleUserData::GetUserData(int inCurrency, const std::string& inName, int inReviveCount)
{
	for (const char* key : {SAVEUSERDATA, cLastStart})
	{
		const std::string stored = Preferences::Text(key);
		auto profile = stored.empty() ? std::nullopt : FromJson<SwazzleUserData>(stored);
		if (!profile)
			continue;
		Preferences::SetText(cLastStart, stored);
		State<NewerMembers>().Find(stored, SwazzleUserData::StaticClass());
		return std::move(*profile);
	}
	return {0, 0, inName, inCurrency, inReviveCount};
}

std::string SwazzleUserData::Text() const							{ return State<NewerMembers>().AddTo(ToJson(*this)); }

void SwazzleUserData::AddLives(int inLives)
{
	Lives += inLives;
	OnLivesUpdated(Lives);
}

void SwazzleUserData::SetTrophies(int inTrophies)
{
	trophies += inTrophies;
}

void SwazzleUserData::UpdatePlayerRank(int inRank)
{
	playerLeagueRank = inRank;
}

void SwazzleUserData::UpdatePlayerLeague(std::string inLeague)
{
	playerLeague = std::move(inLeague);
}

void SwazzleUserData::UpdateBalance(int inRewardAmount)
{
	sc_balance += inRewardAmount;
	OnSoftCurrencyUpdated(sc_balance);
}

std::string SwazzleUserData::GetLangaugeCode()
{
	if (SelectedLanguage.empty())
	{
		const std::string own = Utilities::GetDeviceLanguageCode();
		SelectedLanguage = GSConfiguration::mCatalog().supportedLanguages.contains(own) ? own : "en";
	}
	return SelectedLanguage;
}

Value SwazzleUserData::GetMiscUserData(const std::string& inKey) const
{
	const auto found = MiscUserData.find(inKey);
	return found == MiscUserData.end() ? Value() : found->second;
}

std::vector<int> SwazzleUserData::GetMiscUserArrayData(const std::string& inKey) const
{
	const Value stored = GetMiscUserData(inKey);
	std::vector<int> numbers;
	if (stored.pKind() == ValueKind::List)
		for (const Value& number : stored.GetList())
			numbers.push_back(static_cast<int>(number.AsWhole()));
	return numbers;
}
