#include "gameplay/kick/BallSystemManager.h"

#include "avatar/articles/BallData.h"
#include "avatar/figure/AvatarManager.h"
#include "avatar/figure/Mannequin.h"
#include "framework/log/TDDebug.h"
#include "gameplay/input/FlickInterpreter.h"
#include "gameplay/kick/AimControlManager.h"
#include "gameplay/kick/KickHandler.h"
#include "gameplay/powers/PowerupManager.h"
#include "gameplay/scenario/Occasion.h"
#include "gameplay/scenario/ScenarioLogic.h"
#include "platform/core/Service.h"
#include "platform/core/Text.h"
#include "platform/scene/Scenes.h"
#include "player/configuration/GSConfiguration.h"
#include "player/profile/LocalPlayerData.h"
#include "player/profile/UserData.h"

REGISTER(BallSystemManager)

namespace
{
	struct Balls
	{
		std::vector<const GameItem*> mBalls;
	};

	const GameItem::ItemLevel cPlain{50.0, 50.0, 100.0};			// a rival's ball: his shots were tried out with it

	/// Index of the level that the player owns of an item, none when it isn't owned.
	std::optional<int> OwnedLevel(const std::string& inId)
	{
		const auto& inventory = UserData::mPlayer().inventory;
		const auto found = inventory.find(inId);
		return found == inventory.end() ? std::nullopt : std::optional(found->second.level() - 1);
	}

	const GameItem::ItemLevel& Level(const GameItem& inItem, int inIndex)
	{
		return inItem.levels[static_cast<size_t>(std::clamp(inIndex, 0, static_cast<int>(inItem.levels.size()) - 1))];
	}

	float Highest(float GameItem::ItemLevel::* inValue)
	{
		float highest = 0.0f;
		for (const GameItem* ball : BallSystemManager::pBalls())
			for (const GameItem::ItemLevel& level : ball->levels)
				highest = std::max(highest, level.*inValue);
		return highest;
	}
}

const GameItem* BallSystemManager::GetDataFor(const std::string& inId)		{ return GSConfiguration::FindItem(inId); }

const GameItem* BallSystemManager::GetEquippedBall()
{
	const Ref<BallData> ball = Mannequin::Instance().ball();
	return ball ? GetDataFor(ball->ID) : nullptr;
}

int BallSystemManager::pCurrentBallLevel()
{
	const Ref<BallData> ball = Mannequin::Instance().ball();
	return ball ? OwnedLevel(ball->ID).value_or(0) : 0;
}

const GameItem::ItemLevel* BallSystemManager::LevelOf(const GameItem* inBall)
{
	return inBall && !inBall->levels.empty() ? &Level(*inBall, pCurrentBallLevel()) : nullptr;
}

const std::vector<const GameItem*>& BallSystemManager::pBalls()
{
	auto& balls = State<Balls>().mBalls;
	if (balls.empty())
		for (const auto& [id, item] : GSConfiguration::mCatalog().gameItems)
			if (item.type == GameItem::ItemType::Ball)
				balls.push_back(&item);
	return balls;
}

float BallSystemManager::GetMaxSpeedStat()		{ return Highest(&GameItem::ItemLevel::speed); }
float BallSystemManager::GetMaxCurveStat()		{ return Highest(&GameItem::ItemLevel::curve); }
float BallSystemManager::GetMaxAccuracy()		{ return Highest(&GameItem::ItemLevel::accuracy); }

void BallSystemManager::Created()
{
	mKickHandler = Scenes::First<KickHandler>();
	if (!mKickHandler)
		return;
	mFlickInterpreter = mKickHandler->Get<FlickInterpreter>();
	AvatarManager::OnPlayerInitialized().Add(*this, &BallSystemManager::OnPlayerInitialized);
	ScenarioLogic::OnScenarioStart().Add(*this, [this](const std::string&, bool) { UseEquippedBall(); });
}

void BallSystemManager::OnPlayerInitialized()
{
	AvatarManager::OnPlayerInitialized().Remove(*this, &BallSystemManager::OnPlayerInitialized);
	if (Mannequin::HasInstance())
		Mannequin::Instance().OnBallEquipped.Add(*this, [this](const std::string&) { UseEquippedBall(); });
}

/// In the levels all balls fly alike, as their settings say.
void BallSystemManager::UseEquippedBall()
{
	const Occasion& now = Occasion::Now();
	if (now.mType == MatchType::NewCareerMode)
		return;
	if (now.mRivalKicks)
		Use(cPlain);
	else if (const GameItem* ball = GetEquippedBall())
	{
		if (AimControlManager::Instance())
			AimControlManager::SetCurrentBall(ball);
		UpdateBallStats(*ball);
	}
}

void BallSystemManager::SetRange(KickHandler& outKick, float inMetres)
{
	outKick.minNormalKickDistance = outKick.minNormalHeaderDistance = inMetres;
	outKick.maxNormalKickDistance = outKick.maxNormalHeaderDistance = inMetres * 1.15f;
}

void BallSystemManager::UpdateBallStats(const GameItem& inBall)
{
	if (inBall.levels.empty())
		return TDDebug::LogError("Levels for ball " + inBall._id + " are not populated, not updating stats for ball");

	const auto owned = OwnedLevel(inBall._id);
	if (owned && TDDebug::CanLog(TDDebug::Mask::Gameplay))
		TDDebug::LogError(Format("LevelIndex :: {0} article ID{1} Count{2}", *owned, inBall._id, inBall.levels.size()));
	Use(Level(inBall, owned.value_or(0)));
}

void BallSystemManager::Use(const GameItem::ItemLevel& inValues)
{
	if (mKickHandler)
		SetRange(*mKickHandler, RangeForSpeed(inValues.speed / 100.0f));
	if (mFlickInterpreter && !PowerupManager::PowerupIsActive(PowerupType::Banana))
	{
		mKickHandler->curlMaxForceX = mKickHandler->curlMaxForceY = CurlForCurve(inValues.curve / 100.0f);
		mFlickInterpreter->curlEnabled = inValues.curve > 0.0f;
	}
	if (AimControlManager::Instance() && !PowerupManager::PowerupIsActive(PowerupType::EagleEye))
		AimControlManager::OnAccuracySliderValueChange(inValues.accuracy);
}
