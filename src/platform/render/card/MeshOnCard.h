#pragma once

#include "platform/render/card/Card.h"

#include <filament/BufferObject.h>
#include <filament/IndexBuffer.h>
#include <filament/VertexBuffer.h>

#include <span>

class Mesh;

struct MeshOnCard
{
	struct Part														// of the index buffer
	{
		uint32_t mFirst = 0, mCount = 0;
	};

	void Prepare(const Mesh& inMesh);
	const std::vector<Part>& Sections(bool inCoarse) const			{ return inCoarse && !mCoarse.empty() ? mCoarse : mFine; }

	/// A copy whose places and normals are changed by blend shapes. All else is shared.
	struct Shaped
	{
		Kept<filament::BufferObject> mPlaces;
		Kept<filament::VertexBuffer> mVertices;
		std::vector<float> mWeights;								// with which it was made
	};
	void Shape(const Mesh& inMesh, std::span<const float> inWeights /* 0 to 100 */, Shaped& ioShaped) const;

	Kept<filament::BufferObject> mPlaces, mLooks;
	Kept<filament::VertexBuffer> mVertices;
	Kept<filament::IndexBuffer> mIndices;
	std::vector<Part> mFine, mCoarse;

private:
	filament::VertexBuffer* Assemble(const Mesh& inMesh, const filament::BufferObject* inPlaces) const;
};
