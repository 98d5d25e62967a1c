#pragma once

#include "platform/core/Describe.h"

enum class MovingObstacleType { WoodenMovingObstacle = 1, Fan = 2 };

/// A board or fan that slides or turns in the way of the ball.
struct MovingObstacleData
{
	MovingObstacleType type = MovingObstacleType::WoodenMovingObstacle;
	float movementDelay = 0.0f;										// seconds until it starts to slide
	bool _EnableMovement = false;
	Vec3 _Position, _EndPosition;									// ends of its way
	float _MovementSpeed = 0.0f;									// metres per second
	bool _EnableRotation = false;
	Vec3 _Rotation;													// degrees, as it is placed
	float _RotationSpeed = 0.0f;									// degrees per second
	bool isClockWise = false;
	int fanWings = 1;
	Vec3 _Scale = Vec3::One();

	DESCRIBE(MovingObstacleData, AS_NAME(type), movementDelay, _EnableMovement, _Position, _EndPosition, _MovementSpeed, _EnableRotation, _Rotation,
			 _RotationSpeed, isClockWise, fanWings, _Scale)
};
