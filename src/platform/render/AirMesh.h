#pragma once

#include "platform/core/Maths.h"

#include <cstdint>
#include <vector>

/// Triangles that are made anew in each frame: particles, ribbons, letters. Corners may turn to whichever camera looks.
struct AirMesh
{
	struct Vertex
	{
		Vec3 mPosition;												// in the world
		Vec2 mUv;
		uint32_t mColor = 0xFFFFFFFF;								// bytes r, g, b, a in memory
		/// Of a ribbon: its direction and half its width, to one side. Of a particle: how far right and up in the picture, then 0, 0.
		Vec4 mAim;
	};
	std::vector<Vertex> mVertices;
	std::vector<uint32_t> mIndices;

	void Clear()													{ mVertices.clear(); mIndices.clear(); }

	/// Four corners, counter-clockwise from the lower left.
	void AddQuad(const Vertex& a, const Vertex& b, const Vertex& c, const Vertex& d);

	/// A ribbon of at least two points that shows its broad side.
	struct RibbonPoint
	{
		Vec3 mPosition;
		float mHalfWidth;
		Color mColor;
	};
	void AddRibbon(const std::vector<RibbonPoint>& inPoints);

	static uint32_t Packed(Color inColor);
};
