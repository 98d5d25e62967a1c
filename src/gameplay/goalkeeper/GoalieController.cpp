#include "gameplay/goalkeeper/GoalieController.h"

REGISTER(GoalieController)

void GoalieController::SetGoaliePosition(Vec3 inPosition, Quat inRotation)
{
	pTransform().pRotation(inRotation);
	SetGoaliePosition(inPosition);
}

void GoalieController::SetGoaliePosition(Vec3 inPosition)
{
	pTransform().pPosition({inPosition.x, inPosition.y, inPosition.z < 0.0f ? inPosition.z : -1.5f});
}
