#include "presentation/stadium/RendererMaterialsFlipper.h"

#include "platform/core/Random.h"
#include "platform/core/Time.h"

REGISTER(RendererMaterialsFlipper)

void MaterialTextureMapping::UpdateTexture()
{
	const int count = static_cast<int>(_Materials.size());
	if (!_Renderer || count == 0)
		return;
	const bool hasPrevious = mPreviousTextureIdx >= 0 && mPreviousTextureIdx < count && count > 1;
	int next = Random::Whole(0, hasPrevious ? count - 1 : count);
	if (hasPrevious && next >= mPreviousTextureIdx)
		++next;
	mPreviousTextureIdx = next;
	_Renderer->SetMaterial(_Materials[static_cast<size_t>(next)]);
}

void RendererMaterialsFlipper::Started()
{
	if (_PlayOnAwake)
		Play();
}

void RendererMaterialsFlipper::Play()
{
	mSlowdownFlippedCount = 0;
	mSlowdownTimer = 0.0f;
	mFlipTimer = _FlippingSpeed;
	mIsPlaying = true;
	mUserdata = {};
}

void RendererMaterialsFlipper::StopAfterSlowingDown(AssetOf<Material> inFinalMaterial, Ref<Tracked> inUserData)
{
	mFinalMaterial = std::move(inFinalMaterial);
	mUserdata = inUserData;
	mFlipTimer = 0.0f;
	mSlowdownTimer = _Slowdown;
}

void RendererMaterialsFlipper::StopImmediately(AssetOf<Material> inFinalMaterial)
{
	Finish(inFinalMaterial);
}

void RendererMaterialsFlipper::Finish(const AssetOf<Material>& inFinalMaterial)
{
	mIsPlaying = false;
	if (inFinalMaterial && _MatTextureMapping._Renderer)
		_MatTextureMapping._Renderer->SetMaterial(inFinalMaterial);
	StartRoutine(DelayedCallback());
}

Routine RendererMaterialsFlipper::DelayedCallback()
{
	co_await Seconds{0.5f};
	OnFlippingStopped(mUserdata);
}

void RendererMaterialsFlipper::Frame()
{
	if (!mIsPlaying)
		return;
	const bool slow = mSlowdownTimer > 0.0f;
	float& timer = slow ? mSlowdownTimer : mFlipTimer;
	if (timer <= 0.0f || (timer -= Time::pStep()) > 0.0f)
		return;
	_MatTextureMapping.UpdateTexture();
	if (slow && ++mSlowdownFlippedCount >= _SlowdownFlipcounts)
		Finish(mFinalMaterial);
	else
		timer = slow ? _Slowdown : _FlippingSpeed;
}
