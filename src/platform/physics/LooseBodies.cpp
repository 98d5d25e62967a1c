/*
 * Simulates free bodies with Bullet, together with the colliders that stand or are moved by code.
 * In each step Stand and Loosen copy the surroundings and bodies into the library's world, and
 * Step then drops what was not copied, simulates, writes poses and velocities back and reports new
 * touches. The Body stays the master of its pose and velocity; the library's objects are kept
 * between steps only while their pieces and body stay the same. LightnessAt and Push work on this
 * same world.
 */
#include "platform/physics/LooseBodies.h"

#include "platform/core/Time.h"
#include "platform/physics/TriangleTree.h"

#include <btBulletDynamicsCommon.h>

#include <map>
#include <set>

static constexpr float cStillSpeed = 0.05f;							// metres per second; the library's own limit stops a plank in mid-fall
static constexpr float cStillSpin = 0.1f;							// radians per second
static constexpr float cTouching = 0.005f;							// metres

static btVector3	To(Vec3 v)					{ return {v.x, v.y, v.z}; }
static btTransform	To(const Pose& p)			{ return btTransform({p.mRotation.x, p.mRotation.y, p.mRotation.z, p.mRotation.w}, To(p.mPosition)); }
static Vec3			From(const btVector3& v)	{ return {v.x(), v.y(), v.z()}; }
static Pose			From(const btTransform& t)
{
	const btQuaternion q = t.getRotation();
	return {From(t.getOrigin()), {q.x(), q.y(), q.z(), q.w()}};
}

namespace
{
	struct Piece													// a solid collider, in the space of its thing
	{
		uint32_t mNumber;
		Collider::Shape mShape;
		Pose mPose;

		bool operator==(const Piece& inOther) const
		{
			// Poses relative to the body are computed anew each step, so rounding must not count
			// as a change. A quaternion and its negative are the same rotation, hence the absolute
			// value; 0.99999 allows about half a degree.
			return mNumber == inOther.mNumber && mShape == inOther.mShape && Distance(mPose.mPosition, inOther.mPose.mPosition) < 0.001f &&
				   std::abs(mPose.mRotation.Dot(inOther.mPose.mRotation)) > 0.99999f;
		}
	};

	/// One collider that stands or is moved by code, or a loose body with all of its solid colliders.
	struct Thing
	{
		Ref<Body> mBody;											// none: it stands
		std::vector<Piece> mPieces;
		// The library keeps bare pointers to the shapes. Declared before mRigid, they are
		// destroyed after it.
		std::vector<std::unique_ptr<btCollisionShape>> mShapes;		// the whole one last
		std::unique_ptr<btRigidBody> mRigid;
		Vec3 mVelocity, mSpin;										// before the step
		int mLayer = 0;
		// Set by Take and cleared by Step, which removes the things that were not taken since the
		// step before.
		bool mIsThere = false;

		Vec3 VelocityAt(const btVector3& inPoint) const
		{
			return mVelocity + mSpin.Cross(From(inPoint - mRigid->getWorldTransform().getOrigin()));
		}
	};

	std::unique_ptr<btCollisionShape> MakeShape(const Collider::Shape& inShape, bool inIsLoose)
	{
		const Vec3 half = inShape.mBox.mHalf;
		const float radius = inShape.mBox.mRadius;
		if (inShape.mTriangles && inIsLoose)						// only what stands may have hollows
		{
			auto hull = std::make_unique<btConvexHullShape>();
			for (const Vec3 point : inShape.mTriangles->pPoints())
				hull->addPoint(To(point), false);
			// The points were added without updating the bounds, so that this is done once for all
			// of them.
			hull->recalcLocalAabb();
			return hull;
		}
		if (inShape.mTriangles)
			return std::make_unique<btScaledBvhTriangleMeshShape>(&inShape.mTriangles->pShape(), btVector3(1, 1, 1));
		if (radius == 0.0f)
			return std::make_unique<btBoxShape>(To(half));
		// The library's capsule length runs between the centres of the caps, which is twice the
		// half size. With all half sizes zero the last case gives a capsule of length 0, a sphere.
		if (half.x > 0.0f)
			return std::make_unique<btCapsuleShapeX>(radius, half.x * 2.0f);
		if (half.z > 0.0f)
			return std::make_unique<btCapsuleShapeZ>(radius, half.z * 2.0f);
		return std::make_unique<btCapsuleShape>(radius, half.y * 2.0f);
	}

