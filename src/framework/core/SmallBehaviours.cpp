#include "framework/core/SmallBehaviours.h"

#include "platform/core/Random.h"
#include "platform/core/Time.h"
#include "platform/render/Renderer.h"

REGISTER(PerlinMovement)
REGISTER(ScrollUV)
REGISTER(RigidBodyHelper)
REGISTER(SObj)
REGISTER(SObject)

void PerlinMovement::Created()
{
	if (runOnAwake)
		Run();
}

void PerlinMovement::Run()
{
	offset = {Random::Between(-100.0f, 100.0f), Random::Between(-100.0f, 100.0f), Random::Between(-100.0f, 100.0f)};
	mCalculate.Stop();
	mCalculate = StartRoutine(Calculate(max - min));
}

Routine PerlinMovement::Calculate(Vec3 inRange)
{
	for (;; co_await NextFrame{})
	{
		const auto noise = [](float inOffset, float inSpeed) { return PerlinNoise((Time::pGame() + inOffset) * inSpeed, 0.0f); };
		pTransform().pLocalPosition(min + inRange * Vec3{noise(offset.x, speed.x), noise(offset.y, speed.y), noise(offset.z, speed.z)});
	}
}

void ScrollUV::Started()
{
	const auto renderer = Get<Renderer>();
	if (!_Material || !renderer)
		return;
	for (const auto& material : renderer->Materials())
		if (material->pName() == _Material->pName() + " (Instance)")
		{
			mMaterial = material;
			return;
		}
}

void ScrollUV::Frame()
{
	if (!mMaterial)
		return;
	const Vec2 offset = mMaterial->pMainOffset() + Vec2{_USpeed, _VSpeed} * Time::pStep();
	mMaterial->pMainOffset({Frac(offset.x), Frac(offset.y)});
}

float ScrollUV::Frac(float inValue)
{
	return inValue > 1.0f ? inValue - std::floor(inValue) : inValue < -1.0f ? inValue - std::ceil(inValue) : inValue;
}
