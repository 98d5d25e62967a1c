#pragma once

#include "framework/assets/ResourceTypes.h"
#include "framework/ioc/Command.h"
#include "modes/league/LeagueData.h"
#include "services/accounts/AccountManager.h"
#include "ui/messages/GameSignals.h"

/// Reads leagues, names and flags at the start of the game.
class CmdLoadLeaderBoardData : public Command
{
	void Execute() override;
	void LoadNext(size_t inFile);
	void Take(size_t inFile, const std::string& inText);

	Ref<LeaderBoardDataModel> mLeaderBoardDataModel;
	Ref<AvailableDummyNames> mAvailableDummyNames;
	Ref<AvailableFlagsModel> mAvailableFlagsModel;

	DESCRIBE(CmdLoadLeaderBoardData, TAG(InjectModel, mLeaderBoardDataModel), TAG(InjectModel, mAvailableDummyNames), TAG(InjectModel, mAvailableFlagsModel))
};

/// Opens the league: the board from the main screen, the popup from anywhere else.
class CmdShowLeaderboard : public Command
{
	void Execute() override;
	static void Open(bool inIsFromMainMenu, Ref<SigOnLeaderboardHidden> inHidden);

	bool mIsFromMainMenu = false;
	Ref<PVLeaderboardUserModel> mPVLeaderboardUserModel;
	Ref<SigOnLeaderboardHidden> mSigOnLeaderboardHidden;			// also when it can't be shown: somebody waits for it

	DESCRIBE(CmdShowLeaderboard, TAG(InjectParameter, mIsFromMainMenu), TAG(InjectModel, mPVLeaderboardUserModel), TAG(InjectSignal, mSigOnLeaderboardHidden))
};
