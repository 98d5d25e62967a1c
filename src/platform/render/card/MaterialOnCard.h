#pragma once

#include "platform/render/Shaders.h"
#include "platform/render/card/Card.h"

#include <filament/MaterialInstance.h>
#include <filament/Texture.h>

#include <array>

class Material;

/// Point and spot lights, as surfaces are told of them.
struct LampList
{
	static constexpr int cMost = 4;
	std::array<filament::math::float4, cMost> mPlaces{};			// in the world; 1 / range²
	std::array<filament::math::float4, cMost> mColors{};			// times strength; cosine of half the cone, -1 for a point light
	std::array<filament::math::float4, cMost> mDirections{};
	int32_t mCount = 0;
	float mSunShadow = 1.0f;										// how dark the sun's shadows are
	uint32_t mVersion = 0;											// rises with each change
};

struct MaterialOnCard
{
	/// Hands over what has changed since. In the air: for particles, trails and lines, which turn to the camera.
	filament::MaterialInstance* Prepare(Material& inMaterial, bool inInAir, const LampList& inLamps);

private:
	struct Use
	{
		Kept<filament::MaterialInstance> mInstance;
		ShaderFile mProgram = ShaderFile::Count;
		uint32_t mVersion = 0, mLampVersion = 0;
		std::array<const filament::Texture*, 4> mTextures{};		// as last set
		std::array<uint32_t, 4> mSamplers{};
	};
	std::array<Use, 2> mUses;
};
