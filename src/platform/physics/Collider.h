#pragma once

#include "platform/data/Asset.h"
#include "platform/physics/Shapes.h"
#include "platform/scene/Component.h"

class Body;
class TriangleTree;

/// How something feels to the ball. Two that meet take the average of both.
struct Surface
{
	std::string mName;												// "Grass", "Metal": for sounds and effects
	float mBounce = 0.5f;											// part of the speed that comes back, 0 to 1
	float mFriction = 0.5f;											// 0 glides for ever

	DESCRIBE(Surface, NAMED(mName, "name"), NAMED(mBounce, "bounce"), NAMED(mFriction, "friction"))
};

/// A shape that things bounce off, or a trigger that notes who is inside. Follows its object's place and scale, also on
/// animated bones. Switched off, or on an inactive object, it is not there.
class Collider : public Component
{
public:
	bool			pTrigger() const								{ return _Trigger; }
	void			pTrigger(bool inTrigger)						{ _Trigger = inTrigger; }
	Ref<Body>		pBody() const;									// of this object or one above, or none
	const Surface&	pSurface() const								{ return _Surface; }
	void			pSurface(Surface inSurface)						{ _Surface = std::move(inSurface); }

	Bounds			pBounds() const;								// along the world's axes
	Vec3			NearestOnBounds(Vec3 inPoint) const				{ return pBounds().Nearest(inPoint); }

	/// Its size in the world, about a centre in the object's space.
	struct Shape
	{
		Vec3 mCentre;
		RoundBox mBox;
		std::shared_ptr<const TriangleTree> mTriangles;				// of a mesh; the box goes around them

		bool operator==(const Shape&) const = default;
	};
	virtual Shape	ShapeAt(Vec3 inScale) const = 0;
	uint32_t		pNumber() const									{ return mNumber; }			// in order of creation

protected:
	Collider();
	void			Enabled() override;
	void			Disabled() override;

private:
	bool _Trigger = false;
	Surface _Surface;
	uint32_t const mNumber;

	DESCRIBE(Collider, _Trigger, _Surface)
};

class BoxCollider : public Collider
{
public:
	Vec3			pCentre() const									{ return _Centre; }
	void			pCentre(Vec3 inCentre)							{ _Centre = inCentre; }
	Vec3			pSize() const									{ return _Size; }			// whole edges, before the object's scale
	void			pSize(Vec3 inSize)								{ _Size = inSize; }
	Shape			ShapeAt(Vec3 inScale) const override;

private:
	Vec3 _Centre;
	Vec3 _Size = Vec3::One();

	DESCRIBE(BoxCollider, BASE(Collider), _Centre, _Size)
};

class SphereCollider : public Collider
{
public:
	Vec3			pCentre() const									{ return _Centre; }
	void			pCentre(Vec3 inCentre)							{ _Centre = inCentre; }
	float			pRadius() const									{ return _Radius; }			// grows with the largest scale of the three axes
	void			pRadius(float inRadius)							{ _Radius = inRadius; }
	Shape			ShapeAt(Vec3 inScale) const override;

private:
	Vec3 _Centre;
	float _Radius = 0.5f;

	DESCRIBE(SphereCollider, BASE(Collider), _Centre, _Radius)
};

class CapsuleCollider : public Collider
{
public:
	enum class Axis { X, Y, Z };

	Vec3			pCentre() const									{ return _Centre; }
	void			pCentre(Vec3 inCentre)							{ _Centre = inCentre; }
	float			pRadius() const									{ return _Radius; }
	void			pRadius(float inRadius)							{ _Radius = inRadius; }
	float			pHeight() const									{ return _Height; }			// with both caps
	void			pHeight(float inHeight)							{ _Height = inHeight; }
	Axis			pAxis() const									{ return _Axis; }			// along which it is long
	void			pAxis(Axis inAxis)								{ _Axis = inAxis; }
	Shape			ShapeAt(Vec3 inScale) const override;

private:
	Vec3 _Centre;
	float _Radius = 0.5f;
	float _Height = 2.0f;
	Axis _Axis = Axis::Y;

	DESCRIBE(CapsuleCollider, BASE(Collider), _Centre, _Radius, _Height, AS_NAME(_Axis))
};

/// The surface of a mesh, both faces, without an inside. For scenery: what moves freely uses the other shapes.
class MeshCollider : public Collider
{
public:
	const Asset&	pMesh() const									{ return _Mesh; }
	void			pMesh(Asset inMesh)								{ _Mesh = std::move(inMesh); }
	Shape			ShapeAt(Vec3 inScale) const override;

private:
	Asset _Mesh;
	mutable std::shared_ptr<const TriangleTree> mTriangles;			// about the middle of that mesh, in that scale
	mutable Vec3 mMiddle;
	mutable Asset mTrianglesOf;
	mutable Vec3 mTrianglesScale;

	DESCRIBE(MeshCollider, BASE(Collider), _Mesh)
};
