#include "modes/league/LeagueCommands.h"

#include "framework/assets/ResourceManager.h"
#include "framework/log/TDDebug.h"
#include "framework/util/JsonExtensions.h"
#include "framework/util/Utilities.h"
#include "modes/league/UiLeaderboard.h"
#include "platform/core/Service.h"
#include "player/levels/SwazzleManager.h"
#include "ui/panels/GuiManager.h"

namespace
{
	constexpr const char* cFiles[]{"leaderboard.json", "bot_names.json", "flags.json"};
	constexpr const char* cBoard = "fb1";
	constexpr const char* mAssetName = "strikoraui/Panel - Leaderboard_Popup";
	constexpr const char* mMainMenuLeaderBoardAssetName = "strikoraui/Panel - MainscreenLeaderboard";

	struct Leaderboards
	{
		Ref<UiLeaderboard> menuBoard, board;
	};
}

// Reading ------------------------------------------------------------------------------------------------------------

void CmdLoadLeaderBoardData::Execute()
{
	LoadNext(0);
}

void CmdLoadLeaderBoardData::LoadNext(size_t inFile)
{
	if (inFile == std::size(cFiles))
		return Release();
	ResourceManager::Load(cFiles[inFile], {*this, [this, inFile](ResourceEvent inEvent, const std::string& inPath, const Asset& inText) {
		if (inEvent == ResourceEvent::PROGRESS)
			return;
		const auto* text = inText ? inText.As<TextAsset>() : nullptr;
		if (text)
			Take(inFile, text->mText);
		else
			TDDebug::LogException("Couldn't load data for " + inPath);
		LoadNext(inFile + 1);
	}}, ResourceType::Text, {.mDontDestroyOnLoad = true});
}

void CmdLoadLeaderBoardData::Take(size_t inFile, const std::string& inText)
{
	if (inFile == 1)
		mAvailableDummyNames->DummyNames = FromJson<StringArray>(inText).value_or(StringArray());
	if (inFile == 2)
		mAvailableFlagsModel->flagNameCodes = FromJson<StringArray>(inText).value_or(StringArray());
	if (inFile != 0)
		return;
	LeaderBoardPromotionData& leagues = mLeaderBoardDataModel->_LeaderBoardPromotionData;
	leagues = FromJson<LeaderBoardPromotionData>(inText).value_or(LeaderBoardPromotionData());
	SwazzleUserData& profile = SwazzleManager::Instance().userData;
	if (!profile.playerLeague.empty() || leagues.leaderBoardLeagueDatas.empty())
		return;
	profile.playerLeague = leagues.leaderBoardLeagueDatas.front().leagueName;
	profile.playerLeagueId = leagues.leaderBoardLeagueDatas.front().leagueId;
}

// Opening ------------------------------------------------------------------------------------------------------------

void CmdShowLeaderboard::Execute()
{
	const bool isFromMainMenu = mIsFromMainMenu;
	if (AccountManager::HasLoggedIn())								// a score of 0 changes nothing, and brings the stored one
		AccountManager::UpdateUserScore(cBoard, 0, {*this, [this, isFromMainMenu](const AccountManager::Score& inScore) {
			if (inScore)
				mPVLeaderboardUserModel->_LeaderboardUserScore = inScore;
			Open(isFromMainMenu, mSigOnLeaderboardHidden);
		}});
	else
		Open(isFromMainMenu, mSigOnLeaderboardHidden);
	Release();
}

void CmdShowLeaderboard::Open(bool inIsFromMainMenu, Ref<SigOnLeaderboardHidden> inHidden)
{
	const auto slot = inIsFromMainMenu ? &Leaderboards::menuBoard : &Leaderboards::board;
	if (const Ref<UiLeaderboard> board = State<Leaderboards>().*slot)
		return board->Show(true);
	ResourceManager::Load(inIsFromMainMenu ? mMainMenuLeaderBoardAssetName : mAssetName, ResourceCallback::Free([=](ResourceEvent inEvent, const std::string& inPath, const Asset& inPanel) {
		if (inEvent == ResourceEvent::PROGRESS)
			return;
		const Ref<UiLeaderboard> board = inPanel ? Utilities::Instantiate<UiLeaderboard>(inPanel, "Leaderboard", GuiManager::Instance()._Root) : Ref<UiLeaderboard>();
		if (!board)
		{
			TDDebug::LogError("Not loaded " + inPath, TDDebug::Mask::None, TDDebug::Priority::High);
			return inHidden->Dispatch();
		}
		board->_IsMainMenu = inIsFromMainMenu;
		State<Leaderboards>().*slot = board;
		board->Show(true);
	}));
}
