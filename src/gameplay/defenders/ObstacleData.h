#pragma once

#include "platform/core/Describe.h"

#include <string>
#include <vector>

enum class ObstacleType
{
	StationaryDefender,												// stands in the wall, sidesteps and blocks with its legs
	StrafingDefender,												// runs left and right
	WallDefender,													// takes up its wall pose, jumps at a high ball
	AlertDefender,
	Boat, CliffObstacles,											// scenery
	TrainingDummy,
	MovingDefender,													// shuffles left and right, facing the kicker
	ApproachDefender,												// runs towards the kicker in steps
	Deflector,														// a wall that speeds the ball up
	Hawaiian_man, SumoWrestler										// dummies with another look
};

enum class ObstaclesDifficulty { EASY, MEDIUM, HARD, VERYHARD, EXTREAMLYHARD };

/// A point on the way of a defender who runs towards the kicker.
struct ApproachPoint
{
	float _NormalizedApproachPos = 0.0f;							// part of the way
	float _ApproachDelay = 0.0f;									// seconds that it waits there; below 0 at the last one: for good

	DESCRIBE(ApproachPoint, _NormalizedApproachPos, _ApproachDelay)
};

/// One obstacle of a shot.
struct ObstacleData
{
	int id = 0;
	ObstacleType type{};
	Vec3 position;
	Vec3 rotation;													// degrees
	std::vector<ApproachPoint> _ApproachPoints;
	bool _ReactToPlayer = false;
	bool useCustomRotation = false;									// else it faces the kicker
	float moveDistance = 0.0f;										// how far one who moves gets to each side
	float normalizedPos = 0.5f;										// up to 0.5 he sets out to the one side, above to the other
	float dummyLoopDelay = 0.0f;
	ObstaclesDifficulty _DefenderDifficulty{};

	static bool IsTypeDummy(ObstacleType inType)
	{
		return inType == ObstacleType::TrainingDummy || inType == ObstacleType::Hawaiian_man || inType == ObstacleType::SumoWrestler;
	}
	static bool IsTypeDeflector(ObstacleType inType)				{ return inType == ObstacleType::Deflector; }
	std::string ToString() const;

	DESCRIBE(ObstacleData, id, AS_NAME(type), position, rotation, _ApproachPoints, _ReactToPlayer, useCustomRotation, moveDistance, normalizedPos,
			 dummyLoopDelay, AS_NAME(_DefenderDifficulty))
};