	Vec3 MassCentre(const std::vector<Piece>& inPieces)				// as if all were of one matter
	{
		Vec3 sum;
		float whole = 0.0f;
		for (const Piece& piece : inPieces)
		{
			// Weighs each piece by the box around it. The factor 8 between half and whole edges
			// cancels out: volumes 1 and 3 at x = 0 and x = 4 give a centre at x = 3. The tiny
			// addition keeps flat pieces from dividing by zero.
			const Vec3 half = piece.mShape.mBox.mHalf + Vec3::One() * piece.mShape.mBox.mRadius;
			const float volume = half.x * half.y * half.z + 1e-9f;
			sum += piece.mPose.mPosition * volume;
			whole += volume;
		}
		return sum / whole;
	}

	btScalar AverageFriction(const btCollisionObject* a, const btCollisionObject* b)	{ return (a->getFriction() + b->getFriction()) * 0.5f; }
	btScalar AverageBounce(const btCollisionObject* a, const btCollisionObject* b)		{ return (a->getRestitution() + b->getRestitution()) * 0.5f; }
}

struct LooseBodies::World
{
	struct Dispatcher : btCollisionDispatcher
	{
		World& mWorld;

		explicit Dispatcher(World& inWorld) : btCollisionDispatcher(&inWorld.mConfiguration), mWorld(inWorld) { }
		bool needsCollision(const btCollisionObject* a, const btCollisionObject* b) override
		{
			return mWorld.mSurroundings.LayersMeet(mWorld.Of(a).mLayer, mWorld.Of(b).mLayer) && btCollisionDispatcher::needsCollision(a, b);
		}
	};

	explicit World(Surroundings& inSurroundings) : mSurroundings(inSurroundings)
	{
		// These callbacks are global to the library and replace its default of multiplying the two
		// values.
		gCalculateCombinedFrictionCallback = AverageFriction;
		gCalculateCombinedRestitutionCallback = AverageBounce;
		// Bounds of inactive objects are then not refreshed in the step, which is why Stand
		// updates them itself.
		mWorld.setForceUpdateAllAabbs(false);
	}
	~World()
	{
		// mThings is destroyed before mWorld, so the bodies must leave the world first, or it
		// would hold dangling pointers.
		for (auto& [number, thing] : mThings)
			mWorld.removeRigidBody(thing.mRigid.get());
	}

	Thing& Of(const btCollisionObject* inObject)					{ return mThings.at(static_cast<uint32_t>(inObject->getUserIndex())); }
	Thing* Find(const Body& inBody)
	{
		for (auto& [number, thing] : mThings)
			if (thing.mBody == &inBody)
				return &thing;
		return nullptr;
	}

	Thing& Take(std::vector<Piece> inPieces, const Placed& inFirst, Body* inBody);
	void Stand(const Placed& inPlaced);
	void Loosen(Body& inBody, Vec3 inGravity);
	void Step(std::vector<Report>& outReports);
	void ReadContacts(std::vector<Report>& outReports);

	Surroundings& mSurroundings;
	btDefaultCollisionConfiguration mConfiguration;
	Dispatcher mDispatcher{*this};
	btDbvtBroadphase mBroadphase;
	btSequentialImpulseConstraintSolver mSolver;
	btDiscreteDynamicsWorld mWorld{&mDispatcher, &mBroadphase, &mSolver, &mConfiguration};
	std::map<uint32_t, Thing> mThings;								// by the number of the first collider, which the library keeps, too
	std::set<std::pair<uint32_t, uint32_t>> mTouching;				// numbers of colliders
};

