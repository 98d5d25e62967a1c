#pragma once

#include "platform/scene/Component.h"

class Body;
class Label;
class ScenarioLogic;
class Sprite;

/// Wind that bends the ball's flight during one free kick and shows itself on the wind panel.
class WindManager : public Component
{
public:
	static Ref<WindManager> Instance();								// or none
	static constexpr float pMinWind = 0.0f, pMaxWind = 36.0f;		// miles per hour

	/// For the next shot. The angle is seen from the camera: 0 blows to its right, 90 away from it.
	void	SetWindDirectionAndForce(float inMilesPerHour, float inDegrees, SceneObject& inCamera);
	void	SetWindPanelState(bool inState);						// stays hidden in calm air

	float	pWindForce() const										{ return mWindForce; }		// metres/s²
	float	pLastWindAngle() const									{ return mLastWindAngle; }	// degrees, as it was set
	Vec3	pDirection() const;										// in the world, of length 1
	float	DriftIn(float inSeconds) const;							// metres to the right, of a shot that is about to be kicked

	Ref<Body> mBallRigidBody;

	// What the wind has done to the shot
	float _SpeedAffected = 0.0f;									// metres per second
	float _DistanceAffected = 0.0f;									// metres beside the target; 0 until the ball is there

protected:
	void	Created() override;
	void	Step() override;

private:
	void	OnScenarioStart(const std::string& inName, bool inIsClimaxShot);
	void	StartWindEffect();
	void	StopWindEffect()										{ pEnabled(false); }
	void	Calm();
	void	ShowOnPanel(float inMilesPerHour);

	Ref<ScenarioLogic> mScenarioLogic;
	Ref<SceneObject> mPanelWind;
	Ref<Label> mLblWindSpeed;
	Ref<Sprite> mWindArrow;
	Color mLowWindColor, mMidWindColor, mHighWindColor;
	float mWindForHighWindColor = 20.0f;							// miles per hour

	Ref<SceneObject> mMainCam;
	float mWindForce = 0.0f;
	float mLastWindAngle = 0.0f;
	Vec3 mVelocityToApply;											// in each physics step
	float mInitialSpeed = 0.0f;

	DESCRIBE(WindManager, mScenarioLogic, mPanelWind, mLblWindSpeed, mWindArrow, mLowWindColor, mMidWindColor, mHighWindColor, mWindForHighWindColor)
};
