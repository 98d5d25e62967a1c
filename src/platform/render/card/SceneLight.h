#pragma once

#include "platform/render/card/MaterialOnCard.h"

#include <filament/IndirectLight.h>
#include <utils/Entity.h>

struct QualitySettings;

/// The scene's light as the drawing library and the surfaces are told of it: one sun, the sky, a few lamps.
class SceneLight
{
public:
	SceneLight();
	~SceneLight();

	/// Looks what shines now.
	void Prepare(const QualitySettings& inQuality);

	utils::Entity				pSun() const						{ return mSun; }
	filament::IndirectLight*	pSky() const						{ return mSky.Get(); }
	const LampList&				pLamps() const						{ return mLamps; }

private:
	void PrepareSky();

	utils::Entity mSun;
	Kept<filament::IndirectLight> mSky;
	Color mAmbient{-1.0f, 0.0f, 0.0f, 0.0f};						// for which the sky was made
	int mShadowPixels = 0;
	LampList mLamps;
};
