#include "devtools/LeaderboardConsole.h"

#include "career/map/CareerMap.h"
#include "devtools/DebugConsole.h"
#include "devtools/UiConsole.h"
#include "framework/util/FileUtilities.h"
#include "services/friends/FacebookManager.h"
#include "services/web/WSLeague.h"

REGISTER(LeaderboardConsole)

namespace
{
	using Words = IConsole::Words;

	/// "w" is the table of the week, "a" that of all times where there is one; any other word means the day's.
	const std::string& Table(const std::string& inWord, bool inAllTime = false)
	{
		return inWord == "w" ? WSLeague::pWeeklyLeaderboard() : inAllTime && inWord == "a" ? WSLeague::pAllTimeLeaderboard() : WSLeague::pDailyLeaderboard();
	}

	std::string AnyCountry()
	{
		static constexpr const char* cCountries[] = {"IN", "US", "AU", "CA", "BR", "JP", "NZ"};
		return Random::AnyOf(cCountries);
	}

	WebServiceEventHandler To(void (*inHandler)(WebServiceEvent, const std::string&))	{ return WebServiceEventHandler::Free(inHandler); }

	void Keep(WebServiceEvent inEvent, const std::string& inData, const char* inText, const char* inFile = nullptr)
	{
		if (inEvent != WebServiceEvent::COMPLETE)
			return;
		if (inFile)
			FileUtilities::WriteToFile(inFile, inData);
		DebugConsole::Tell(inText + inData);
	}
}

/// A line of so many words; with another number of them the usage is shown. Words after "lb".
struct LeaderboardConsole::Command
{
	const char* mName;
	const char* mKind;												// the second word, or none
	size_t mWords;													// 0: any number
	const char* mUsage;
	void (*mRun)(const Words& inWords);
};

const LeaderboardConsole::Command LeaderboardConsole::cCommands[] = {
	{"post", "zone", 5, "Error: \nUsage Zone : lb post zone {lbname} {totalwinnings} {zone}", [](const Words& w) {
		const int winnings = Whole(w[3]);
		UiConsole::WriteLine(Format("Posting to global leaderboard, totalWinnings : {0}", winnings));
		WSLeague::PostToZonedLeaderboard(Table(w[2], true), winnings, w[4], To(&OnPostToGlobalLeaderboard));
	}},
	{"post", "glb", 6, "Error: \nUsage GlobalLeaderboard : lb post glb {lbname} {accumulatedScore} {roundScore} {goals}", [](const Words& w) {
		WSLeague::PostToGlobalLeaderboard(Table(w[2], true), Whole(w[3]), Whole(w[4]), Whole(w[5]), To(&OnPostToGlobalLeaderboard));
	}},
	{"post", nullptr, 1, "Error: \nUsage For Zone : lb post zone {lbname} {totalwinnings} {zone} \n or \n For GlobalLeaderboard : lb post glb {lbname} {accumulatedScore} {roundScore} {goals}",
		[](const Words&) { }},
	{"pstrnd", "zone", 7, "Error: \nUsage Zone : lb pstrnd zone {lbname} {count} {min} {max} {zone}", [](const Words& w) { PostRandom(w, true); }},
	{"pstrnd", "glb", 8, "Error: \nUsage GlobalLeaderboard : lb pstrnd glb {lbname} {count} {min} {max} {roundScore} {goals}", [](const Words& w) { PostRandom(w, false); }},
	{"pstrnd", nullptr, 1, "Error: \nUsage For Zone : lb pstrnd zone {lbname} {count} {min} {max} {zone} \n or \n For GlobalLeaderboard : lb pstrnd glb {lbname} {count} {min} {max} {roundScore} {goals}",
		[](const Words&) { }},
	{"postfriends", nullptr, 4, "Error: enter min & max score range. \nUsage : lb postfriends w/d 200 2000", &PostFriends},
	{"get", nullptr, 0, nullptr, &GetRank},
	{"leaders", nullptr, 3, "Error: enter page. \nUsage : lb leaders d/w 1", [](const Words& w) {
		const int page = Whole(w[2]);
		UiConsole::WriteLine(Format("getting global leaderboard leaders for page : {0}", page));
		WSLeague::GetGlobalLeaderboardLeaders(Table(w[1]), page, To(&OnGetGlobalLeaderboardLeaders));
	}},
	{"nearby", nullptr, 2, "Error: enter \nUsage : lb nearby d/w", [](const Words& w) {
		UiConsole::WriteLine("getting nearby players.");
		WSLeague::GetNearbyPlayers(Table(w[1]), To(&OnGetNearbyPlayers));
	}},
	{"friends", nullptr, 2, "Error: enter \nUsage : lb friends d/w", [](const Words& w) {
		UiConsole::WriteLine("getting global leaderboard of friends.");
		WSLeague::GetFriendsGlobalLeaderboard(Table(w[1]), To(&OnGetFriendsGlobalLeaderboard));
	}},
	{"delete", nullptr, 2, "Error: enter leaderboard name to delete. \nUsage : lb delete D/W", [](const Words& w) {
		const std::string table = w[1] == "w" || w[1] == "d" ? Table(w[1]) : CareerMap::LevelLBName + w[1];
		UiConsole::WriteLine("Deleting global leaderboard : " + table);
		WSLeague::DeleteGlobalLeaderboard(table, To(&OnDeleteLeaderboard));
	}},
	{"remove", nullptr, 2, "Error: enter leaderboard name from which to remove the player. \nUsage : lb remove D/W", [](const Words& w) {
		UiConsole::WriteLine("Removing current player from global leaderboard : " + Table(w[1]));
		WSLeague::RemoveUserFromleaderboard(Table(w[1]), Utilities::GetUUID(), To(&OnRemoveUserFromleaderboard));
	}},
	{"rmzone", nullptr, 3, "Usage : lb rmzone zoneName uuid", [](const Words& w) {
		UiConsole::WriteLine("Removing from zoned leaderboard : " + w[1]);
		WSLeague::RemoveUserFromleaderboard(w[1], w[2], To(&OnRemoveUserFromleaderboard));
	}},
	{"kick", nullptr, 3, "Error: enter leaderboard name from which to kick the player. \nUsage : lb kick D/W uuid", [](const Words& w) {
		UiConsole::WriteLine("Removing current player from global leaderboard : " + Table(w[1]));
		WSLeague::RemoveUserFromleaderboard(Table(w[1]), w[2], To(&OnRemoveUserFromleaderboard));
	}},
	{"ban", nullptr, 3, "Error: enter leaderboard name & uuid. \nUsage : lb ban D/W uuid", [](const Words& w) {
		UiConsole::WriteLine("Adding " + w[2] + " to blackList of " + Table(w[1]));
		WSLeague::AddToBlackList(Table(w[1]), w[2], To(&OnAddedToBlacklist));
	}},
	{"unban", nullptr, 3, "Error: enter leaderboard name & uuid. \nUsage : lb unban D/W uuid", [](const Words& w) {
		UiConsole::WriteLine("Removing " + w[2] + " from blackList of " + Table(w[1]));
		WSLeague::RemoveFromBlackList(Table(w[1]), w[2], To(&OnRemovedFromBlacklist));
	}},
	{"lw", nullptr, 2, "Error: enter leaderboard name from which to get last week winners. \nUsage : lb lw D/W", [](const Words& w) {
		WSLeague::GetLastWeekWinners(Table(w[1]), To(&OnGetLastWeekWinners));
	}},
	{"rstzonelb", nullptr, 0, nullptr, [](const Words&) { WSLeague::ResetZonedLB(To(&OnZoneLbReset)); }},
};

