#include "players/Balls.h"
#include "players/Matches.h"

#include "avatar/articles/SwazzleWardrobe.h"
#include "gameplay/kick/BallSystemManager.h"
#include "gameplay/powers/PowerupManager.h"
#include "gameplay/scenario/Occasion.h"
#include "player/profile/LocalPlayerData.h"
#include "player/profile/UserData.h"

static PowerupType PowerOf(const GameItem& inBall)				{ return PowerupManager::GetPowerupTypeForGameItemType(inBall.abilityType); }

void OwnBall::Take(const std::string& inBall, int inLevel)
{
	UserData::pInstance()->AddRewards(Rewards::InitializeItemRewards({inBall}), false);
	InventoryEntry& own = UserData::mPlayer().inventory.at(inBall);
	own.mLevel += (inLevel > 0 ? inLevel : std::max(own.level(), BallSystemManager::GetDataFor(inBall)->unlockAbilityLevel)) - own.level();
	SwazzleWardrobe::Wear(inBall);
}

OwnBall::OwnBall(ShotRunner& inShots, const std::string& inBall, int inLevel) : mShots(inShots), mBall(*BallSystemManager::GetDataFor(inBall))
{
	Occasion::Now().mType = MatchType::Career;						// in the levels all balls fly alike
	Take(inBall, inLevel);
	mShots.UsePowers({EnumName(PowerupType::Undefined)});
}

void OwnBall::Light() const											{ mShots.UsePowers({EnumName(PowerOf(mBall))}); }

std::vector<AssetOf<ScenarioData>> BallReport::Kicks(const std::string& inBall)
{
	constexpr size_t cEach = 6;										// of all
	const bool needsWind = PowerOf(*BallSystemManager::GetDataFor(inBall)) == PowerupType::AeroDynamic;
	const std::vector<std::string> all = MatchRunner::Kicks(true, true);
	std::vector<AssetOf<ScenarioData>> kicks;
	for (size_t i = 0; i < all.size(); ++i)
		if (const AssetOf<ScenarioData> kick = Assets::Find(all[i]); needsWind ? kick->_WindForce > 0.0f : i % cEach == cEach / 2)
			kicks.push_back(kick);
	return kicks;
}

BallReport BallReport::Play(ShotRunner& inShots, const AssetOf<ScenarioData>& inKick, const std::string& inBall, int inLevel, bool inIsLit)
{
	constexpr int cTries = 100, cShots = 100;
	const OwnBall ball(inShots, inBall, inLevel);
	if (inIsLit)
		ball.Light();
	const float worth = inIsLit && PowerOf(*BallSystemManager::GetDataFor(inBall)) == PowerupType::GoldenBall ? 2.0f : 1.0f;
	BallReport report{inBall, BallSystemManager::pCurrentBallLevel() + 1, inIsLit, {}, {}};
	KickRunner forGoal(inShots, inKick, {}, cTries, KickRunner::Wants::Goal), forPoints(inShots, inKick, {}, cTries, KickRunner::Wants::Points);
	for (const Shooter& shooter : cShooters)
	{
		float goals = 0.0f, points = 0.0f;
		for (const KickRunner::Try& shot : forGoal.Shots(forGoal.BestAim(shooter.mScatter), shooter.mScatter, cShots))
			goals += shot.mSucceeds ? 1.0f : 0.0f;
		for (const KickRunner::Try& shot : forPoints.Shots(forPoints.BestAim(shooter.mScatter), shooter.mScatter, cShots))
			points += worth * static_cast<float>(shot.mPoints);
		report.goals.push_back(goals / cShots);
		report.points.push_back(points / cShots);
	}
	return report;
}
