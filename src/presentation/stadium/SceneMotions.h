#pragma once

#include "framework/core/BaseBehaviour.h"

// Components that move their object by a simple rule.

/// Swings to and fro. An axis without speed or distance stands still.
class ObFloat : public Component
{
public:
	Vec3 _Speed;													// swings a second
	Vec3 _Distance;													// metres to each side
	bool _Relative = false;											// moves with its parent

	DESCRIBE(ObFloat, _Speed, _Distance, _Relative)

protected:
	void Enabled() override;
	void Frame() override;

private:
	Vec3 mStartPosition;
};

/// Turns for as long as a camera sees it.
class ObRotate : public Component
{
public:
	Vec3 _Speed;													// degrees a second about each of its own axes

	DESCRIBE(ObRotate, _Speed)

protected:
	void Frame() override;
	void OnSeen(bool inSeen) override								{ mIsVisible = inSeen; }

private:
	bool mIsVisible = true;
};

/// Goes and turns with another object, on some axes only.
class FollowTransform : public Component
{
public:
	struct InvalidAxis												// that it keeps for itself
	{
		bool x = false, y = false, z = false;
		Vec3 Choose(Vec3 inOwn, Vec3 inTarget) const				{ return {x ? inOwn.x : inTarget.x, y ? inOwn.y : inTarget.y, z ? inOwn.z : inTarget.z}; }
		DESCRIBE(InvalidAxis, x, y, z)
	};
	Ref<SceneObject> _Target;
	float _StartDelay = 0.0f;										// game seconds
	InvalidAxis _Position, _Rotation;

	DESCRIBE(FollowTransform, _Target, _StartDelay, _Position, _Rotation)

protected:
	void Frame() override;
};

/// Stays where it began, whatever its parents do.
class StickToPosition : public BaseBehaviour
{
protected:
	void Started() override											{ mPositionToStick = pTransform().pPosition(); }
	void AfterFrame() override										{ pTransform().pPosition(mPositionToStick); }

private:
	Vec3 mPositionToStick;

	DESCRIBE(StickToPosition, BASE(BaseBehaviour))
};
