#pragma once

#include "gameplay/defenders/ObstacleData.h"
#include "platform/scene/Component.h"

/// A piece of scenery that stands in the way: a boat, a cliff.
class ScenarioObstacles : public Component
{
public:
	ObstacleType _Type{};
	ObstaclesDifficulty _Difficulty{};

	DESCRIBE(ScenarioObstacles, AS_NAME(_Type), AS_NAME(_Difficulty))
};

/// Keeps scenery of earlier shots for the next one.
class ObstaclesParent : public Component
{
public:
	std::vector<Ref<ScenarioObstacles>> _ObstaclesCached;

	DESCRIBE(ObstaclesParent, _ObstaclesCached)
};

/// Where the model of a piece of scenery lies. Its difficulty says which one of its kind it is: a car, a rock.
struct ObstcalesPath
{
	ObstacleType _Type{};
	ObstaclesDifficulty _Difficulty{};
	std::string _Path;

	DESCRIBE(ObstcalesPath, AS_NAME(_Type), AS_NAME(_Difficulty), _Path)
};