bool LeaderboardConsole::OnExecute(const Words& inArgs, const std::string&)
{
	static constexpr std::pair<std::string_view, const char*> cShort[] = {{"del", "delete"}, {"rm", "remove"}, {"lastweek", "lw"}};
	std::string name = inArgs.front();
	for (const auto& [word, whole] : cShort)
		if (name == word)
			name = whole;
	const std::string kind = inArgs.size() > 1 ? inArgs[1] : std::string();
	const auto command = std::ranges::find_if(cCommands, [&](const Command& c) { return name == c.mName && (!c.mKind || kind == c.mKind); });
	if (command == std::end(cCommands))
		Refuse(inArgs);
	else if (command->mWords == 0 || inArgs.size() == command->mWords)
		command->mRun(inArgs);
	else
		UiConsole::WriteLine(command->mUsage);
	return true;
}

void LeaderboardConsole::PostRandom(const Words& inWords, bool inZoned)
{
	const std::string& table = Table(inWords[2], true);
	const int count = Whole(inWords[3]), lowest = Whole(inWords[4]), highest = Whole(inWords[5]);
	const int roundScore = inZoned ? 0 : Whole(inWords[6]), goals = inZoned ? 0 : Whole(inWords[7]);
	constexpr const char* cFile = "RandomNames.txt";
	if (!FileUtilities::FileExists(cFile))
		throw std::runtime_error(std::string("there is no file ") + cFile);
	std::vector<std::string> players = Split(FileUtilities::ReadFromFile(cFile), ",");
	Utilities::ShuffleList(players);
	players.resize(std::min(players.size(), static_cast<size_t>(std::max(count, 0))));

	for (const std::string& player : players)
	{
		const int score = Random::Whole(lowest, highest);
		UiConsole::WriteLine(Format("Posting to global leaderboard score : {0}", score));
		const size_t colon = player.find(':');
		const std::string name(Trim(player.substr(0, colon)));
		const std::string uuid = colon == std::string::npos ? std::string() : std::string(Trim(player.substr(colon + 1)));
		if (inZoned)
			WSLeague::PostToZonedLeaderboardRandom(table, score, name, AnyCountry(), inWords[6], name);
		else
			WSLeague::PostToGlobalLeaderboardRandom(table, score, roundScore, goals, name, AnyCountry(), uuid);
	}
}

