#include "presentation/effects/Saturation.h"

#include "platform/core/Time.h"

REGISTER(Saturation)

static constexpr const char* cProperty = "_Saturation";

float Saturation::saturationAmount() const
{
	const Material* material = _materials.empty() ? nullptr : _materials.front().Get();
	return material ? material->GetFloat(cProperty) : 0.0f;
}

void Saturation::saturationAmount(float inAmount)
{
	StopRoutine(mAnimation);
	mAnimation = StartRoutine(AnimateSaturation(1.0f - Clamp01(inAmount)));
}

Routine Saturation::AnimateSaturation(float inTarget)
{
	const double start = Time::pReal();
	for (float part = 0.0f;;)
	{
		part = static_cast<float>(Time::pReal() - start) / duration;
		_saturationAmount = Blend(_saturationAmount, inTarget, part);
		for (const AssetOf<Material>& material : _materials)
			if (Material* greyed = material.Get())
				greyed->Set(cProperty, _saturationAmount);
		if (part >= 1.0f)
			co_return;
		co_await NextFrame{};
	}
}
