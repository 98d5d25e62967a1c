#pragma once

#include "platform/core/Engine.h"
#include "platform/core/Time.h"
#include "platform/physics/Body.h"
#include "platform/physics/Contact.h"
#include "platform/physics/Physics.h"
#include "platform/scene/Scenes.h"

#include <gtest/gtest.h>

/// Writes down what physics reports to its object. `mThen` does once what a game's handler might do.
class Witness : public Component
{
public:
	struct Entry
	{
		std::string mWhat;							// "+" entered, "-" left, "!" touched, then the other one's name
		Vec3 mBall;									// where the witness' or the other one's body was
	};
	inline static std::vector<Entry> sSeen;			// by all witnesses

	static std::string Take()
	{
		std::string all;
		for (const Entry& entry : std::exchange(sSeen, {}))
			all += entry.mWhat + " ";
		return all;
	}

	std::function<void()> mThen;
	bool mNamesItself = false;

	DESCRIBE(Witness)

protected:
	void TriggerEntered(Collider& inOther, Collider& inOwn) override	{ Note("+", inOther.pObject(), inOther.pBody()); }
	void TriggerLeft(Collider& inOther, Collider& inOwn) override		{ Note("-", inOther.pObject(), inOther.pBody()); }
	void ContactBegan(const Contact& inContact) override				{ Note("!", *inContact.mObject, inContact.mBody); }

private:
	void Note(std::string inWhat, const SceneObject& inOther, Ref<Body> inBody)
	{
		const Ref<Body> body = inBody ? inBody : Above<Body>();
		sSeen.push_back({(mNamesItself ? pObject().pName() : "") + inWhat + inOther.pName(), body ? body->pPosition() : Vec3{}});
		if (const auto then = std::exchange(mThen, nullptr))
			then();
	}
};

/// A world in which each frame is one physics step.
struct PhysicsTest : testing::Test
{
	static constexpr float cRadius = 0.11f;

	PhysicsTest()
	{
		Clock::UseVirtual({});
		Scenes::Install();
		Physics::Install();
		Time::pFixedFrame(Time::cPhysicsStep);
		Witness::sSeen.clear();
	}
	~PhysicsTest() override					{ Engine::Reset(); }

	static SceneObject& Object(std::string inName, Vec3 inPosition = {}, Ref<SceneObject> inParent = {})
	{
		SceneObject& object = SceneObject::Create(std::move(inName), inParent);
		object.pTransform().pPosition(inPosition);
		return object;
	}
	static Body& Ball(Vec3 inPosition, Vec3 inVelocity = {}, Surface inSurface = {})
	{
		SceneObject& object = Object("Ball", inPosition);
		object.Add<SphereCollider>([&](SphereCollider& s) { s.pRadius(cRadius); s.pSurface(inSurface); });
		Body& body = object.Add<Body>();
		body.pVelocity(inVelocity);
		return body;
	}
	static BoxCollider& Box(std::string inName, Vec3 inPosition, Vec3 inSize, bool inTrigger = false, Surface inSurface = {})
	{
		return Object(std::move(inName), inPosition).Add<BoxCollider>([&](BoxCollider& b) { b.pSize(inSize); b.pTrigger(inTrigger); b.pSurface(inSurface); });
	}
	static void Clear()
	{
		for (SceneObject* object : Scenes::Roots())
			object->Destroy();
		Engine::Advance();
	}
	static BoxCollider& Ground(Surface inSurface = {})	{ return Box("Ground", {0, -1, 0}, {200, 2, 200}, false, inSurface); }
};
