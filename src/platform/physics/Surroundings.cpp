/*
 * Keeps a list of all colliders with their poses, reaches and bodies, and finds changes by
 * comparing it with the scene. Look() brings the list up to date through Refresh(); BeginStep()
 * does the same and then settles from where to where each entry moves in this step. Reaches cover
 * that whole way, so they are renewed through SetReach() whenever a pose changes. Places where
 * something solid changed are collected for IsDisturbed() until CalmDown() clears them.
 */
#include "platform/physics/Surroundings.h"

#include "platform/core/Time.h"
#include "platform/physics/Body.h"
#include "platform/physics/TriangleTree.h"
#include "platform/scene/Scenes.h"

static constexpr float cFarthestMove = 1.0f;						// metres a step; what goes farther was placed there and passed nothing
static constexpr float cTouching = 0.001f;							// metres
static constexpr float cSameScale = 1e-5f;							// it is measured, and trembles when its object turns

Pose Placed::At(float inTime) const
{
	if (!mMoved || inTime >= 1.0f)
		return mNow;
	return {Blend(mBefore.mPosition, mNow.mPosition, inTime), BlendNormalised(mBefore.mRotation, mNow.mRotation, inTime)};
}

Vec3 Placed::VelocityAt(Vec3 inPoint) const
{
	if (!mMoved)
		return {};
	// Finds where the same spot of the collider was before the step and divides the way by the
	// step's time. Turning is thus included: a spot on the rim of a wheel is faster than one near
	// its hub.
	return (inPoint - mBefore * (mNow.Inverse() * inPoint)) / Time::cPhysicsStep;
}

void Surroundings::Remove(Collider& inCollider)
{
	std::erase(mNew, &inCollider);
	if (Placed* placed = Find(&inCollider))
	{
		// Must come before the reach is emptied below. A trigger held nobody up, so it leaves no
		// trace.
		if (!placed->mTrigger)
			mLeft.push_back(placed->mReach);
		mInsides.Forget(placed->mNumber);
		// The entry is only emptied, as erasing it would shift others that may be pointed at.
		// Look() erases it.
		placed->mCollider = nullptr;
		placed->mReach = placed->mDisturbed = {};
		mAnyGone = true;
	}
}

void Surroundings::Remove(Body& inBody)
{
	std::erase(mBodies, &inBody);
	for (Placed& placed : mAll)
		if (placed.mBody == &inBody)
			placed.mBody = nullptr;
}

/// Of the object or one above. Each object is asked once.
Body* Surroundings::BodyOf(const SceneObject& inObject)
{
	// An answer of no body is remembered as well, so objects without one don't climb the tree
	// again.
	if (const auto found = mBodyOf.find(&inObject); found != mBodyOf.end())
		return found->second;
	const Ref<SceneObject> parent = inObject.pParent();
	return mBodyOf[&inObject] = parent ? BodyOf(*parent) : nullptr;
}

Placed* Surroundings::Find(const Collider* inCollider)
{
	const auto found = std::find_if(mAll.begin(), mAll.end(), [&](const Placed& p) { return p.mCollider == inCollider; });
	// Entries of removed colliders hold null, so a search for null would find one of them.
	return inCollider && found != mAll.end() ? &*found : nullptr;
}

void Surroundings::LayersMeet(int inLayer, int inOther, bool inMeet)
{
	// Both rows are set to keep the table symmetrical: for layers 2 and 5, bit 5 in row 2 and bit
	// 2 in row 5. Layers must be 0 to 31.
	const auto set = [&](int a, int b) { inMeet ? mMeets[a] |= 1u << b : mMeets[a] &= ~(1u << b); };
	set(inLayer, inOther);
	set(inOther, inLayer);
	for (Placed& placed : mAll)										// who sleeps on something may fall through it now
		placed.mDisturbed.Add(placed.mReach);
}

