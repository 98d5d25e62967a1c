#include "platform/physics/Balls.h"

#include "platform/core/Time.h"
#include "platform/physics/LooseBodies.h"
#include "platform/physics/TriangleTree.h"

#include <tuple>

static constexpr int	cMostBounces = 8;							// in one step; a ball that is wedged in stays
static constexpr float	cFlush = 1e-6f;								// metres a step: slower than this towards a surface is along it
static constexpr float	cSunk = 1e-4f;								// metres; a ball deeper in something solid is pushed out
static constexpr float	cFastestOut = 0.1f;							// metres a step
static constexpr float	cGraze = 1e-4f;								// metres; a shorter way through a trigger is none
static constexpr float	cRestSpeed = 0.05f;							// metres per second
static constexpr int	cRestSteps = 25;

template <class T>
static bool Has(const std::vector<T>& inList, T inItem)
{
	return std::find(inList.begin(), inList.end(), inItem) != inList.end();
}

// Shapes in their own space ----------------------------------------------------------------------------------------------

static std::optional<Span> Cross(const RoundBox& inBox, float inRadius, Vec3 inFrom, Vec3 inMove)		{ return inBox.Grown(inRadius).Cross(inFrom, inMove); }
static std::optional<Span> Cross(const Triangle& inTriangle, float inRadius, Vec3 inFrom, Vec3 inMove)	{ return inTriangle.Cross(inFrom, inMove, inRadius); }

/// Calls for each convex piece that a sphere may meet on its way.
template <class Call>
static void ForEachPiece(const Collider::Shape& inShape, float inRadius, Vec3 inFrom, Vec3 inMove, const Call& inCall)
{
	if (!inShape.mTriangles)
		return inCall(inShape.mBox);
	const float around = inRadius + 0.01f;
	Bounds way = Bounds::Around(inFrom, {around, around, around});
	way.Add(Bounds::Around(inFrom + inMove, {around, around, around}));
	inShape.mTriangles->ForEach(way, inCall);
}

/// A sphere's way as the collider sees it: both may move.
struct SeenWay
{
	Pose mPose;
	Vec3 mFrom, mMove;

	SeenWay(const Placed& inPlaced, float inTime, Vec3 inFrom, Vec3 inMove) :
		mPose(inPlaced.At(inTime)), mFrom(mPose.Inverse() * inFrom), mMove(inPlaced.mNow.Inverse() * (inFrom + inMove) - mFrom) { }
};

// A step ------------------------------------------------------------------------------------------------------------------

void Balls::Flight::Advance(Vec3 inMove, float inPart)
{
	const float left = 1.0f - mTime;
	mPose.mPosition += inMove * inPart;
	if (mMotion.mSpin != Vec3{})
		mPose.mRotation = (Quat::AboutAxis(mMotion.mSpin, mMotion.mSpin.Length() * Time::cPhysicsStep * left * inPart * cRadToDeg) * mPose.mRotation).Normalised();
	mTime += left * inPart;
}

void Balls::Step(Body& ioBody, Placed* inSphere, Vec3 inGravity)
{
	if (ioBody.mSleeping && inSphere && mSurroundings.IsDisturbed(inSphere->mReach, ioBody))
		ioBody.Wake();

	Way& way = mWays.emplace_back();
	way.mBody = ioBody;
	Flight flight{ioBody.mPose, {ioBody.mVelocity, ioBody.mAngularVelocity * cDegToRad}};
	if (ioBody.pGravity() && !ioBody.mSleeping)
		way.mFall = inGravity * Time::cPhysicsStep;
	flight.mMotion.mVelocity += way.mFall;
	if (inSphere)
	{
		const RoundBox& box = inSphere->mShape.mBox;
		way.mSphere = inSphere->mCollider;
		way.mOffset = inSphere->mBefore.mPosition - ioBody.mPose.mPosition;
		way.mRadius = box.mRadius + std::min({box.mHalf.x, box.mHalf.y, box.mHalf.z});
		if (!inSphere->mTrigger && !ioBody.mSleeping)
			PushOut(way, *inSphere, flight);
	}
	Fly(way, std::move(flight));
	ioBody.Place(way.mEnd.mPose, way.mEnd.mMotion);
	if (inSphere)
		mSurroundings.LookAt(*inSphere);
}

