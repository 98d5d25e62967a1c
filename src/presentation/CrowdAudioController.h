#pragma once

#include "framework/core/BaseBehaviour.h"

/// What the crowd sounds like.
class CrowdAudioController : public BaseBehaviour
{
public:
	void StartBulletTimeAudio()										{ }
	void StopBulletTimeAudio()										{ }
	void SetCrowdPitch(float inPitch)								{ }
	void AddGoal(bool inStreak)										{ }
	void AddMiss()													{ }

	DESCRIBE(CrowdAudioController, BASE(BaseBehaviour))
};
