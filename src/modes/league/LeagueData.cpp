#include "modes/league/LeagueData.h"

#include "framework/util/JsonExtensions.h"
#include "match/versus/OtherPlayers.h"
#include "platform/core/Random.h"
#include "platform/data/Preferences.h"

#include <algorithm>

const LeaderBoardLeagueData* LeaderBoardPromotionData::Find(int inLeagueId) const
{
	const auto found = std::ranges::find(leaderBoardLeagueDatas, inLeagueId, &LeaderBoardLeagueData::leagueId);
	return found == leaderBoardLeagueDatas.end() ? nullptr : &*found;
}

const LeaderBoardLeagueData* LeaderBoardPromotionData::Find(std::string_view inName) const
{
	const auto found = std::ranges::find(leaderBoardLeagueDatas, inName, &LeaderBoardLeagueData::leagueName);
	return found == leaderBoardLeagueDatas.end() ? nullptr : &*found;
}

const LeaderBoardLeagueData* LeaderBoardPromotionData::ForTrophies(int inTrophies) const
{
	for (const LeaderBoardLeagueData& league : leaderBoardLeagueDatas)
		if (league.leagueTrophiesRequiredToPass > inTrophies)
			return &league;
	return leaderBoardLeagueDatas.empty() ? nullptr : &leaderBoardLeagueDatas.back();
}

int LeaderBoardPromotionData::TrophiesFor(float inSeconds) const
{
	for (const LeaderboardTophiesRules& rule : leaderboardTophiesRules)
		if (rule.timeTaken > inSeconds)
			return rule.trophiesCount;
	return leaderboardTophiesRules.empty() ? 0 : leaderboardTophiesRules.back().trophiesCount;
}

// The table ----------------------------------------------------------------------------------------------------------

/// What somebody has hung onto a name that was taken: "77", " S.".
static std::string_view EndingOf(std::string_view inName)			{ return inName.substr(std::min(inName.find_first_of(" _0123456789"), inName.size())); }

/// Nobody is there twice, and no two of those who are seen together end alike.
static std::vector<std::string> ChooseNames(std::vector<std::string> inNames, const std::vector<LeagueBotData>& inBefore, int inLeagueId)
{
	constexpr std::ptrdiff_t cTogether = 10;
	const float strength = 2.0f * static_cast<float>(inLeagueId) - 1.5f;		// between the two that fit the league best
	Random::Shuffle(inNames);
	std::ranges::stable_sort(inNames, {}, [strength](const std::string& n) { return std::abs(static_cast<float>(OtherPlayers::StrengthOf(n)) - strength); });
	const auto known = std::ranges::stable_partition(inNames, [&](const std::string& n) { return std::ranges::find(inBefore, n, &LeagueBotData::_BotName) == inBefore.end(); }).begin();
	for (auto next = inNames.begin(); next != inNames.end(); ++next)
	{
		const std::ranges::subrange near(next - std::min(cTogether - 1, next - inNames.begin()), next);
		const auto differs = [&](const std::string& n) { return EndingOf(n).empty() || std::ranges::find(near, EndingOf(n), EndingOf) == near.end(); };
		const auto end = next < known ? known : inNames.end();		// they come last
		if (const auto found = std::find_if(next, end, differs); found != end)
			std::iter_swap(next, found);
	}
	return inNames;
}

LeagueBots LeagueBots::GenerateRandomBotData(const LeaderBoardLeagueData& inLeague, const std::vector<std::string>& inNames, const std::vector<LeagueBotData>& inBefore)
{
	const std::vector<std::string> names = ChooseNames(inNames, inBefore, inLeague.leagueId);
	const float range = static_cast<float>(inLeague.leagueTrophiesRequiredToPass - 1 - inLeague.leagueStartingTrophies);

	LeagueBots bots;
	for (int rank = 1; rank <= inLeague.botsCount; ++rank)
	{
		const float height = 1.0f - (static_cast<float>(rank) - Random::Value()) / static_cast<float>(inLeague.botsCount);
		const int trophies = inLeague.leagueStartingTrophies + static_cast<int>(range * height * height);
		const auto index = static_cast<size_t>(rank - 1);
		bots.leagueBotsData.push_back({names.empty() ? "" : names[index % names.size()], rank, trophies, ""});
	}
	return bots;
}

void LeagueBots::PlayOn(const LeaderBoardLeagueData& inLeague)
{
	constexpr int cMost = 2;										// less than any level brings the player
	const int end = inLeague.leagueTrophiesRequiredToPass - 1;
	const float lastPart = static_cast<float>(end - inLeague.leagueStartingTrophies) / 3.0f;		// there they win more and more seldom: the best would all wait at the end
	int above = end;
	for (LeagueBotData& bot : leagueBotsData)
	{
		const bool wins = Random::Value() * lastPart < static_cast<float>(end - bot._BotTrophies);
		above = bot._BotTrophies = std::min(bot._BotTrophies + (wins ? Random::Whole(0, cMost + 1) : 0), above);
	}
}

bool LeagueBots::PlayUntil(int64_t inDay, const LeaderBoardLeagueData& inLeague)
{
	constexpr int64_t cLongest = 30;								// days; then they rest, too
	const int64_t days = lastDay == 0 ? 0 : std::clamp(inDay - lastDay, int64_t{0}, cLongest);
	for (int64_t day = 0; day < days; ++day)
		PlayOn(inLeague);
	return std::exchange(lastDay, inDay) != inDay;
}

LeagueBots LeagueBots::Stored(const std::string& inLeagueName)
{
	const std::string stored = Preferences::Text(inLeagueName);
	return stored.empty() ? LeagueBots() : FromJson<LeagueBots>(stored).value_or(LeagueBots());
}

void LeagueBots::Store(const std::string& inLeagueName) const
{
	Preferences::SetText(inLeagueName, ToJson(*this));
}

std::optional<int> LeagueBots::IndexFor(int inTrophies) const
{
	const auto passed = std::ranges::find_if(leagueBotsData, [&](const LeagueBotData& bot) { return bot._BotTrophies <= inTrophies; });
	return passed == leagueBotsData.end() ? std::nullopt : std::optional(static_cast<int>(passed - leagueBotsData.begin()));
}

void LeagueBots::ShiftBotsRank(int inOldRank, int inNewIndex)
{
	const int step = inOldRank <= inNewIndex ? 1 : -1;
	for (int i = std::clamp(inOldRank, 1, static_cast<int>(leagueBotsData.size())) - 1; i != inNewIndex; i += step)
	{
		leagueBotsData[static_cast<size_t>(i)] = leagueBotsData[static_cast<size_t>(i + step)];
		leagueBotsData[static_cast<size_t>(i)]._BotRank = i + 1;
	}
}
