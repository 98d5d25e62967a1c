#pragma once

#include "platform/scene/Component.h"

class Body;

/// Slides its body to and fro along x, for scenes that place it.
class BackAndForth : public Component
{
public:
	float distanceLeft = 0.0f;										// metres to each side
	float moveTime = 0.0f;											// seconds for the whole way; 0: it stands still

	DESCRIBE(BackAndForth, distanceLeft, moveTime)

protected:
	void Enabled() override										{ mIsPlaced = false; }
	void Frame() override;

private:
	void Place();

	Ref<Body> mBody;
	Vec3 left, right;
	bool mIsPlaced = false;											// it may be used again elsewhere
	bool goingLeft = true;
	float timeSinceReverse = 0.0f;
};
