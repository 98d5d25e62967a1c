#include "match/cards/AudibleRules.h"

#include "gameplay/goalkeeper/GoalieController.h"
#include "gameplay/scenario/ScenarioData.h"
#include "match/cards/AudibleManager.h"

#include <algorithm>

namespace
{
	constexpr float cBesideNeighbour = 0.6f;						// metres, in a wall
	constexpr Vec3 cGuardsOnLine[]{{-2.4f, 0.0f, -0.7f}, {2.4f, 0.0f, -0.7f}};
	constexpr Vec3 cRunnersBeforeGoal[]{{-1.6f, 0.0f, -5.0f}, {1.6f, 0.0f, -4.0f}};
	constexpr float cStrongerWind = 2.0f;							// times as strong
	constexpr float cWetBallFalls = 12.0f;							// metres/s², on top of gravity
	constexpr float cWetBallSlows = 0.5f, cSoftBallSlows = 0.6f;	// parts of its speed that it loses in a second

	/// Those who come are copies of one who stands there already, in places of their own.
	void BringIn(std::vector<ObstacleData>& ioObstacles, ObstacleType inKind)
	{
		const auto found = std::ranges::find(ioObstacles, inKind, &ObstacleData::type);
		if (found == ioObstacles.end())
			return;
		const auto add = [&, like = *found](Vec3 inPlace) {
			ioObstacles.push_back(like);
			ioObstacles.back().id = static_cast<int>(ioObstacles.size()) - 1;
			ioObstacles.back().position = inPlace;
			ioObstacles.back()._DefenderDifficulty = ObstaclesDifficulty::HARD;
		};
		const Vec3 first = found->position;
		const auto last = std::ranges::find(ioObstacles.rbegin(), ioObstacles.rend(), inKind, &ObstacleData::type)->position;
		switch (inKind)
		{
			case ObstacleType::WallDefender:
			{
				const Vec3 along = first == last ? Vec3{cBesideNeighbour, 0.0f, 0.0f} : (last - first).Normalised() * cBesideNeighbour;
				add(first - along);
				return add(last + along);
			}
			case ObstacleType::StationaryDefender:
			case ObstacleType::StrafingDefender:
				for (const Vec3 place : inKind == ObstacleType::StationaryDefender ? cGuardsOnLine : cRunnersBeforeGoal)
					add(place);
				return;
			default:								return add({-first.x, first.y, first.z});
		}
	}
}

std::optional<ObstacleType> AudibleRules::DefenderOf(AudibleType inCard)
{
	switch (inCard)
	{
		case AudibleType::Approach:	return ObstacleType::ApproachDefender;
		case AudibleType::Guard:	return ObstacleType::StationaryDefender;
		case AudibleType::Wall:		return ObstacleType::WallDefender;
		case AudibleType::Runner:	return ObstacleType::StrafingDefender;
		default:					return {};
	}
}

AssetOf<ScenarioData> AudibleRules::Harden(const AssetOf<ScenarioData>& inFreeKick, AudibleType inCard)
{
	const auto harder = std::make_shared<ScenarioData>();
	Fields::Copy(harder.get(), inFreeKick.Get(), ScenarioData::StaticClass());
	if (const auto kind = DefenderOf(inCard))
		BringIn(harder->obstacles, *kind);
	else if (inCard == AudibleType::Goalie)
		harder->goalieDifficulty = std::min(harder->goalieDifficulty + AudibleManager::mGoalieDifficultyIncrementBuff, GoalieController::MAX_DIFFICULTY);
	else if (inCard == AudibleType::ReverseWind)
		harder->_WindAngle += 180.0f;
	else if (inCard == AudibleType::StrongerWind)
		harder->_WindForce *= cStrongerWind;
	return Asset(inFreeKick.pName(), AssetKind::Data, harder);
}

Vec3 AudibleRules::Push(AudibleType inCard, Vec3 inVelocity)
{
	if (inCard == AudibleType::Rain)
		return inVelocity * -cWetBallSlows - Vec3{0.0f, cWetBallFalls, 0.0f};
	return inCard == AudibleType::DeflateBall ? inVelocity * -cSoftBallSlows : Vec3{};
}