bool Surroundings::IsDisturbed(const Bounds& inBounds, const Body& inBody) const
{
	return std::any_of(mAll.begin(), mAll.end(), [&](const Placed& p) { return Overlap(p.mDisturbed, inBounds) && p.mBody != &inBody; }) ||
		   std::any_of(mLeft.begin(), mLeft.end(), [&](const Bounds& b) { return Overlap(b, inBounds); });
}

void Surroundings::CalmDown()
{
	mLeft.clear();
	for (Placed& placed : mAll)
		placed.mDisturbed = {};
}

static bool IsFree(const Placed& inPlaced)
{
	return inPlaced.mBody && inPlaced.mBody->pFree();
}

static void SetReach(Placed& ioPlaced)
{
	ioPlaced.mMoved = ioPlaced.mNow != ioPlaced.mBefore;
	ioPlaced.mReach = {};
	if (ioPlaced.mShape.mBox == RoundBox{})							// a mesh that can't be read, or scaled to nothing
		return;
	ioPlaced.mReach = ioPlaced.mShape.mBox.BoundsAt(ioPlaced.mNow);
	if (ioPlaced.mMoved)
		ioPlaced.mReach.Add(ioPlaced.mShape.mBox.BoundsAt(ioPlaced.mBefore));
}

bool Surroundings::Refresh(Placed& ioPlaced)
{
	const Collider& collider = *ioPlaced.mCollider;
	const Transform& transform = collider.pTransform();
	const bool moved = ioPlaced.mVersion != transform.pVersion();
	// Differences up to cSameScale are ignored, or a mere turn would count as a new shape.
	if (moved)
		if (const Vec3 scale = transform.pScale(); Distance(scale, ioPlaced.mScale) > cSameScale)
			ioPlaced.mScale = scale;
	// Worked out each time, since a collider's shape may change while its transform stays as it
	// is.
	Collider::Shape shape = collider.ShapeAt(ioPlaced.mScale);
	const bool reshaped = shape != ioPlaced.mShape;
	const int layer = collider.pObject().pLayer();
	const bool flipped = collider.pTrigger() != ioPlaced.mTrigger;
	if (!moved && !reshaped && !flipped && layer == ioPlaced.mLayer)
		return false;

	// The old place is noted before it is overwritten, the new one further down. One that turns
	// into a trigger thus disturbs only where it was solid, one that turns solid only where it is
	// now.
	if (!ioPlaced.mTrigger)
		ioPlaced.mDisturbed.Add(ioPlaced.mReach);
	ioPlaced.mVersion = transform.pVersion();
	ioPlaced.mShape = std::move(shape);
	ioPlaced.mLayer = layer;
	ioPlaced.mTrigger = collider.pTrigger();
	ioPlaced.mNow = {transform.ToWorld(ioPlaced.mShape.mCentre), transform.pRotation()};
	// A door set down 5 metres away hasn't swept through what lies between; one that slid 0.3
	// metres keeps its former pose and has.
	if (!IsFree(ioPlaced) && Distance(ioPlaced.mNow.mPosition, ioPlaced.mBefore.mPosition) > cFarthestMove)
		ioPlaced.mBefore = ioPlaced.mNow;
	SetReach(ioPlaced);
	if (!ioPlaced.mTrigger)
		ioPlaced.mDisturbed.Add(ioPlaced.mReach);
	if (flipped)
		mFlipped.push_back(ioPlaced.mNumber);
	return true;
}

void Surroundings::Flip(const Placed& inPlaced)
{
	for (const Placed& other : mAll)
		if (!other.mTrigger && &other != &inPlaced && (other.mBody || inPlaced.mBody) && CanMeet(inPlaced, other))
		{
			// Pairs are changed here without a report. The margin also catches what merely rests
			// on the surface, which would otherwise seem to enter a moment later.
			if (!inPlaced.mTrigger)
				mInsides.Leave(inPlaced.mNumber, other.mNumber);
			else if (Overlap(inPlaced.mReach, other.mReach) && Overlap(inPlaced, other, cTouching))
				mInsides.Enter(inPlaced.mNumber, other.mNumber, false);
		}
}

