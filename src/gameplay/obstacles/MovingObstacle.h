#pragma once

#include "gameplay/obstacles/MovingObstacleData.h"
#include "platform/scene/Component.h"

class Collider;

/// Something that slides to and fro in the way of the ball. The match keeps those of earlier shots and uses them again.
class MovingObstacle : public Component
{
public:
	void	Initilize(const MovingObstacleData& inData);
	void	DeInitilize()											{ SetActive(false); }
	void	SetActive(bool inActive);
	bool	IsActive() const										{ return mIsActive; }
	MovingObstacleType Type() const									{ return obstacleData.type; }

	void	CollidersEnable(bool inEnable);
	const std::vector<Ref<Collider>>& Colliders() const				{ return colliders; }
	bool	PassesBy(Vec3 inPlace, float inRoom) const;				// nearer than that, somewhere on its way

	DESCRIBE(MovingObstacle)

protected:
	virtual void InitilizeObject();
	void	Frame() override;

	MovingObstacleData obstacleData;

private:
	std::vector<Ref<Collider>> colliders;
	bool mIsActive = false;
	float length = 0.0f;											// of its way, metres
	float startDelay = 0.0f;										// seconds that it has waited
};

/// A board.
class WoodenMovingObstacle : public MovingObstacle
{
	DESCRIBE(WoodenMovingObstacle, BASE(MovingObstacle))
};

/// A wheel with wings that lets the ball through between them.
class FanMovingObstacle : public MovingObstacle
{
protected:
	void	InitilizeObject() override;
	void	Frame() override;

private:
	Ref<SceneObject> _FanClockWiseObject, _FanAntiClockWiseObject;
	std::vector<Ref<SceneObject>> _ClockWisewings, _AntiClockWisewings;		// the first has one wing, the second two ...

	DESCRIBE(FanMovingObstacle, BASE(MovingObstacle), _FanClockWiseObject, _FanAntiClockWiseObject, _ClockWisewings, _AntiClockWisewings)
};
