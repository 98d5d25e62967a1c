/*
 * Gathers the scene's running lights into one filament sun, a sky made from the ambient colour,
 * and a short list of lamps that materials receive as parameters. Prepare comes before the getters
 * are read: it builds the sun, raises the lamp version when something changed, and may replace the
 * sky object.
 */
#include "platform/render/card/SceneLight.h"

#include "platform/render/AllOf.h"
#include "platform/render/Light.h"
#include "platform/render/card/QualitySettings.h"

#include <filament/LightManager.h>
#include <utils/EntityManager.h>

#include <cstring>

using filament::LightManager;
using filament::math::float3;
using filament::math::float4;

/// So bright is a sunny noon that the ground shows its own colours, and what faces the sun a little more.
static constexpr float cDaylight = 0.84f;

// Squares each channel, so 0.5 becomes 0.25; alpha is dropped.
static float3 Linear(Color inColor)									// the root of light is what the screen shows
{
	return {inColor.r * inColor.r, inColor.g * inColor.g, inColor.b * inColor.b};
}

SceneLight::SceneLight() : mSun(utils::EntityManager::get().create())
{
}

SceneLight::~SceneLight()
{
	Card::pEngine()->destroy(mSun);
	utils::EntityManager::get().destroy(mSun);
}

void SceneLight::Prepare(const QualitySettings& inQuality)
{
	LightManager& lights = Card::pEngine()->getLightManager();
	// Building again replaces the light, but its strength, colour and direction are set anew
	// below. The first call gets here because mShadowPixels starts at 0.
	if (mShadowPixels != inQuality.mShadowPixels)
	{
		mShadowPixels = inQuality.mShadowPixels;
		LightManager::ShadowOptions shadow;							// its far limit stays as it is: another one loses the shadows
		shadow.mapSize = static_cast<uint32_t>(mShadowPixels);
		LightManager::Builder(LightManager::Type::DIRECTIONAL).castShadows(true).shadowOptions(shadow).build(*Card::pEngine(), mSun);
	}

	const Light* sun = nullptr;
	LampList lamps;
	for (const Light* light : AllOf<Light>::Get())
	{
		if (!light->pRuns())
			continue;
		// The strongest sun wins. Lamps are taken in the order of the list, and those after the
		// fourth are left out.
		if (light->pKind() == LightKind::Sun)
		{
			if (!sun || light->pStrength() > sun->pStrength())
				sun = light;
		}
		else if (lamps.mCount < LampList::cMost)
		{
			const size_t i = static_cast<size_t>(lamps.mCount++);
			// The lower bound keeps 1 / range² finite; a range of 5 gives 0.04. The angle is that
			// of the whole cone, so 60 degrees store the cosine of 30, about 0.866.
			const float range = std::max(light->pRange(), 0.01f);
			const float edge = light->pKind() == LightKind::Spot ? std::cos(light->pAngle() * 0.5f * cDegToRad) : -1.0f;
			lamps.mPlaces[i] = float4(Card::Mirrored(light->pTransform().pPosition()), 1.0f / (range * range));
			lamps.mColors[i] = float4(Linear(light->pColor()) * light->pStrength(), edge);
			lamps.mDirections[i] = float4(Card::Mirrored(light->pTransform().pForward()), 0.0f);
		}
	}
	lamps.mSunShadow = sun ? sun->pShadowStrength() : 0.0f;
	// Copied so that the comparison sees only real changes. The first call always raises the
	// version to 1, so a material's use that starts at 0 takes the lamps.
	lamps.mVersion = mLamps.mVersion;
	if (std::memcmp(&lamps, &mLamps, sizeof(LampList)) != 0 || lamps.mVersion == 0)
	{
		mLamps = lamps;
		++mLamps.mVersion;
	}

	const auto instance = lights.getInstance(mSun);
	lights.setIntensity(instance, sun ? sun->pStrength() * cDaylight : 0.0f);
	if (sun)
	{
		lights.setColor(instance, Linear(sun->pColor()));
		lights.setDirection(instance, Card::Mirrored(sun->pTransform().pForward()));
	}
	PrepareSky();
}

void SceneLight::PrepareSky()
{
	const Color ambient = Lighting::pAmbient();
	if (ambient == mAmbient)
		return;
	mAmbient = ambient;
	const float3 grey = Linear(ambient) * cDaylight;
	// The second band follows a surface's y: facing up, the factors are 1.60, 2.00 and 2.60, a
	// bluish light; facing down, they are 1.10 each, a plain grey.
	const float3 fromAllSides = grey * float3(1.35f, 1.55f, 1.85f), fromAbove = grey * float3(0.25f, 0.45f, 0.75f);
	const float3 bands[4] = {fromAllSides, fromAbove, float3(0.0f), float3(0.0f)};
	mSky = filament::IndirectLight::Builder().irradiance(2, bands).intensity(1.0f).build(*Card::pEngine());
}
