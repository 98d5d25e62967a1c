#pragma once

#include "platform/render/Renderer.h"

/// A renderer and the looks that it may take.
struct MaterialTextureMapping
{
	Ref<Renderer> _Renderer;
	std::vector<AssetOf<Material>> _Materials;
	int mPreviousTextureIdx = -1;

	void UpdateTexture();											// to any other one

	DESCRIBE(MaterialTextureMapping, _Renderer, _Materials)
};

/// Flips through materials like a wheel of fortune, slows down, and stops at a given one.
class RendererMaterialsFlipper : public Component
{
public:
	Event<Ref<Tracked>> OnFlippingStopped;							// with what the stop was told

	void Play();
	void StopAfterSlowingDown(AssetOf<Material> inFinalMaterial, Ref<Tracked> inUserData = {});
	void StopImmediately(AssetOf<Material> inFinalMaterial = {});	// without one it keeps the last look

	MaterialTextureMapping _MatTextureMapping;
	float _FlippingSpeed = 0.2f, _Slowdown = 0.5f;					// seconds between two flips, and between the last ones
	int _SlowdownFlipcounts = 3;									// how many last ones
	bool _PlayOnAwake = false;

	DESCRIBE(RendererMaterialsFlipper, _MatTextureMapping, _FlippingSpeed, _Slowdown, _SlowdownFlipcounts, _PlayOnAwake, METHOD(Play))

protected:
	void Started() override;
	void Frame() override;

private:
	void Finish(const AssetOf<Material>& inFinalMaterial);
	Routine DelayedCallback();

	bool mIsPlaying = false;
	float mFlipTimer = 0.0f, mSlowdownTimer = 0.0f;
	int mSlowdownFlippedCount = 0;
	AssetOf<Material> mFinalMaterial;
	Ref<Tracked> mUserdata;
};
