#include "presentation/effects/GoalVisualizerAnimation.h"

#include "platform/core/Time.h"
#include "platform/render/Renderer.h"

REGISTER(GoalVisualizerAnimation)

void GoalVisualizerAnimation::Enabled()
{
	timeEnabled = Clock::pSinceStart();
	Frame();
}

float GoalVisualizerAnimation::Alpha(float inTime) const
{
	const float shown = inTime - delayTime, leaving = shown - fadeInTime - holdTime;
	if (shown < 0.0f)
		return 0.0f;
	if (shown < fadeInTime)
		return shown / fadeInTime;
	if (leaving < 0.0f)
		return 1.0f;
	return leaving < fadeOutTime ? 1.0f - leaving / fadeOutTime : 0.0f;
}

void GoalVisualizerAnimation::Frame()
{
	const Ref<Renderer> renderer = Get<Renderer>();
	const AssetOf<Material> material = renderer ? renderer->OwnMaterial() : AssetOf<Material>();
	if (!material)
		return;
	Color tint = material->GetColor("_TintColor");
	tint.a = Alpha(static_cast<float>(Clock::pSinceStart() - timeEnabled));
	material->Set("_TintColor", tint);
}
