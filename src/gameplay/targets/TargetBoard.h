#pragma once

#include "gameplay/targets/Collectibles.h"

/// A board of several zones. The first zone that the ball goes through adds to the multiplier of a goal with this shot.
class TargetBoard : public Collectibles
{
public:
	void TargetCollected(int inMultiplier);

protected:
	void Created() override;
	void TriggerEntered(Collider& inOther, Collider& inOwn) override;

private:
	bool mCollected = false;

	DESCRIBE(TargetBoard, BASE(Collectibles), METHOD(TargetCollected))
};

/// A zone of a target board, right below it.
class TargetBoardAnnouncer : public Component
{
public:
	float _ScoreMultiplier = 1.0f;									// counts as the nearest whole number

	DESCRIBE(TargetBoardAnnouncer, _ScoreMultiplier)

protected:
	void TriggerEntered(Collider& inOther, Collider& inOwn) override;
};