/// The thing of these pieces, made anew when it has changed.
Thing& LooseBodies::World::Take(std::vector<Piece> inPieces, const Placed& inFirst, Body* inBody)
{
	Thing& thing = mThings[inFirst.mNumber];
	thing.mIsThere = true;
	thing.mLayer = inFirst.mLayer;
	// Keeping the rigid body also keeps the library's contacts from step to step. Everything below
	// runs only for a new thing or one whose pieces or body changed.
	if (thing.mRigid && thing.mPieces == inPieces && thing.mBody == inBody)
		return thing;

	if (thing.mRigid)
		mWorld.removeRigidBody(thing.mRigid.get());
	// Goes before the shapes to which it points, and only after it has left the world.
	thing.mRigid = nullptr;
	thing.mShapes.clear();
	thing.mBody = inBody;
	thing.mPieces = std::move(inPieces);
	// The library turns a body about its origin, so the pieces are shifted until the mass centre
	// lies there. Step and Loosen convert with mMassCentre.
	const Vec3 centre = inBody ? MassCentre(thing.mPieces) : Vec3{};
	auto whole = std::make_unique<btCompoundShape>();
	for (const Piece& piece : thing.mPieces)
	{
		thing.mShapes.push_back(MakeShape(piece.mShape, inBody != nullptr));
		whole->addChildShape(To(Pose{piece.mPose.mPosition - centre, piece.mPose.mRotation}), thing.mShapes.back().get());
	}

	btVector3 inertia(0, 0, 0);
	if (inBody)
	{
		inBody->mMassCentre = centre;
		whole->calculateLocalInertia(inBody->pMass(), inertia);
	}
	// Mass 0 makes the library treat it as immovable.
	thing.mRigid = std::make_unique<btRigidBody>(inBody ? inBody->pMass() : 0.0f, nullptr, whole.get(), inertia);
	thing.mShapes.push_back(std::move(whole));
	thing.mRigid->setUserIndex(static_cast<int>(inFirst.mNumber));
	thing.mRigid->setSleepingThresholds(cStillSpeed, cStillSpin);
	thing.mRigid->setFriction(inFirst.mCollider->pSurface().mFriction);
	thing.mRigid->setRestitution(inFirst.mCollider->pSurface().mBounce);
	// Loosen sets gravity for each body, since a body can switch it off.
	thing.mRigid->setFlags(thing.mRigid->getFlags() | BT_DISABLE_WORLD_GRAVITY);
	thing.mRigid->setWorldTransform(To(inBody ? inBody->mPose * Pose{centre, {}} : inFirst.mNow));
	mWorld.addRigidBody(thing.mRigid.get());
	return thing;
}

void LooseBodies::World::Stand(const Placed& inPlaced)
{
	Thing& thing = Take({{inPlaced.mNumber, inPlaced.mShape, {}}}, inPlaced, nullptr);
	btRigidBody& rigid = *thing.mRigid;
	// Still holds the state of the previous step. A thing that has just stopped passes through
	// here once more to become static; one that was already standing is left alone.
	const bool wasMoved = rigid.isKinematicObject();
	if (!inPlaced.mMoved && !wasMoved)
		return;
	rigid.setCollisionFlags(inPlaced.mMoved ? btCollisionObject::CF_KINEMATIC_OBJECT : btCollisionObject::CF_STATIC_OBJECT);
	// The library divides the way between the two poses by the step: 0.1 m in 0.02 s pushes others
	// as 5 m/s.
	rigid.setInterpolationWorldTransform(To(inPlaced.mBefore));		// from which the library takes its speed
	rigid.setWorldTransform(To(inPlaced.mNow));
	rigid.forceActivationState(inPlaced.mMoved ? ACTIVE_TAG : ISLAND_SLEEPING);
	mWorld.updateSingleAabb(&rigid);
}

