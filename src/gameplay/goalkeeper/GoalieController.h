#pragma once

#include "framework/core/BaseBehaviour.h"

class KickHandler;

/// The goalkeeper's brain.
class GoalieController : public BaseBehaviour
{
public:
	void SetGoaliePosition(Vec3 inPosition);
	void SetGoaliePosition(Vec3 inPosition, Quat inRotation);
	void SetGoalieDifficulty(int inDifficulty)						{ }
	void Init(Ref<KickHandler> inKickHandler)						{ }
	void DeInit(const std::string& inContext)						{ }
	void PlayerKicked()												{ }

	DESCRIBE(GoalieController, BASE(BaseBehaviour))
};
