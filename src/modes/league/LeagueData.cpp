#include "modes/league/LeagueData.h"

#include "framework/util/JsonExtensions.h"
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
	return nullptr;
}

int LeaderBoardPromotionData::TrophiesFor(float inSeconds) const
{
	for (const LeaderboardTophiesRules& rule : leaderboardTophiesRules)
		if (rule.timeTaken > inSeconds)
			return rule.trophiesCount;
	return leaderboardTophiesRules.empty() ? 0 : leaderboardTophiesRules.back().trophiesCount;
}

// The table ----------------------------------------------------------------------------------------------------------

LeagueBots LeagueBots::GenerateRandomBotData(const LeaderBoardLeagueData& inLeague, const std::vector<std::string>& inNames, const std::vector<std::string>& inFlags)
{
	static constexpr int gaps[]{5, 10, 15, 20};
	const auto any = [](const auto& inList) { return inList.empty() ? std::string() : inList[static_cast<size_t>(Random::Whole(0, static_cast<int>(inList.size())))]; };

	LeagueBots bots;
	int above = inLeague.leagueTrophiesRequiredToPass;
	for (int rank = 1; rank <= inLeague.botsCount; ++rank)
	{
		int trophies = above - gaps[Random::Whole(0, std::size(gaps))];
		if (trophies <= 0)
			trophies = above - gaps[0];
		above = std::clamp(trophies, 0, inLeague.leagueTrophiesRequiredToPass);
		bots.leagueBotsData.push_back({any(inNames), rank, above, any(inFlags)});
	}
	return bots;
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
	const int last = static_cast<int>(leagueBotsData.size()) - 1;
	for (int i = inOldRank <= inNewIndex ? last : std::min(inOldRank - 1, last); i > inNewIndex; --i)
	{
		leagueBotsData[static_cast<size_t>(i)] = leagueBotsData[static_cast<size_t>(i - 1)];
		leagueBotsData[static_cast<size_t>(i)]._BotRank = i + 1;
	}
}