void Surroundings::Expect(Placed& ioPlaced, Vec3 inMove)
{
	ioPlaced.mNow.mPosition += inMove;
	SetReach(ioPlaced);
}

void Surroundings::Look()
{
	bool changed = mAnyGone || !mNew.empty();
	// First of all, because the steps below use mCollider unchecked.
	if (std::exchange(mAnyGone, false))
		std::erase_if(mAll, [](const Placed& p) { return !p.mCollider; });
	if (const uint32_t version = Scenes::pTreeVersion(); version != mTreeVersion)
	{
		mTreeVersion = version;
		mBodyOf.clear();
		// The objects with bodies are entered first; they are where the climb in BodyOf() ends.
		for (Body* body : mBodies)
			mBodyOf[&body->pObject()] = body;
		for (Placed& placed : mAll)
			placed.mBody = BodyOf(placed.mCollider->pObject());
	}
	for (Placed& placed : mAll)
		changed |= Refresh(placed);

	for (Collider* collider : mNew)
	{
		Placed placed;
		placed.mCollider = collider;
		placed.mNumber = collider->pNumber();
		placed.mTrigger = collider->pTrigger();
		// No real layer, so that Refresh() finds a difference and fills in the entry whatever else
		// matches the defaults.
		placed.mLayer = -1;
		placed.mBody = BodyOf(collider->pObject());
		const Transform& transform = collider->pTransform();
		// Begins at its present place, so that it doesn't seem to have come from the origin.
		placed.mBefore = {transform.ToWorld(collider->ShapeAt(transform.pScale()).mCentre), transform.pRotation()};
		Refresh(placed);
		placed.mStepped = placed.mNow;
		mAll.push_back(std::move(placed));
	}
	mNew.clear();

	// Only now, when all entries are up to date and the new ones are in the list, can a flipped
	// one be compared with the others.
	for (const Placed& placed : mAll)
		if (std::find(mFlipped.begin(), mFlipped.end(), placed.mNumber) != mFlipped.end())
			Flip(placed);
	mFlipped.clear();
	mVersion += changed;
}

void Surroundings::BeginStep()
{
	Look();
	for (Placed& placed : mAll)
	{
		const bool moved = placed.mNow != placed.mStepped;
		// Something that stopped passes once more: after a move from 0 to 0.5, the next step sets
		// mBefore to 0.5 and clears mMoved, and later ones skip it.
		if (!moved && !placed.mMoved)
			continue;
		const bool isHere = IsFree(placed) || Distance(placed.mNow.mPosition, placed.mStepped.mPosition) > cFarthestMove;
		placed.mBefore = isHere ? placed.mNow : placed.mStepped;	// what moves freely begins its way only now
		placed.mStepped = placed.mNow;
		SetReach(placed);
	}
}

bool Overlap(const Placed& inOne, const Placed& inOther, float inMargin)
{
	// A mesh is put first; if both are meshes the answer is no.
	if (inOther.mShape.mTriangles)
		return !inOne.mShape.mTriangles && Overlap(inOther, inOne, inMargin);
	const RoundBox other = inOther.mShape.mBox.Grown(inMargin);
	if (!inOne.mShape.mTriangles)
		return Overlap(inOne.mShape.mBox, inOne.mNow, other, inOther.mNow);

	// The box is brought into the space of the mesh, so that the triangles can be used as they are
	// stored.
	const Pose there = inOne.mNow.Inverse() * inOther.mNow;
	bool found = false;
	// Once one triangle is hit, the exact test is skipped for the rest.
	inOne.mShape.mTriangles->ForEach(other.BoundsAt(there), [&](const Triangle& triangle) { found = found || Overlap(other, there, triangle); });
	return found;
}
