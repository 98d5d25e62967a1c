/*
 * Lets objects change, move and destroy each other from inside the physics reports, to show that
 * the simulation survives it. The test keeps refilling the scene with moving things that each
 * carry a Vandal, and each contact or trigger report makes one random change to a random root
 * object. Positions must stay finite and the log free of errors.
 */
#include "PhysicsTest.h"

#include "platform/core/Random.h"

using ChaosTest = PhysicsTest;

namespace
{
	// Needs at least one root object, since the result is dereferenced unchecked.
	SceneObject& AnyObject()
	{
		const auto roots = Scenes::Roots();
		return *Random::AnyOf(roots);
	}

	/// Does something to anybody whenever something happens to it.
	class Vandal : public Component
	{
		DESCRIBE(Vandal)

	protected:
		void TriggerEntered(Collider&, Collider&) override	{ Strike(); }
		void TriggerLeft(Collider&, Collider&) override		{ Strike(); }
		void ContactBegan(const Contact&) override			{ Strike(); }

	private:
		// The victim may be the very object that reports. Strike is static and touches no member,
		// so it can still return after its own component is gone.
		static void Strike()
		{
			SceneObject& victim = AnyObject();
			const Ref<Collider> collider = victim.Get<Collider>();
			const Ref<Body> body = victim.Get<Body>();
			switch (Random::Whole(0, 14))
			{
			case 0: return victim.DestroyNow();
			case 1: return victim.Destroy();
			case 2: return victim.pActive(!victim.pActive());
			// Both branches need the same type, so void() stands for doing nothing when the victim
			// has no collider.
			case 3: return collider ? collider->pTrigger(!collider->pTrigger()) : void();
			case 4: return collider ? collider->pEnabled(!collider->pEnabled()) : void();
			case 5: return body ? body->pKinematic(!body->pKinematic()) : void();
			case 6: return body ? body->pVelocity(Random::InsideSphere() * 60.0f) : void();
			case 7: return body ? body->Destroy() : void();
			case 8: return victim.pTransform().pPosition(Random::InsideSphere() * 3.0f);
			case 9: return victim.pTransform().pLocalScale(Vec3::One() * Random::Between(0.0f, 2.0f));
			case 10: return victim.pLayer(Random::Whole(0, 3));
			case 11: return Physics::SetMeet(Random::Whole(0, 3), Random::Whole(0, 3), Random::Whole(0, 3) > 0);
			case 12: return body ? body->Sleep() : void();
			default:
				// A victim without children can't be above its new parent, so no circle arises.
				if (SceneObject& parent = AnyObject(); !parent.pParent() && victim.pChildren().empty() && &parent != &victim)
					victim.SetParent(parent);
			}
		}
	};
}

TEST_F(ChaosTest, ReportsMayDoAnythingToAnybody)
{
	for (uint64_t seed = 1; seed <= 20; ++seed)
	{
		SCOPED_TRACE(seed);
		// The same seed repeats the same run, and the trace names the one that failed.
		Random::Seed(seed);
		Ground();
		for (int step = 0; step < 300; ++step)
		{
			if (step % 20 == 0)						// else all would soon be off
			{
				// Counts through all pairs of the layers 0 to 2: 5 is the pair 1 and 2.
				for (int layer = 0; layer < 9; ++layer)
					Physics::SetMeet(layer / 3, layer % 3, true);
				for (SceneObject* object : Scenes::Roots())
					object->pActive(true);
			}
			// Only roots count, so a thing that was given a parent is replaced by a new one.
			while (Scenes::Roots().size() < 40)
			{
				SceneObject& object = Object("Thing", Random::InsideSphere() * 3.0f + Vec3{0, 2, 0});
				switch (Random::Whole(0, 3))
				{
				case 0: object.Add<SphereCollider>().pRadius(0.2f); break;
				case 1: object.Add<BoxCollider>().pSize({0.5f, 0.3f, 0.4f}); break;
				default: object.Add<CapsuleCollider>([](CapsuleCollider& c) { c.pRadius(0.1f); c.pHeight(0.8f); }); break;
				}
				object.Get<Collider>()->pTrigger(Random::Whole(0, 2) == 0);
				if (Random::Whole(0, 3) > 0)
					object.Add<Body>([](Body& b) { b.pKinematic(Random::Whole(0, 4) == 0); }).pVelocity(Random::InsideSphere() * 30.0f);
				object.Add<Vandal>();
			}
			Engine::Advance();
		}
		for (const Ref<Body>& body : Scenes::All<Body>(true))
			ASSERT_TRUE(std::isfinite(body->pPosition().Length()));
		EXPECT_EQ(Log::pErrors(), 0);
		Clear();
	}
}