void Balls::PushOut(const Way& inWay, const Placed& inSphere, Flight& ioFlight) const
{
	const Vec3 start = ioFlight.mPose.mPosition;
	for (int i = 0; i < 4; ++i)
	{
		const Vec3 centre = ioFlight.mPose.mPosition + inWay.mOffset;
		const Bounds around = Bounds::Around(centre, Vec3::One() * inWay.mRadius);
		float deepest = cSunk;
		Vec3 out;
		for (const Placed& placed : mSurroundings.pAll())
			if (!placed.mTrigger && &placed != &inSphere && Overlap(placed.mReach, around) && mSurroundings.CanMeet(inSphere, placed))
			{
				const SeenWay way(placed, ioFlight.mTime, centre, {});
				ForEachPiece(placed.mShape, inWay.mRadius, way.mFrom, {}, [&](const auto& piece) {
					const Gap gap = piece.To(way.mFrom);
					if (inWay.mRadius - gap.mDistance > deepest)
					{
						deepest = inWay.mRadius - gap.mDistance;
						out = way.mPose.mRotation * gap.mNormal * deepest;
					}
				});
			}
		if (out == Vec3{})
			return;
		ioFlight.mPose.mPosition = MoveTowards(start, ioFlight.mPose.mPosition + out, cFastestOut);
	}
}

void Balls::Fly(Way& ioWay, Flight inFlight)
{
	const Placed* sphere = mSurroundings.Find(ioWay.mSphere.Get());
	mInside.clear();
	if (sphere)
		for (const Insides::Pair& pair : mSurroundings.pInsides().pAll())
			if (pair.Has(sphere->mNumber))
				mInside.push_back(pair.Other(sphere->mNumber));

	for (int bounces = 0; inFlight.mTime < 1.0f && bounces < cMostBounces; ++bounces)
	{
		const Vec3 move = inFlight.mMotion.mVelocity * (Time::cPhysicsStep * (1.0f - inFlight.mTime));
		const Hit hit = sphere ? LookAhead(ioWay, *sphere, inFlight, move) : Hit{};
		if (sphere)
			MeetTriggers(ioWay, *sphere, inFlight, move, hit.mTime);
		inFlight.Advance(move, hit.mTime);
		if (!hit.mPlaced)
			break;
		Touch(ioWay, inFlight, hit);
	}
	ioWay.mEnd = std::move(inFlight);
}

/// The first solid thing ahead. Notes the triggers that are near.
Balls::Hit Balls::LookAhead(const Way& inWay, const Placed& inSphere, const Flight& inFlight, Vec3 inMove)
{
	const Vec3 centre = inFlight.mPose.mPosition + inWay.mOffset;
	Bounds reach = Bounds::Around(centre, Vec3::One() * inWay.mRadius);
	reach.Add(Bounds::Around(centre + inMove, Vec3::One() * inWay.mRadius));

	Hit hit;
	mTriggers.clear();
	for (const Placed& placed : mSurroundings.pAll())
	{
		const bool isNear = Overlap(placed.mReach, reach);
		if ((!isNear && (mInside.empty() || !Has(mInside, placed.mNumber))) || &placed == &inSphere)
			continue;
		if (placed.mTrigger || inSphere.mTrigger)
			mTriggers.push_back(&placed);
		else if (isNear && mSurroundings.CanMeet(inSphere, placed))
		{
			const SeenWay way(placed, inFlight.mTime, centre, inMove);
			ForEachPiece(placed.mShape, inWay.mRadius, way.mFrom, way.mMove, [&](const auto& piece) {
				const std::optional<Span> span = Cross(piece, inWay.mRadius, way.mFrom, way.mMove);
				if (!span || span->mTo < 0.0 || span->mFrom > hit.mTime)
					return;
				const float time = static_cast<float>(std::max(span->mFrom, 0.0));
				const Vec3 normal = piece.To(way.mFrom + way.mMove * time).mNormal;
				if (way.mMove.Dot(normal) < -cFlush)
					hit = {&placed, time, placed.At(inFlight.mTime + time * (1.0f - inFlight.mTime)).mRotation * normal};
			});
		}
	}
	return hit;
}

