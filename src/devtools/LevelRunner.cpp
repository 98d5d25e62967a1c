#include "devtools/LevelRunner.h"

#include "framework/assets/ResourceManager.h"
#include "gameplay/scenario/ScenarioScoreRecord.h"
#include "gameplay/targets/Collectible.h"
#include "modes/levels/CareerModeLevel.h"
#include "modes/levels/CareerModeUtility.h"
#include "platform/core/Engine.h"
#include "platform/core/Random.h"
#include "platform/core/Text.h"
#include "platform/data/Bundle.h"
#include "platform/render/Camera.h"
#include "platform/scene/Scenes.h"

#include <numeric>

namespace
{
	constexpr float cHalfMouth = 3.5f, cHeight = 2.3f;				// metres
	constexpr float cScatter = 1.0f;								// metres beside what was aimed at
	constexpr float cMostBend = 0.25f;								// of a swipe, in parts of the view's width
	constexpr int cPoints = 8;
	constexpr int cFramesToLoad = 600;

	struct Swipe
	{
		Vec2 mAim;													// on the goal line
		float mBend = 0.0f;
	};

	/// Every second one is straight.
	Swipe RandomSwipe(int inNumber, const ScenarioData& inKick, const std::vector<Vec3>& inTarget)
	{
		const auto either = [](float inSize) { return Random::Between(-inSize, inSize); };
		Swipe swipe{{either(cHalfMouth), Random::Between(0.2f, cHeight)}, inNumber % 2 == 0 ? 0.0f : either(cMostBend)};
		if (!inTarget.empty())
		{
			const Vec3 item = Blend(inTarget.front(), inTarget.back(), Random::Value()), from = inKick.playerPosition;
			const float beyond = item.z / (from.z - item.z);		// part of the way that is left behind it
			swipe.mAim = {item.x + (item.x - from.x) * beyond + either(cScatter), item.y + either(cScatter)};
		}
		return swipe;
	}

	/// The way of what this kick has to hit, or none.
	std::vector<Vec3> Target()
	{
		for (const Ref<Collectible>& item : Scenes::All<Collectible>())
			if (item->pData()._CollectibleType != CollectibleType::CollectableColor || item->pData()._CollectibleSubType == CurrentRound::ColorAfter(0))
				return item->pData()._MovementPos;
		return {};
	}

	/// As `ShotRunner` reads it, seen from where the player aims.
	std::string Finger(const Swipe& inSwipe, const ScenarioData& inKick)
	{
		const Camera& eye = *Camera::pMain();
		const Vec2 from = eye.WorldToViewport(inKick.playerPosition + Vec3{0.0f, 0.11f, 0.0f}).XY(), to = eye.WorldToViewport({inSwipe.mAim.x, inSwipe.mAim.y, 0.0f}).XY();
		std::string finger;
		for (int i = 0; i <= cPoints; ++i)
		{
			const float part = static_cast<float>(i) / cPoints;
			const Vec2 place = from + (to - from) * part;
			finger += Format("{0}{1:0.000}:{2:0.0000}:{3:0.0000}", i == 0 ? "" : " ", 0.2f * part, place.x + inSwipe.mBend * 4.0f * part * (1.0f - part), place.y);
		}
		return finger;
	}

	/// The same ones in each run.
	std::vector<std::string> RandomFingers(const ScenarioData& inKick, int inCount)
	{
		const std::vector<Vec3> target = Target();
		std::vector<std::string> fingers;
		for (int i = 0; i < inCount; ++i)
		{
			Random::Seed(static_cast<uint64_t>(i + 1));
			fingers.push_back(Finger(RandomSwipe(i, inKick, target), inKick));
		}
		return fingers;
	}

	/// The round as if it began with this free kick: its colour comes first.
	CareerModeRoundData OnlyKick(CareerModeRoundData inRound, size_t inKick)
	{
		if (!inRound._Objectives.empty() && inKick < inRound._Objectives.front()._ObjectiveSubType.size())
			inRound._Objectives.front()._ObjectiveSubType = {inRound._Objectives.front()._ObjectiveSubType[inKick]};
		return inRound;
	}

	/// The points of a shot that does what the level asks for.
	std::optional<int> Points(const ShotResult& inShot, CollectibleType inAsked)
	{
		const bool isGoal = inShot.verdict == "goal";
		if (inAsked == CollectibleType::NONE ? !isGoal : !inShot.hit)
			return {};
		return isGoal ? ScenarioScoreRecord::ZoneValue(inShot.zone).mPoints : 0;
	}

	struct BestShot
	{
		std::string mFinger;
		int mPoints = 0;
	};

	/// Those that do what the level asks for.
	std::vector<std::string> Try(ShotRunner& inShots, const std::vector<std::string>& inFingers, CollectibleType inAsked, BestShot& ioBest)
	{
		std::vector<std::string> good;
		for (const std::string& finger : inFingers)
		{
			const std::optional<int> points = Points(inShots.Shoot(finger), inAsked);
			if (!points)
				continue;
			good.push_back(finger);
			if (ioBest.mFinger.empty() || *points > ioBest.mPoints)
				ioBest = {finger, *points};
		}
		return good;
	}
}

int LevelRunner::Count(int inChapter)
{
	for (const std::string& bundle : {std::string("chapter1"), Format("chapter{0}", inChapter)})		// the first one holds all free kicks
		ResourceManager::Load(bundle, {}, ResourceType::AssetBundle);
	const auto has = [inChapter](int inLevel) { return static_cast<bool>(Assets::Find(Format("chapter{0}/level{1}", inChapter, inLevel))); };
	for (int frame = 0; frame < cFramesToLoad && !has(1); ++frame)
		Engine::Advance();
	int count = 0;
	while (has(count + 1))
		++count;
	return count;
}

LevelReport LevelRunner::Play(int inChapter, int inLevel, int inSwipes)
{
	LevelReport report{Format("chapter{0}/level{1}", inChapter, inLevel)};
	const Asset asset = Assets::Find(report.level);
	const auto* level = asset ? asset.As<CareerModeLevel>() : nullptr;
	if (!level || level->_Rounds.empty())
		throw std::invalid_argument("there is no level " + report.level);
	const CareerModeRoundData& round = level->_Rounds.front();

	std::vector<std::string> winners;								// that did it in each free kick so far
	for (size_t kick = 0; kick < round._ScenarioNames.size(); ++kick)
	{
		const AssetOf<ScenarioData> scenario = Assets::Find("chapter1/" + round._ScenarioNames[kick]);
		mShots.Choose(scenario, OnlyKick(round, kick));
		mShots.Shoot("");											// the camera stands where the player aims
		BestShot best;
		const std::vector<std::string> good = Try(mShots, RandomFingers(*scenario.Get(), inSwipes), round._CollectibleType, best);
		winners = kick == 0 ? good : Try(mShots, winners, round._CollectibleType, best);
		report.shares.push_back(100 * static_cast<int>(good.size()) / std::max(inSwipes, 1));
		report.best.push_back(best.mFinger);
		report.score += best.mPoints * static_cast<int>(kick + 1);	// each goal in a row counts once more
	}
	report.share = std::accumulate(report.shares.begin(), report.shares.end(), 0) / std::max(static_cast<int>(report.shares.size()), 1);
	report.repeated = winners.empty() ? "" : winners.front();
	report.stars = static_cast<int>(CareerModeUtility::GetStarForLevelWithScore(inChapter, inLevel, report.score));
	return report;
}
