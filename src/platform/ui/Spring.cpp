#include "platform/ui/Spring.h"

#include "platform/core/Service.h"
#include "platform/core/Time.h"

REGISTER(Spring)

namespace
{
	struct SpringState
	{
		std::vector<Ref<Spring>> mPulling;

		void Add(Spring& inSpring)
		{
			if (std::find(mPulling.begin(), mPulling.end(), Ref<Spring>(inSpring)) == mPulling.end())
				mPulling.push_back(inSpring);
		}
	};
}

Spring& Spring::Begin(SceneObject& inObject, Vec3 inLocalTarget, float inStrength, Callback<> inDone)
{
	Spring& spring = inObject.Get<Spring>() ? *inObject.Get<Spring>() : inObject.Add<Spring>([](Spring& s) { s.pEnabled(false); });
	spring._Target = inLocalTarget;
	spring._Strength = inStrength;
	spring.mDone = std::move(inDone);
	spring.pEnabled(true);
	return spring;
}

void Spring::Stop()
{
	mDone = nullptr;
	pEnabled(false);
}

void Spring::Enabled()
{
	State<SpringState>().Add(*this);
}

void Spring::PullAll()
{
	const auto pulling = std::exchange(State<SpringState>().mPulling, {});		// those that begin meanwhile pull from the next frame on
	for (const Ref<Spring>& spring : pulling)
		if (spring && spring->pRuns())
			spring->Pull();
}

void Spring::Pull()
{
	constexpr float cClose = 0.25f;									// units: less than can be seen
	Transform& place = pTransform();
	const Vec3 rest = _Target - place.pLocalPosition();
	const float left = std::exp(-_Strength * Time::pRealStep());
	if (rest.Length() * left > cClose)
	{
		place.pLocalPosition(_Target - rest * left);
		State<SpringState>().Add(*this);
		return;
	}
	place.pLocalPosition(_Target);
	pEnabled(false);
	const Callback<> done = std::exchange(mDone, {});
	Guarded("Spring", [&] { done(); });
}
