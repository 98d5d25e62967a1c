#include "devtools/LevelRunner.h"

#include "career/play/CareerModeLevel.h"
#include "career/play/CareerModeUtility.h"
#include "framework/assets/ResourceManager.h"
#include "gameplay/scenario/ScenarioScoreRecord.h"
#include "gameplay/targets/Collectible.h"
#include "platform/core/Engine.h"
#include "platform/core/Random.h"
#include "platform/core/Text.h"
#include "platform/data/Bundle.h"
#include "platform/render/Camera.h"
#include "platform/scene/Scenes.h"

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
			if (item->pData()._CollectibleType != CollectibleType::CollectableColor || item->pData()._CollectibleSubType == CareerModeUtility::GetCollectibleSubType(0))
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
	int sum = 0;
	for (size_t kick = 0; kick < round._ScenarioNames.size(); ++kick)
	{
		const AssetOf<ScenarioData> scenario = Assets::Find("chapter1/" + round._ScenarioNames[kick]);
		CareerModeRoundData part = round;							// the colours of this kick come first
		if (!part._Objectives.empty() && kick < part._Objectives.front()._ObjectiveSubType.size())
			part._Objectives.front()._ObjectiveSubType = {part._Objectives.front()._ObjectiveSubType[kick]};
		mShots.Choose(scenario, part);
		mShots.Shoot("");											// the camera stands where the player aims
		const std::vector<Vec3> target = Target();
		std::vector<std::string> fingers;
		for (int i = 0; i < inSwipes; ++i)
		{
			Random::Seed(static_cast<uint64_t>(i + 1));
			fingers.push_back(Finger(RandomSwipe(i, *scenario.Get(), target), *scenario.Get()));
		}

		int done = 0, best = 0;
		report.best.emplace_back();
		std::vector<std::string> again;
		const auto shoot = [&](const std::string& inFinger) {
			const ShotResult result = mShots.Shoot(inFinger);
			const bool counts = round._CollectibleType == CollectibleType::NONE ? result.verdict == "goal" : result.hit;
			const int points = !counts ? -1 : result.verdict == "goal" ? ScenarioScoreRecord::ZoneValue(result.zone).mPoints : 0;
			if (points > best || (counts && report.best.back().empty()))
			{
				best = std::max(points, 0);
				report.best.back() = inFinger;
			}
			return counts;
		};
		for (const std::string& finger : fingers)
		{
			if (!shoot(finger))
				continue;
			++done;
			if (kick == 0)
				again.push_back(finger);
		}
		if (kick > 0)
			for (const std::string& finger : winners)
				if (shoot(finger))
					again.push_back(finger);
		winners = std::move(again);
		report.shares.push_back(100 * done / std::max(inSwipes, 1));
		sum += report.shares.back();
		report.score += best * static_cast<int>(kick + 1);			// each goal in a row counts once more
	}
	report.share = sum / static_cast<int>(std::max(report.shares.size(), size_t{1}));
	report.repeated = winners.empty() ? "" : winners.front();
	report.stars = static_cast<int>(CareerModeUtility::GetStarForLevelWithScore(inChapter, inLevel, report.score));
	return report;
}