// The body must have at least one solid collider in the surroundings: the first gives the thing
// its key, layer and surface.
void LooseBodies::World::Loosen(Body& inBody, Vec3 inGravity)
{
	std::vector<Piece> pieces;
	const Placed* first = nullptr;
	for (const Placed& placed : mSurroundings.pAll())
		if (placed.mBody == &inBody && !placed.mTrigger)
		{
			first = first ? first : &placed;
			pieces.push_back({placed.mNumber, placed.mShape, inBody.mPose.Inverse() * placed.mNow});
		}
	Thing& thing = Take(std::move(pieces), *first, &inBody);
	btRigidBody& rigid = *thing.mRigid;
	// Repeated in each step, because Take returns early for an unchanged thing while code may have
	// moved the body.
	rigid.setWorldTransform(To(inBody.mPose * Pose{inBody.mMassCentre, {}}));
	rigid.setGravity(inBody.pGravity() ? To(inGravity) : btVector3(0, 0, 0));
	thing.mVelocity = inBody.mVelocity;
	thing.mSpin = inBody.mAngularVelocity * cDegToRad;
	rigid.setLinearVelocity(To(thing.mVelocity));
	rigid.setAngularVelocity(To(thing.mSpin));

	btVector3 low, high;
	rigid.getAabb(low, high);
	if (inBody.mSleeping && mSurroundings.IsDisturbed({From(low), From(high)}, inBody))
		inBody.Wake();
	if (inBody.mSleeping)
		rigid.forceActivationState(ISLAND_SLEEPING);
	else if (!rigid.isActive())
		rigid.activate(true);
}

void LooseBodies::World::Step(std::vector<Report>& outReports)
{
	for (auto thing = mThings.begin(); thing != mThings.end();)
	{
		if (std::exchange(thing->second.mIsThere, false))
		{
			++thing;
			continue;
		}
		if (thing->second.mRigid)
			mWorld.removeRigidBody(thing->second.mRigid.get());
		thing = mThings.erase(thing);
	}
	// With all loose bodies asleep nothing is simulated, and mTouching stays as it is, so that
	// pairs still touching on waking are not reported again.
	if (std::none_of(mThings.begin(), mThings.end(), [](const auto& t) { return t.second.mBody && t.second.mRigid->isActive(); }))
		return;

	mWorld.stepSimulation(Time::cPhysicsStep, 0);					// 0: exactly this step, nothing in between
	for (auto& [number, thing] : mThings)
		if (Body* body = thing.mBody.Get())
		{
			const Pose centre = From(thing.mRigid->getWorldTransform());
			// Undoes the shift to the mass centre: with that at (0, 1, 0) and the unturned rigid
			// body at (0, 3, 0), the body is at (0, 2, 0).
			body->Place(centre * Pose{-body->mMassCentre, {}}, {From(thing.mRigid->getLinearVelocity()), From(thing.mRigid->getAngularVelocity())});
			if (!thing.mRigid->isActive())
				body->Sleep();
		}
	for (Placed& placed : mSurroundings.pAll())
		if (placed.mBody && placed.mBody->pFree())
			mSurroundings.LookAt(placed);
	ReadContacts(outReports);
}