void LeaderboardConsole::PostFriends(const Words& inWords)
{
	const int lowest = Whole(inWords[2]), highest = Whole(inWords[3]);
	const FacebookManager& network = FacebookManager::Instance();
	for (const std::string& id : network.GetGameFriendIDs(false))
	{
		const int score = Random::Whole(lowest, highest);
		UiConsole::WriteLine(Format("Posting to global friend leaderboard, score : {0}", score));
		WSLeague::PostToGlobalLeaderboardRandom(Table(inWords[1]), score, 250, Random::Whole(25, 100), network.GetFBNameByID(id), AnyCountry(), id);
	}
}

void LeaderboardConsole::GetRank(const Words& inWords)
{
	if (inWords.size() < 3 || (inWords[1] != "zone" && inWords[1] != "glb"))
		return Refuse(inWords);
	UiConsole::WriteLine("getting my rank in global leaderboard");
	const std::string& table = Table(inWords[2], true);
	const WebServiceEventHandler handler = To(&OnGetGlobalLeaderboard);
	if (inWords[1] == "glb" && inWords.size() == 4)
		WSLeague::GetGlobalLeaderboardRank(table, inWords[3], handler);
	else if (inWords[1] == "zone" && inWords.size() == 4)
		WSLeague::GetZonedLeaderboardRank(table, inWords[3], handler);
	else if (inWords[1] == "zone" && inWords.size() == 5)
		WSLeague::GetZonedLeaderboardRank(table, inWords[3], inWords[4], handler);
}

// Answers -------------------------------------------------------------------------------------------------------------

void LeaderboardConsole::OnRemovedFromBlacklist(WebServiceEvent inEvent, const std::string& inData)			{ Keep(inEvent, inData, "OnRemovedFromBlacklist result : "); }
void LeaderboardConsole::OnAddedToBlacklist(WebServiceEvent inEvent, const std::string& inData)				{ Keep(inEvent, inData, "OnAddedToBlacklist result : "); }
void LeaderboardConsole::OnPostToGlobalLeaderboard(WebServiceEvent inEvent, const std::string& inData)		{ Keep(inEvent, inData, "Post to global leaderbord result : "); }
void LeaderboardConsole::OnGetGlobalLeaderboard(WebServiceEvent inEvent, const std::string& inData)			{ Keep(inEvent, inData, "Get Leaderboard result : ", "MyRank.txt"); }
void LeaderboardConsole::OnGetNearbyPlayers(WebServiceEvent inEvent, const std::string& inData)				{ Keep(inEvent, inData, "OnGetNearbyPlayers result : ", "NearByPlayers.txt"); }
void LeaderboardConsole::OnGetFriendsGlobalLeaderboard(WebServiceEvent inEvent, const std::string& inData)	{ Keep(inEvent, inData, "GetFriendsGlobalLeaderboard result : ", "Friends.txt"); }
void LeaderboardConsole::OnDeleteLeaderboard(WebServiceEvent inEvent, const std::string& inData)			{ Keep(inEvent, inData, "OnDeleteLeaderboard result : "); }
void LeaderboardConsole::OnRemoveUserFromleaderboard(WebServiceEvent inEvent, const std::string& inData)	{ Keep(inEvent, inData, "OnRemoveUserFromleaderboard result : "); }
void LeaderboardConsole::OnGetLastWeekWinners(WebServiceEvent inEvent, const std::string& inData)			{ Keep(inEvent, inData, "OnGetLastWeekWinners result : ", "LastWeek.txt"); }

void LeaderboardConsole::OnGetGlobalLeaderboardLeaders(WebServiceEvent inEvent, const std::string& inData)
{
	if (inEvent != WebServiceEvent::COMPLETE)
		return;
	FileUtilities::WriteToFile("Leaders.txt", inData);
	Log::Error("Get Leaderboard leaders result : " + inData);		// too long for the console
}

void LeaderboardConsole::OnZoneLbReset(WebServiceEvent inEvent, const std::string&)
{
	if (inEvent == WebServiceEvent::COMPLETE)
		Log::Info("Zone LB Reset is completed");
	else if (inEvent == WebServiceEvent::ERROR)
		Log::Info(" Zone LB Reset failed");
}
