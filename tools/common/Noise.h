#pragma once

#include "platform/core/Maths.h"

#include <cstdint>

/// A fixed mixture of the numbers: 0 to 1, evenly spread, the same on every machine.
inline float Hash(uint32_t a, uint32_t b = 0, uint32_t c = 0)
{
	uint32_t h = a * 0x9E3779B1u ^ (b + 0x7F4A7C15u) * 0x85EBCA77u ^ (c + 0x165667B1u) * 0xC2B2AE3Du;
	h = (h ^ h >> 15) * 0x2C1B3C6Du;
	h = (h ^ h >> 12) * 0x297A2D39u;
	return static_cast<float>((h ^ h >> 15) >> 8) / 16777215.0f;
}

/// Soft noise of 0 to 1 that repeats after a whole number of cells in both directions.
inline float TiledNoise(Vec2 inPlace, int inCells, uint32_t inSeed = 0)
{
	const float x = std::floor(inPlace.x), y = std::floor(inPlace.y);
	const auto at = [&](float cx, float cy) {
		const auto wrap = [&](float c) { const int i = static_cast<int>(c) % inCells; return static_cast<uint32_t>(i < 0 ? i + inCells : i); };
		return Hash(wrap(cx), wrap(cy), inSeed);
	};
	const auto ease = [](float t) { return t * t * t * (t * (t * 6.0f - 15.0f) + 10.0f); };
	const float u = ease(inPlace.x - x), v = ease(inPlace.y - y);
	return BlendUnclamped(BlendUnclamped(at(x, y), at(x + 1, y), u), BlendUnclamped(at(x, y + 1), at(x + 1, y + 1), u), v);
}

/// Several such layers, each twice as fine and half as strong. The place runs from 0 to 1 over one repetition.
inline float TiledClouds(Vec2 inPlace, int inCells, int inLayers, uint32_t inSeed = 0)
{
	float sum = 0.0f, strength = 0.5f, all = 0.0f;
	for (int layer = 0; layer < inLayers; ++layer, strength *= 0.5f)
	{
		const int cells = inCells << layer;
		sum += strength * TiledNoise(inPlace * static_cast<float>(cells), cells, inSeed + static_cast<uint32_t>(layer));
		all += strength;
	}
	return sum / all;
}

inline float SmoothStep(float inFrom, float inTo, float inValue)
{
	const float t = BlendFactor(inFrom, inTo, inValue);
	return t * t * (3.0f - 2.0f * t);
}