void LooseBodies::World::ReadContacts(std::vector<Report>& outReports)
{
	std::set<std::pair<uint32_t, uint32_t>> touching;
	for (int i = 0; i < mDispatcher.getNumManifolds(); ++i)
	{
		const btPersistentManifold& manifold = *mDispatcher.getManifoldByIndexInternal(i);
		const Thing& one = Of(manifold.getBody0());
		const Thing& other = Of(manifold.getBody1());
		for (int j = 0; j < manifold.getNumContacts(); ++j)
		{
			const btManifoldPoint& point = manifold.getContactPoint(j);
			// The library also keeps points where the surfaces are still apart. Overlap gives a
			// negative distance and counts as touching.
			if (point.getDistance() > cTouching)
				continue;
			// The index is that of the child shape, which matches mPieces because Take adds both
			// in the same order. With a single piece it is ignored.
			const auto number = [](const Thing& thing, int piece) { return thing.mPieces.at(thing.mPieces.size() > 1 ? static_cast<size_t>(piece) : 0).mNumber; };
			const std::pair pair(number(one, point.m_index0), number(other, point.m_index1));
			// The insertion comes first, so that a lasting touch is remembered for the next step
			// although it isn't reported. Of several points of a pair only the first is reported.
			if (!touching.insert(pair).second || mTouching.contains(pair))
				continue;
			const auto collider = [&](uint32_t inNumber) -> Ref<Collider> {
				for (const Placed& placed : mSurroundings.pAll())
					if (placed.mNumber == inNumber)
						return placed.mCollider;
				return {};
			};
			// The normal points out of the second collider towards the first. The velocities are
			// those from before the step, as the simulation has already changed the current ones.
			outReports.push_back({Meeting::Touched, collider(pair.first), collider(pair.second), From(point.getPositionWorldOnB()), From(point.m_normalWorldOnB),
								  other.VelocityAt(point.getPositionWorldOnB()) - one.VelocityAt(point.getPositionWorldOnA())});
		}
	}
	mTouching = std::move(touching);
}

LooseBodies::LooseBodies() = default;
// Defined here, where World is complete, as the unique_ptr needs that to delete it.
LooseBodies::~LooseBodies() = default;

void LooseBodies::Step(Surroundings& ioSurroundings, const std::vector<Body*>& inBodies, Vec3 inGravity, std::vector<Report>& outReports)
{
	if (inBodies.empty())
	{
		mWorld = nullptr;
		return;
	}
	// The world keeps a reference to these surroundings, so they must outlive it and be the same
	// in each call.
	if (!mWorld)
		mWorld = std::make_unique<World>(ioSurroundings);
	// All things must be taken before World::Step, which removes the rest.
	for (const Placed& placed : ioSurroundings.pAll())
		if (!placed.mTrigger && !placed.mReach.IsEmpty() && !(placed.mBody && placed.mBody->pFree()))
			mWorld->Stand(placed);
	for (Body* body : inBodies)
		mWorld->Loosen(*body, inGravity);
	mWorld->Step(outReports);
}

float LooseBodies::LightnessAt(const Body& inBody, Vec3 inPoint, Vec3 inDirection) const
{
	const Thing* thing = mWorld ? mWorld->Find(inBody) : nullptr;
	// Includes the turning that a push off the centre causes. Through the mass centre of a 2 kg
	// body it is 0.5, the same as the plain 1 / mass used for bodies that are not in this world.
	return thing ? thing->mRigid->computeImpulseDenominator(To(inPoint), To(inDirection)) : 1.0f / inBody.pMass();
}

bool LooseBodies::Push(Body& ioBody, Vec3 inPush, Vec3 inPoint)
{
	Thing* thing = mWorld ? mWorld->Find(ioBody) : nullptr;
	if (!thing)
		return false;
	btRigidBody& rigid = *thing->mRigid;
	// Code may have changed the body's velocities since the last step, so they are copied in
	// before the impulse is added.
	rigid.setLinearVelocity(To(ioBody.mVelocity));
	rigid.setAngularVelocity(To(ioBody.mAngularVelocity * cDegToRad));
	// The library wants the point relative to the mass centre, which is the rigid body's origin.
	rigid.applyImpulse(To(inPush), To(inPoint) - rigid.getWorldTransform().getOrigin());
	ioBody.pVelocity(From(rigid.getLinearVelocity()));
	ioBody.pAngularVelocity(From(rigid.getAngularVelocity()) * cRadToDeg);
	return true;
}
