#pragma once

#include "devtools/IConsole.h"

enum class WebServiceEvent;

/// "lb": enters made-up players into the league's tables and asks them, for tests with the web service.
///
/// Made-up players are taken from "RandomNames.txt" in the persistent folder: "Ann:5d2f,Bob:77a0".
class LeaderboardConsole : public IConsole
{
public:
	LeaderboardConsole() : IConsole("lb", "Most of the commands work only for FB users") { }
	bool		OnExecute(const Words& inArgs, const std::string& inBaseCommand) override;

	// Answers of the web service: to the console, the log and some to a file.
	static void	OnRemovedFromBlacklist(WebServiceEvent inEvent, const std::string& inData);
	static void	OnAddedToBlacklist(WebServiceEvent inEvent, const std::string& inData);
	static void	OnPostToGlobalLeaderboard(WebServiceEvent inEvent, const std::string& inData);
	static void	OnGetGlobalLeaderboard(WebServiceEvent inEvent, const std::string& inData);
	static void	OnGetGlobalLeaderboardLeaders(WebServiceEvent inEvent, const std::string& inData);
	static void	OnGetNearbyPlayers(WebServiceEvent inEvent, const std::string& inData);
	static void	OnGetFriendsGlobalLeaderboard(WebServiceEvent inEvent, const std::string& inData);
	static void	OnDeleteLeaderboard(WebServiceEvent inEvent, const std::string& inData);
	static void	OnRemoveUserFromleaderboard(WebServiceEvent inEvent, const std::string& inData);
	static void	OnGetLastWeekWinners(WebServiceEvent inEvent, const std::string& inData);
	static void	OnZoneLbReset(WebServiceEvent inEvent, const std::string& inData);

	DESCRIBE(LeaderboardConsole, BASE(IConsole))

private:
	struct Command;
	static const Command cCommands[];

	static void	PostRandom(const Words& inWords, bool inZoned);
	static void	PostFriends(const Words& inWords);
	static void	GetRank(const Words& inWords);
};
