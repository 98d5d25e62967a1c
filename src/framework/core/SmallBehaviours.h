#pragma once

#include "platform/data/DataAsset.h"
#include "platform/physics/Body.h"
#include "platform/render/Material.h"

// Components that scene files place on objects, and that need nobody else.

/// Wanders inside a box of its parent.
class PerlinMovement : public Component
{
public:
	void Run();
	void Stop()														{ mCalculate.Stop(); }

	Vec3 min{-1.0f, -1.0f, -1.0f}, max{1.0f, 1.0f, 1.0f};
	Vec3 speed{1.0f, 1.0f, 1.0f};
	bool runOnAwake = true;

	DESCRIBE(PerlinMovement, min, max, speed, runOnAwake, METHOD(Run), METHOD(Stop))

protected:
	void Created() override;

private:
	Routine Calculate(Vec3 inRange);

	Vec3 offset;													// in the noise
	RoutineHandle mCalculate;
};

/// Moves the picture of one of the object's materials over its surface.
class ScrollUV : public Component
{
public:
	AssetOf<Material> _Material;
	float _USpeed = 0.0f, _VSpeed = 0.0f;							// pictures a second

	AssetOf<Material> pMaterial() const								{ return mMaterial; }	// the renderer's own copy
	static float Frac(float inValue);								// what is beyond a whole picture

	DESCRIBE(ScrollUV, _Material, _USpeed, _VSpeed)

protected:
	void Started() override;
	void Frame() override;

private:
	AssetOf<Material> mMaterial;
};

/// Knows the body of its object.
class RigidBodyHelper : public Component
{
public:
	Ref<Body> m_rigidbody;

	DESCRIBE(RigidBodyHelper)

protected:
	void Created() override											{ m_rigidbody = Get<Body>(); }
};

/// A mark without behaviour.
class SObj : public Component
{
	DESCRIBE(SObj)
};

/// A list of places.
class SObject : public DataAsset
{
public:
	std::vector<Vec3> transforms;
	DESCRIBE(SObject, transforms)
};