void Balls::MeetTriggers(Way& ioWay, const Placed& inSphere, const Flight& inFlight, Vec3 inMove, float inUntil)
{
	const size_t first = ioWay.mEvents.size();
	const auto add = [&](Meeting inMeeting, const Placed& inOther, double inTime) {
		Event& event = ioWay.mEvents.emplace_back(Event{inMeeting, inOther.mCollider, inFlight});
		event.mFlight.Advance(inMove, std::max(static_cast<float>(inTime), 0.0f));
		if (inMeeting == Meeting::Entered)
			mInside.push_back(inOther.mNumber);
		else
			std::erase(mInside, inOther.mNumber);
	};

	for (const Placed* placed : mTriggers)
	{
		const SeenWay way(*placed, inFlight.mTime, inFlight.mPose.mPosition + ioWay.mOffset, inMove);
		std::optional<Span> span;
		if (mSurroundings.CanMeet(inSphere, *placed))
			ForEachPiece(placed->mShape, ioWay.mRadius, way.mFrom, way.mMove, [&](const auto& piece) {
				if (const auto part = Cross(piece, ioWay.mRadius, way.mFrom, way.mMove))
					span = span ? Span{std::min(span->mFrom, part->mFrom), std::max(span->mTo, part->mTo)} : *part;
			});

		if (!Has(mInside, placed->mNumber))
		{
			const double length = way.mMove.Length();
			const double from = span ? std::max(span->mFrom, 0.0) : 0.0;
			if (!span || from > inUntil || (length > 0.0 && (span->mTo - from) * length < cGraze))
				continue;
			add(Meeting::Entered, *placed, from);
		}
		if (!span || span->mTo < inUntil)
			add(Meeting::Left, *placed, span ? span->mTo : 0.0);
	}
	std::sort(ioWay.mEvents.begin() + static_cast<std::ptrdiff_t>(first), ioWay.mEvents.end(), [](const Event& a, const Event& b) {
		return std::tuple(a.mFlight.mTime, a.mOther->pNumber(), a.mMeeting) < std::tuple(b.mFlight.mTime, b.mOther->pNumber(), b.mMeeting);
	});
}

void Balls::Touch(Way& ioWay, Flight& ioFlight, const Hit& inHit)
{
	const Placed& other = *inHit.mPlaced;
	const Body& body = *ioWay.mBody;
	const Vec3 point = ioFlight.mPose.mPosition + ioWay.mOffset - inHit.mNormal * ioWay.mRadius;

	Impact impact;
	impact.mNormal = inHit.mNormal;
	impact.mRadius = ioWay.mRadius;
	impact.mBounce = (ioWay.mSphere->pSurface().mBounce + other.mCollider->pSurface().mBounce) * 0.5f;
	impact.mFriction = (ioWay.mSphere->pSurface().mFriction + other.mCollider->pSurface().mFriction) * 0.5f;
	impact.mFallAhead = -ioWay.mFall.Dot(inHit.mNormal) * (0.5f - ioFlight.mTime);
	const bool givesWay = other.mBody && other.mBody->pFree();
	if (givesWay)
	{
		const float lightness = 1.0f / body.pMass();
		impact.mShare = lightness / (lightness + mLoose.LightnessAt(*other.mBody, point, inHit.mNormal));
		impact.mSurfaceVelocity = other.mBody->VelocityAt(point);
	}
	else
		impact.mSurfaceVelocity = other.VelocityAt(point);

	const Vec3 before = ioFlight.mMotion.mVelocity;
	ioFlight.mMotion = Bounce(ioFlight.mMotion, impact);
	const bool isNew = !Has(body.mTouching, other.mNumber) && !Has(ioFlight.mTouched, other.mNumber);
	if (!Has(ioFlight.mTouched, other.mNumber))
		ioFlight.mTouched.push_back(other.mNumber);
	if (isNew || givesWay)
		ioWay.mEvents.push_back({Meeting::Touched, other.mCollider, ioFlight, isNew, point, inHit.mNormal, impact.mSurfaceVelocity - before,
								 givesWay ? (before - ioFlight.mMotion.mVelocity) * body.pMass() : Vec3{}});
}

// Reports -----------------------------------------------------------------------------------------------------------------

void Balls::Report()
{
	for (size_t i = 0; i < mWays.size(); ++i)
		if (mWays[i].mBody)
			Follow(mWays[i]);
	mWays.clear();
}

