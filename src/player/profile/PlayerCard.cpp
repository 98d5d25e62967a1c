#include "player/profile/PlayerCard.h"

#include "framework/assets/ResourceManager.h"
#include "platform/core/Service.h"
#include "platform/device/Device.h"
#include "platform/render/Texture.h"
#include "player/configuration/GSConfiguration.h"
#include "player/configuration/records/MatchTypes.h"
#include "player/levels/SwazzleManager.h"
#include "player/profile/LocalPlayerData.h"
#include "player/profile/UserData.h"

namespace
{
	constexpr const char* cBallExperience = "BallExperience";		// from upgrades
	constexpr int cForGoal = 10, cForWin = 50;						// experience

	struct Chosen { std::string mStageName; };						// or none
}

int PlayerCard::ExperienceFor(int inGoals, int inWon)				{ return cForGoal * inGoals + cForWin * inWon; }

std::optional<int> PlayerCard::LevelFor(int inExperience)
{
	std::optional<int> reached;
	for (const auto& [level, data] : GSConfiguration::mCatalog().levelData)
		if (inExperience >= data.xpRequired)
			reached = std::max(reached.value_or(level), level);
	return reached;
}

PlayerData::Stats PlayerCard::StatsOf(const std::string& inBall, int inLevel)
{
	PlayerData::Stats stats;
	const auto& items = GSConfiguration::mCatalog().gameItems;
	const auto ball = items.find(inBall);
	if (ball == items.end() || ball->second.levels.empty())
		return stats;
	const GameItem::ItemLevel& level = ball->second.levels[static_cast<size_t>(std::clamp(inLevel, 1, static_cast<int>(ball->second.levels.size())) - 1)];
	const auto outOfTen = [](float inPercent) { return static_cast<int>(std::lround(inPercent / 10.0f)); };
	stats.SetStats(outOfTen(level.accuracy), outOfTen(level.speed), outOfTen(level.curve));
	return stats;
}

std::string PlayerCard::StageName()
{
	const std::string& chosen = State<Chosen>().mStageName;
	return chosen.empty() ? EnumName(static_cast<Stage>(std::max(UserData::mPlayer().arenaTier, 1) - 1)) : chosen;
}

void PlayerCard::StageName(const std::string& inName)				{ State<Chosen>().mStageName = inName; }

void PlayerCard::AddBallExperience(int inAmount)
{
	if (inAmount > 0)
		UserData::AddData(cBallExperience, UserData::GetInt(cBallExperience, 0) + inAmount);
}

void PlayerCard::SetPlayerName(const std::string& inName)
{
	SwazzleManager::Instance().userData.PlayerName = inName;
	UserData::mPlayer().SetDisplayName(inName);
}

void PlayerCard::SetPicture(const std::string& inName)
{
	UserData::AddData(UserData::PLAYER_PIC_KEY, inName);
	ResourceManager::Load("avatars/" + inName, ResourceCallback::Free([](ResourceEvent inEvent, const std::string&, const Asset& inPicture) {
		if (inEvent == ResourceEvent::COMPLETE && inPicture && inPicture.As<Texture>())
			UserData::OnPlayerPicDone(inPicture);
	}));
}

void PlayerCard::FillName()
{
	LocalPlayerData& player = UserData::mPlayer();
	player.SetDisplayName(SwazzleManager::Instance().userData.PlayerName);
	player.SetDisplayNameCanChange(true);
	if (const std::string locale = Device::Get().pFacts().mLocale; locale.find('-') != std::string::npos)		// "pt-BR"
		player.SetCountryCode(locale.substr(locale.rfind('-') + 1));
}

void PlayerCard::FillRecord()
{
	const SwazzleUserData& mode = SwazzleManager::Instance().userData;
	LocalPlayerData& player = UserData::mPlayer();
	FillName();
	player.totalMedalsEarned = mode.trophies;
	player.totalShots = UserData::GetInt(cShots, 0);
	player.totalGoals = UserData::pInstance()->TotalGoals;
	player.totalGoalsBlocked = UserData::GetInt(cBlocked, 0);
	player.totalMatches = UserData::GetInt(cMatches, 0);
	player.totalMatchesWon = UserData::GetInt(cWon, 0);
	player.xp = ExperienceFor(player.totalGoals, player.totalMatchesWon + UserData::GetInt(cCareerWon, 0)) + UserData::GetInt(cBallExperience, 0);
	player.level = LevelFor(player.xp).value_or(mode.LevelCompleted + 1);
	player.publicData[LocalPlayerData::FAVORITE_BALL_KEY] = mode.EquippedBall;

	player.PlayerData::totalBallsUnlocked = player.totalBallsUnlocked();
	const auto owned = player.inventory.find(mode.EquippedBall);
	player.stats = StatsOf(mode.EquippedBall, owned == player.inventory.end() ? 1 : owned->second.level());
}
