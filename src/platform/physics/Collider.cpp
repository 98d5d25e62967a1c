/*
 * Brings every kind of collider into one form: a rounded box, already scaled, about a centre still
 * in the object's own space, with a triangle tree added for meshes. Colliders take a number when
 * created and are listed in the physics world's surroundings while enabled. pBounds asks ShapeAt
 * for the form at the present scale, then places it with the transform.
 */
#include "platform/physics/Collider.h"

#include "platform/physics/Body.h"
#include "platform/physics/CollisionMesh.h"
#include "platform/physics/PhysicsWorld.h"
#include "platform/physics/TriangleTree.h"

REGISTER(Collider)
REGISTER(BoxCollider)
REGISTER(SphereCollider)
REGISTER(CapsuleCollider)
REGISTER(MeshCollider)

static uint32_t NextNumber()
{
	static uint32_t last = 0;
	return ++last;
}

Collider::Collider() : mNumber(NextNumber())	{ }
void Collider::Enabled()						{ PhysicsWorld::Get().mSurroundings.Add(*this); }
void Collider::Disabled()						{ PhysicsWorld::Get().mSurroundings.Remove(*this); }
Ref<Body> Collider::pBody() const				{ return Above<Body>(); }

Bounds Collider::pBounds() const
{
	const Shape shape = ShapeAt(pTransform().pScale());
	return shape.mBox.BoundsAt({pTransform().ToWorld(shape.mCentre), pTransform().pRotation()});
}

static Vec3 Positive(Vec3 v)
{
	return {std::abs(v.x), std::abs(v.y), std::abs(v.z)};
}

Collider::Shape BoxCollider::ShapeAt(Vec3 inScale) const
{
	// A mirrored object has a negative scale, but half sizes must not be negative.
	return {_Centre, {Positive(_Size * inScale) * 0.5f, 0.0f}};
}

Collider::Shape SphereCollider::ShapeAt(Vec3 inScale) const
{
	return {_Centre, {{}, _Radius * std::max({inScale.x, inScale.y, inScale.z})}};
}

Collider::Shape CapsuleCollider::ShapeAt(Vec3 inScale) const
{
	const float scales[3] = {inScale.x, inScale.y, inScale.z};
	const int along = static_cast<int>(_Axis);
	const float radius = _Radius * std::max(scales[(along + 1) % 3], scales[(along + 2) % 3]);
	// The height includes both caps: height 2 and radius 0.5 at scale 1 leave 1 - 0.5 = 0.5. A
	// capsule shorter than its caps becomes a sphere.
	const float half = std::max(_Height * scales[along] * 0.5f - radius, 0.0f);
	return {_Centre, {{along == 0 ? half : 0.0f, along == 1 ? half : 0.0f, along == 2 ? half : 0.0f}, radius}};
}

Collider::Shape MeshCollider::ShapeAt(Vec3 inScale) const
{
	if (_Mesh != mTrianglesOf || Distance(inScale, mTrianglesScale) > 1e-4f)
	{
		// Noted before the mesh is examined, so one without triangles is tried once and then gives
		// an empty shape until mesh or scale changes.
		mTrianglesOf = _Mesh;
		mTrianglesScale = inScale;
		mTriangles = nullptr;
		const CollisionMesh* mesh = _Mesh ? _Mesh.As<CollisionMesh>() : nullptr;
		if (mesh && !mesh->CollisionTriangles().empty())
		{
			std::vector<Vec3> points = mesh->CollisionPoints();
			Bounds bounds;
			for (const Vec3 point : points)
				bounds.Add(point);
			mMiddle = bounds.Centre();
			// Only the points are scaled here; the middle gets its scale from the transform in
			// pBounds.
			for (Vec3& point : points)
				point = (point - mMiddle) * inScale;
			mTriangles = std::make_shared<TriangleTree>(std::move(points), mesh->CollisionTriangles());
		}
	}
	return mTriangles ? Shape{mMiddle, {mTriangles->pBounds().HalfSize(), 0.0f}, mTriangles} : Shape{};
}
