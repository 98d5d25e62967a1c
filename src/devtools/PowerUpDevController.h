#pragma once

#include "framework/core/BaseBehaviour.h"
#include "gameplay/powers/PowerupType.h"
#include "platform/data/Asset.h"

class Body;
class Camera;
class CollisionAnnouncer;
class Goal;
class PowerupEffect;

/// Kicks a ball from one spot, once or again and again, with the power that is chosen on its panel: for making powers, in a
/// scene of its own and without a match.
class PowerUpDevController : public BaseBehaviour
{
public:
	enum class State { Repeat, OneShot, Idle };

	DESCRIBE(PowerUpDevController, BASE(BaseBehaviour), AS_NAME(state), guiBox, powerupTemplates, ball, goal, kickPower, AS_NAME(powerup), kickCam, goalCam,
		ballKickPosition, activationDelay, kickDelay, ballLifeTime)

protected:
	void		Started() override;
	void		Frame() override;

private:
	bool		IsRepeating() const									{ return state == State::Repeat; }
	const char*	RepeatBoxText() const								{ return IsRepeating() ? "Stop Repeat" : "Start Repeat"; }

	// Each waits its delay first.
	Routine		ResetBallInTime(float inDelay);
	Routine		DoOneShot(float inDelay, bool inResetAfter);
	Routine		ActivatePowerup(float inDelay);

	void		StartCycle();
	void		CleanupEffects();
	void		HandleGoal(Ref<Body> inScoredBall);
	void		ToggleCams();
	void		DrawPanel();

	State state = State::Idle;
	Rect guiBox;													// of the panel, pixels from the upper left
	std::vector<Asset> powerupTemplates;							// by `PowerupType`
	Ref<CollisionAnnouncer> ball;
	Ref<Goal> goal;
	float kickPower = 20.0f;										// metres per second
	PowerupType powerup = PowerupType::FireBall;
	Ref<Camera> kickCam, goalCam;
	Ref<SceneObject> ballKickPosition;								// the ball flies along its z
	float activationDelay = 1.0f;									// seconds from the start of a cycle to the power ...
	float kickDelay = 1.0f;											// ... and from there to the kick
	float ballLifeTime = 2.0f;										// seconds of a cycle; after the kick the ball has as long again

	std::vector<Ref<PowerupEffect>> currentPowerupEffects;
	float timeSinceLastKick = 0.0f;
	Ref<Body> ballRigidbody;
};
