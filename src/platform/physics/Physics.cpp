/*
 * Lets game code query and set up the one PhysicsWorld. Sphere and ray queries first refresh the
 * surroundings, then sort out colliders by layer and bounds before the exact test; triggers are
 * found like solid colliders. Install hooks the world into the engine's phases, so that it
 * simulates, reports and shows its bodies.
 */
#include "platform/physics/Physics.h"

#include "platform/core/Engine.h"
#include "platform/physics/PhysicsWorld.h"
#include "platform/physics/TriangleTree.h"

Vec3 Physics::pGravity()											{ return PhysicsWorld::Get().mGravity; }
void Physics::pGravity(Vec3 inGravity)								{ PhysicsWorld::Get().mGravity = inGravity; }
bool Physics::Meet(int inLayer, int inOther)						{ return PhysicsWorld::Get().mSurroundings.LayersMeet(inLayer, inOther); }
void Physics::SetMeet(int inLayer, int inOther, bool inMeet)		{ PhysicsWorld::Get().mSurroundings.LayersMeet(inLayer, inOther, inMeet); }

static const std::vector<Placed>& LookAround()
{
	Surroundings& surroundings = PhysicsWorld::Get().mSurroundings;
	surroundings.Look();
	return surroundings.pAll();
}

std::vector<Ref<Collider>> Physics::InSphere(Vec3 inCentre, float inRadius, uint32_t inMask)
{
	Placed sphere;
	sphere.mShape.mBox.mRadius = inRadius;
	sphere.mNow.mPosition = inCentre;
	const Bounds bounds = Bounds::Around(inCentre, Vec3::One() * inRadius);
	std::vector<Ref<Collider>> found;
	// The shift binds before the and: layer 3 is included when bit 3 of the mask, value 8, is set.
	for (const Placed& placed : LookAround())
		if (inMask >> placed.mLayer & 1 && Overlap(placed.mReach, bounds) && Overlap(placed, sphere))
			found.push_back(placed.mCollider);
	return found;
}

std::vector<RayHit> Physics::AllHits(const Ray& inRay, float inLength, uint32_t inMask)
{
	std::vector<RayHit> hits;
	Bounds around;
	around.Add(inRay.mOrigin);
	// The cap keeps the bounds finite for an endless ray; the distance tests below still use the
	// full length.
	around.Add(inRay.At(std::min(inLength, 1e6f)));
	for (const Placed& placed : LookAround())
	{
		if (!(inMask >> placed.mLayer & 1) || !Overlap(placed.mReach, around))
			continue;
		// A pose has no scale, so distances along the ray are the same in the collider's space as
		// in the world.
		const Pose inverse = placed.mNow.Inverse();
		const Vec3 from = inverse * inRay.mOrigin, direction = inverse.mRotation * inRay.mDirection;
		const std::optional<Span> span = placed.mShape.mBox.Cross(from, direction);
		if (!span || span->mTo < 0.0 || span->mFrom > inLength)
			continue;

		std::optional<RayHit> hit;
		const auto meet = [&](double inDistance, Vec3 inNormal) {
			if (inDistance >= 0.0 && inDistance <= inLength && (!hit || inDistance < hit->mDistance))
				hit = {placed.mCollider, inRay.At(static_cast<float>(inDistance)), placed.mNow.mRotation * inNormal, static_cast<float>(inDistance)};
		};
		// A ray that starts inside such a shape has a negative entry distance, which meet rejects.
		// A mesh can still be hit from within.
		if (!placed.mShape.mTriangles)
			meet(span->mFrom, placed.mShape.mBox.To(from + direction * static_cast<float>(span->mFrom)).mNormal);	// behind the start when that is inside
		else
		{
			// Only the stretch inside the box and within the length is searched: a span from 2 to
			// 7 with length 5 leaves 2 to 5.
			Bounds way;
			way.Add(from + direction * static_cast<float>(std::max(span->mFrom, 0.0)));
			way.Add(from + direction * static_cast<float>(std::min<double>(span->mTo, inLength)));
			placed.mShape.mTriangles->ForEach(way, [&](const Triangle& triangle) {
				if (const auto at = triangle.Cross(from, direction, 0.0f))
					meet(at->mFrom, triangle.NormalAgainst(direction));
			});
		}
		if (hit)
			hits.push_back(*hit);
	}
	std::sort(hits.begin(), hits.end(), [](const RayHit& a, const RayHit& b) {
		// Equal distances are ordered by collider number, so that FirstHit doesn't depend on the
		// order of the surroundings.
		return std::pair(a.mDistance, a.mCollider->pNumber()) < std::pair(b.mDistance, b.mCollider->pNumber());
	});
	return hits;
}

std::optional<RayHit> Physics::FirstHit(const Ray& inRay, float inLength, uint32_t inMask)
{
	const std::vector<RayHit> hits = AllHits(inRay, inLength, inMask);
	return hits.empty() ? std::nullopt : std::optional(hits.front());
}

void Physics::Install()
{
	PhysicsWorld& world = PhysicsWorld::Get();
	Engine::Do(Phase::Simulate, [&world] { world.Simulate(); });
	Engine::Do(Phase::Report, [&world] { world.Report(); });
	Engine::Do(Phase::AfterFrame, [&world] { world.ShowBodies(); });
}
