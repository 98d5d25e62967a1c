#pragma once

#include "gameplay/input/KickData.h"
#include "gameplay/kick/Flight.h"
#include "platform/scene/Component.h"

class Body;
class CollisionAnnouncer;
class FlickInterpreter;
class Renderer;

/// Takes one kick a shot, launches the ball when the foot meets it, and then bends, spins and slows its flight until it
/// first bounces away from the kicker.
class KickHandler : public Component
{
public:
	enum class NaturalDirection { Up, Down, Left, Right, DownLeft, UpLeft, UpRight, DownRight, None };

	Event<> OnFlickStart;
	Event<const KickData&> OnKickDataReady;
	Event<Vec3> OnKickImpactApplied;								// the launch velocity
	Event<float> OnKickScrubUpdate;									// how much of a full swipe the finger has done
	Event<> OnBallBounce;

	void Initialize(Ref<Body> inBall, Transform& inPlayer, Vec3 inBallKickPos, bool inBallInAir, bool inAutoKick, Vec3 inGoalBottomCenterPosition,
					Ref<Renderer> inBallMesh);
	void Deinitialize();
	void SetInitalizedState(bool inInitialized)						{ initialized = inInitialized; }
	void StopNewFlicks()											{ stopNewKicks = true; }
	void ResumeNewFlicks()											{ stopNewKicks = false; }

	/// Kicks without a finger, as a bot does: at a point in the plane of the goal, with a curl as `pCurrentCurlData`.
	void Kick(Vec3 inWorldTarget, Vec3 inCurl);
	/// The foot meets the ball.
	void ApplyKickImpact();
	Vec3 GetKickImpulse() const										{ return GetKickImpulseFor(kickData.worldTarget); }
	Vec3 GetKickImpulseFor(Vec3 inTarget) const;					// without any correction
	Vec3 pKickImpulse() const										{ return mKickImpulseWasUpdated ? kickImpulse : GetKickImpulse(); }
	void UpdateKickImpulse(Vec3 inVelocity);						// it is launched with this one
	void Reset()													{ bounced = kicked = mKickImpulseWasUpdated = false; }
	void ResetKickElapsedTime()										{ kickElapsedTime = 0.0f; }

	Vec3 GetWorldTarget() const										{ return kickData.worldTarget; }
	std::optional<Vec3> GetPredictedWorldTarget(const Plane& inTargetPlane) const;
	static NaturalDirection GetNaturalDirection(Vec2 inHeading, bool inUpDownLeftRightOnly);

	const KickData& pKickData() const								{ return kickData; }
	void pKickData(KickData inData)									{ kickData = std::move(inData); }
	void pBallMesh(const Ref<Renderer>& inMesh);					// that turns in flight
	Vec3 pCurrentCurlData() const									{ return currentCurlForce; }
	void pCurrentCurlData(Vec3 inCurl)								{ currentCurlForce = inCurl; }
	Vec3 pBallInitialPosition() const								{ return ballInitialPosition; }
	void pBallInitialPosition(Vec3 inPosition)						{ ballInitialPosition = inPosition; }
	bool pBallBounced() const										{ return bounced; }
	Ref<FlickInterpreter> TheFlickInterpreter() const				{ return flickInterpreter; }

	// Tuning; the ball in use writes ranges and curl limits.
	float ballDistanceBounceThreshold = 3.0f;						// metres from the kicker: nearer contacts are the kick itself
	float minNormalKickDistance = 20.0f, maxNormalKickDistance = 40.0f;
	float minNormalHeaderDistance = 15.0f, maxNormalHeaderDistance = 30.0f;
	float curlMaxForceX = 1.0f, curlMaxForceY = 1.0f;
	float displayBallSpinScale = 1000.0f;
	float curlRampDownDuration = 2.0f;								// strength of the curl at the kick, see `Flight::CurlFade`
	float slowBallTime = 0.75f;										// time scale while the ball flies
	bool debugKickInfo = false, debugAsError = false;

protected:
	void Created() override;
	void Started() override;
	void Step() override;
	void Destroyed() override;

private:
	void HandleOnFlickStart();
	void HandleOnCurlDataUpdated(CurlData inCurl);
	void HandleOnKickFlickContinue(const FlickData& inData);
	void HandleOnFlickEnd()											{ }
	void HandleOnKick(const KickData& inData);
	void HandleBallBounce(const struct Contact& inContact, SceneObject& inOther);
	void Fly();
	void UpdatePredictionRecord();
	void RestoreTime() const;

	Ref<FlickInterpreter> flickInterpreter;
	KickData kickData;
	bool initialized = false, kicked = false, bounced = false;
	bool autoKick = false, stopNewKicks = false, ballInAir = false;
	bool mKickImpulseWasUpdated = false;
	bool mIsLate = false;											// this finger came after the one that kicked
	float kickElapsedTime = 0.0f;									// seconds of physics
	float mReticleHideDelay = 1.0f;									// game seconds
	Vec3 currentCurlForce;
	Vec3 kickImpulse;												// metres per second
	Vec3 playerPos, playerForward, ballInitialPosition;
	std::optional<Flight::Sample> mSampleBefore, mSampleNow;		// of the last two physics steps
	Ref<Body> ball;
	Ref<CollisionAnnouncer> ballCA;
	Ref<SceneObject> mBallMesh;										// turned to show the spin

	DESCRIBE(KickHandler, ballDistanceBounceThreshold, minNormalKickDistance, maxNormalKickDistance, minNormalHeaderDistance, maxNormalHeaderDistance,
			 curlMaxForceX, curlMaxForceY, displayBallSpinScale, curlRampDownDuration, slowBallTime, debugKickInfo, debugAsError)
};