void Balls::Follow(Way& ioWay)
{
	if (!IsOnCourse(ioWay, ioWay.mEnd.mMotion.mVelocity))
		return;														// a report of another one has changed it
	bool isTold = false;
	for (size_t i = 0; i < ioWay.mEvents.size(); ++i)
	{
		const Event event = ioWay.mEvents[i];
		if (event.mOther && event.mPush != Vec3{})
			if (const Ref<Body> other = event.mOther->pBody())
				Push(*other, event.mPush, event.mPoint);
		if (!event.mIsNew || !event.mOther || !event.mOther->pRuns())
			continue;
		isTold = true;
		mSurroundings.Look();
		const uint32_t version = mSurroundings.pVersion();
		if (!Tell(ioWay, event))
		{
			if (ioWay.mBody)
				ioWay.mBody->mTouching = event.mFlight.mTouched;
			return;
		}
		mSurroundings.Look();
		if (mSurroundings.pVersion() != version)					// what was ahead may have gone, or become solid
		{
			ioWay.mEvents.clear();
			Fly(ioWay, event.mFlight);
			i = static_cast<size_t>(-1);
		}
	}
	Body& body = *ioWay.mBody;
	if (isTold)
		body.Place(ioWay.mEnd.mPose, ioWay.mEnd.mMotion);
	if (body.mSleeping)
		return;														// it still touches what it lies on
	body.mTouching = ioWay.mEnd.mTouched;
	Rest(body, ioWay);
}

bool Balls::Tell(Way& ioWay, const Event& inEvent)
{
	Body& body = *ioWay.mBody;
	const uint32_t own = ioWay.mSphere->pNumber(), other = inEvent.mOther->pNumber();
	Insides& insides = mSurroundings.pInsides();
	const Ref<Body> otherBody = inEvent.mOther->pBody();
	if ((inEvent.mMeeting == Meeting::Touched && otherBody && Has(otherBody->mTouching, own)) ||
		(inEvent.mMeeting == Meeting::Entered && !insides.Enter(own, other)))
		return true;												// told already, when the other one went its way
	if (inEvent.mMeeting == Meeting::Left && !insides.Leave(own, other))
		return true;												// nobody heard of the entry either

	body.Place(inEvent.mFlight.mPose, inEvent.mFlight.mMotion);
	mSurroundings.LookAt(*mSurroundings.Find(ioWay.mSphere.Get()));
	::Tell({inEvent.mMeeting, ioWay.mSphere, inEvent.mOther, inEvent.mPoint, inEvent.mNormal, inEvent.mVelocity});

	if (!IsOnCourse(ioWay, inEvent.mFlight.mMotion.mVelocity))
		return false;
	const bool isBlocked = inEvent.mMeeting == Meeting::Entered && inEvent.mOther && !inEvent.mOther->pTrigger() && !ioWay.mSphere->pTrigger();
	return !isBlocked;
}

/// Whether the ball is still where and how its way has left it.
bool Balls::IsOnCourse(const Way& inWay, Vec3 inVelocity)
{
	const Body* body = inWay.mBody.Get();
	return body && body->pFree() && body->mVelocity == inVelocity && body->mVersion == body->pTransform().pVersion() &&
		   (inWay.mEvents.empty() || (inWay.mSphere && inWay.mSphere->pRuns()));
}

void Balls::Push(Body& ioBody, Vec3 inPush, Vec3 inPoint)
{
	if (mLoose.Push(ioBody, inPush, inPoint))
		return;
	const Vec3 change = inPush / ioBody.pMass();					// another ball, perhaps with its way still to be told
	ioBody.Wake();
	ioBody.mVelocity += change;
	for (Way& way : mWays)
		if (way.mBody == &ioBody)
		{
			way.mEnd.mMotion.mVelocity += change;
			for (Event& event : way.mEvents)
				event.mFlight.mMotion.mVelocity += change;
		}
}

void Balls::Rest(Body& ioBody, const Way& inWay)
{
	const bool rests = !ioBody.mTouching.empty() && ioBody.mVelocity.Length() < cRestSpeed && inWay.mEnd.mMotion.mSpin.Length() * inWay.mRadius < cRestSpeed;
	ioBody.mRestSteps = rests ? ioBody.mRestSteps + 1 : 0;
	if (ioBody.mRestSteps >= cRestSteps)
		ioBody.Sleep();
}
