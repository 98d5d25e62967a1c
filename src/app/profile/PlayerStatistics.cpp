#include "app/profile/PlayerStatistics.h"

#include "app/configuration/GSConfiguration.h"
#include "app/profile/UserData.h"
#include "career/play/CareerModeMatch.h"
#include "framework/assets/ResourceManager.h"
#include "gameplay/scenario/ScenarioLogic.h"
#include "match/MatchLogic.h"
#include "match/StageManager.h"
#include "match/room/Player.h"
#include "match/room/TDMatch.h"
#include "match/versus/TurnBasedMatch.h"
#include "modes/levels/SwazzleManager.h"
#include "platform/device/Device.h"
#include "screens/arenas/UIGameInfo.h"
#include "screens/balls/UpgradeBallMainMenuTrigger.h"

REGISTER(PlayerStatistics)

namespace
{
	constexpr const char* cShots = "TotalShots";
	constexpr const char* cBlocked = "TotalGoalsBlocked";
	constexpr const char* cMatches = "TotalMatches";
	constexpr const char* cWon = "TotalMatchesWon";

	constexpr const char* cBallExperience = "BallExperience";		// from upgrades
	constexpr int cForGoal = 10, cForWin = 50;						// experience

	void Count(const char* inKey)									{ UserData::AddData(inKey, UserData::GetInt(inKey, 0) + 1); }

	/// The highest level for which the experience suffices; none without a table.
	std::optional<int> LevelFor(int inExperience)
	{
		std::optional<int> reached;
		for (const auto& [level, data] : GSConfiguration::mCatalog().levelData)
			if (inExperience >= data.xpRequired)
				reached = std::max(reached.value_or(level), level);
		return reached;
	}
}

void PlayerStatistics::Created()
{
	BaseBehaviour::Created();
	const auto count = [this](const char* inKey, bool inIsOpponent) {
		if (mMatchLogic->OpponentKicks() == inIsOpponent)
			Count(inKey);
	};
	ScenarioLogic::OnKick().Add(*this, [count] { count(cShots, false); });
	ScenarioLogic::OnGoal().Add(*this, [this](ScenarioLogic&, float, Vec2, int) {
		if (!mMatchLogic->OpponentKicks() && StageManager::CurrentMatchType() != MatchType::FREEKICK)
			++UserData::pInstance()->TotalGoals;
	});
	ScenarioLogic::OnMiss().Add(*this, [count](ScenarioLogic&) { count(cBlocked, true); });
	TurnBasedMatch::OnMatchEnded().Add(*this, &PlayerStatistics::HandleOnVersusEnded);
	CareerModeMatch::OnMatchEnded().Add(*this, [] { UserData::Save(); });
	if (UserData::HasKey(UserData::PLAYER_PIC_KEY))
		SetPicture(UserData::GetString(UserData::PLAYER_PIC_KEY, ""));
}

/// What the main menu offers to whoever has played matches.
void PlayerStatistics::Started()
{
	UpgradeBallMainMenuTrigger::Init();
	if (const auto invitation = Scenes::First<UIGameInfoNotification>(true))
		invitation->Initialize();
}

void PlayerStatistics::HandleOnVersusEnded()
{
	Count(cMatches);
	const Ref<TDMatch> match = TDMatch::pCurrentMatch();
	if (const Ref<Player> winner = match ? match->GetWinner() : Ref<Player>(); winner && winner->IsLocal)
		Count(cWon);
	UpgradeBallMainMenuTrigger::OnPostMatchScreen();
	UserData::Save();
}

void PlayerStatistics::AddBallExperience(int inAmount)
{
	if (inAmount > 0)
		UserData::AddData(cBallExperience, UserData::GetInt(cBallExperience, 0) + inAmount);
}

void PlayerStatistics::SetPlayerName(const std::string& inName)
{
	SwazzleManager::Instance().userData.PlayerName = inName;
	SwazzleManager::Save();
	UserData::mPlayer().SetDisplayName(inName);
}

void PlayerStatistics::SetPicture(const std::string& inName)
{
	UserData::AddData(UserData::PLAYER_PIC_KEY, inName);
	ResourceManager::Load("avatars/" + inName, ResourceCallback::Free([](ResourceEvent inEvent, const std::string&, const Asset& inPicture) {
		if (inEvent == ResourceEvent::COMPLETE && inPicture && inPicture.As<Texture>())
			UserData::OnPlayerPicDone(inPicture);
	}));
}

void PlayerStatistics::FillRecord()
{
	const SwazzleUserData& mode = SwazzleManager::Instance().userData;
	LocalPlayerData& player = UserData::mPlayer();
	player.SetDisplayName(mode.PlayerName);
	player.SetDisplayNameCanChange(true);
	if (const std::string locale = Device::Get().pFacts().mLocale; locale.find('-') != std::string::npos)		// "pt-BR"
		player.SetCountryCode(locale.substr(locale.rfind('-') + 1));
	player.totalMedalsEarned = mode.trophies;
	MatchLogic::StageName() = EnumName(static_cast<Stage>(std::max(player.arenaTier, 1) - 1));
	player.totalShots = UserData::GetInt(cShots, 0);
	player.totalGoals = UserData::pInstance()->TotalGoals;
	player.totalGoalsBlocked = UserData::GetInt(cBlocked, 0);
	player.totalMatches = UserData::GetInt(cMatches, 0);
	player.totalMatchesWon = UserData::GetInt(cWon, 0);
	player.xp = cForGoal * player.totalGoals + cForWin * player.totalMatchesWon + UserData::GetInt(cBallExperience, 0);
	player.level = LevelFor(player.xp).value_or(mode.LevelCompleted + 1);
	player.publicData[LocalPlayerData::FAVORITE_BALL_KEY] = mode.EquippedBall;

	player.PlayerData::totalBallsUnlocked = player.totalBallsUnlocked();
	const auto& items = GSConfiguration::mCatalog().gameItems;
	if (const auto ball = items.find(mode.EquippedBall); ball != items.end() && !ball->second.levels.empty())
	{
		const auto owned = player.inventory.find(mode.EquippedBall);
		const int rank = owned == player.inventory.end() ? 1 : owned->second.level();
		const GameItem::ItemLevel& level = ball->second.levels[static_cast<size_t>(std::clamp(rank, 1, static_cast<int>(ball->second.levels.size())) - 1)];
		const auto outOfTen = [](float inPercent) { return static_cast<int>(std::lround(inPercent / 10.0f)); };
		player.stats.SetStats(outOfTen(level.accuracy), outOfTen(level.speed), outOfTen(level.curve));
	}
}
