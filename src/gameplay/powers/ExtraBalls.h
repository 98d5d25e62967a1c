#pragma once

#include "gameplay/powers/PowerupEffect.h"

/// Powers that send more balls along with the kicked one. The first two wait beside it, small. All lie where they came to rest until the
/// next free kick.
class ExtraBalls : public PowerupEffect
{
public:
	ExtraBalls()													{ selfDestroyDelay = vfxDestroyDelay = 60.0f; }

	static int	Count();											// in this shot
	static bool	InPlay()											{ return Count() > 0; }

	// For the kick handler: to the balls of all active powers.
	static void KickAll(Vec3 inVelocity);							// of the kicked ball
	static void CurlAll(Vec3 inVelocityChange);						// in one physics step

	void Kick(Vec3 inVelocity) const;								// its own balls, when the first one gets this velocity
	void Initialize(SceneObject& inBall, SceneObject& inFoot, Vec3 inGoalPoint) override;
	void HandleOnKick() override;
	void HandleEndScenario() override;
	void Cleanup(float inLookDelay, float inOwnDelay) override;
	void ChangeMaterialToMatchCurrentBall();

protected:
	virtual Vec3 LaunchVelocity(int inIndex, Vec3 inVelocity) const = 0;		// of the kicked one
	virtual Vec3 Curl(Vec3 inVelocityChange) const					{ return inVelocityChange; }
	void Frame() override;

	std::vector<Ref<Body>> mExtraBalls;

private:
	Ref<SceneObject> _BallRoot;										// with the balls below it
	Ref<SceneObject> ballATarget, ballBTarget;						// where the first two wait
	float preKickExtraBallScale = 0.35f;

	DESCRIBE(ExtraBalls, BASE(PowerupEffect), _BallRoot, ballATarget, ballBTarget, preKickExtraBallScale)
};

/// Two more balls, one to each side.
class MultiBall : public ExtraBalls
{
protected:
	Vec3 LaunchVelocity(int inIndex, Vec3 inVelocity) const override;
	DESCRIBE(MultiBall, BASE(ExtraBalls))
};

/// One more ball, which flies as the kicked one would in a mirror that stands on the line to the goal's middle.
class Mirror : public ExtraBalls
{
public:
	void Initialize(SceneObject& inBall, SceneObject& inFoot, Vec3 inGoalPoint) override;

protected:
	Vec3 LaunchVelocity(int, Vec3 inVelocity) const override		{ return Reflected(inVelocity); }
	Vec3 Curl(Vec3 inVelocityChange) const override					{ return Reflected(inVelocityChange); }

private:
	Vec3 Reflected(Vec3 inVelocity) const							{ return inVelocity - mAcross * (2.0f * mAcross.Dot(inVelocity)); }

	Vec3 mAcross;													// the mirror

	DESCRIBE(Mirror, BASE(ExtraBalls))
};

/// A volley that scatters the wider, the more the equipped ball curves.
class MultiBallCurveCone : public ExtraBalls
{
protected:
	Vec3 LaunchVelocity(int inIndex, Vec3 inVelocity) const override;

private:
	float _XAxisVariation = 4.0f, _YAxisVariation = 2.0f;			// metres per second
	float _XYAxisMinimumVariation = 1.0f;

	DESCRIBE(MultiBallCurveCone, BASE(ExtraBalls), _XAxisVariation, _YAxisVariation, _XYAxisMinimumVariation)
};
