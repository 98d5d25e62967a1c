#pragma once

#include "platform/physics/Bounce.h"
#include "platform/physics/Reports.h"
#include "platform/physics/Surroundings.h"

class LooseBodies;

/// Moves free spheres. Each step's way is found first, with all that is met on it. The reports go along it again, with the
/// ball at each place, as far as nobody changes its course.
class Balls
{
public:
	Balls(Surroundings& inSurroundings, LooseBodies& inLoose) : mSurroundings(inSurroundings), mLoose(inLoose) { }

	/// The collider is its sphere; none meets nothing.
	void Step(Body& ioBody, Placed* inSphere, Vec3 inGravity);
	void Report();

private:
	struct Flight													// a moment on the way
	{
		Pose mPose;
		BallMotion mMotion;
		float mTime = 0.0f;											// 0 to 1 in this step
		std::vector<uint32_t> mTouched;								// so far

		void Advance(Vec3 inMove, float inPart);					// the move is that of the rest of the step
	};
	struct Event
	{
		Meeting mMeeting;
		Ref<Collider> mOther;
		Flight mFlight;
		bool mIsNew = true;											// of a touch: not touched before
		Vec3 mPoint, mNormal, mVelocity;							// of a touch, see `Contact`
		Vec3 mPush;													// kg m/s that the other one takes
	};
	struct Way
	{
		Ref<Body> mBody;
		Ref<Collider> mSphere;
		Vec3 mOffset;												// from the body to the sphere's centre
		float mRadius = 0.0f;
		Vec3 mFall;													// gravity's part in the velocity
		std::vector<Event> mEvents;
		Flight mEnd;
	};
	struct Hit
	{
		const Placed* mPlaced = nullptr;
		float mTime = 1.0f;											// 0 to 1 on the straight piece that is looked at
		Vec3 mNormal;
	};

	void PushOut(const Way& inWay, const Placed& inSphere, Flight& ioFlight) const;
	void Fly(Way& ioWay, Flight inFlight);							// to the end of the step, or until it is stuck
	Hit LookAhead(const Way& inWay, const Placed& inSphere, const Flight& inFlight, Vec3 inMove);
	void MeetTriggers(Way& ioWay, const Placed& inSphere, const Flight& inFlight, Vec3 inMove, float inUntil);
	void Touch(Way& ioWay, Flight& ioFlight, const Hit& inHit);
	void Follow(Way& ioWay);
	bool Tell(Way& ioWay, const Event& inEvent);					// false when the rest of the way is off
	static bool IsOnCourse(const Way& inWay, Vec3 inVelocity);
	void Push(Body& ioBody, Vec3 inPush, Vec3 inPoint);
	void Rest(Body& ioBody, const Way& inWay);

	Surroundings& mSurroundings;
	LooseBodies& mLoose;
	std::vector<Way> mWays;
	std::vector<const Placed*> mTriggers;							// near the piece that is looked at
	std::vector<uint32_t> mInside;									// on the way that is looked at
};
