#pragma once

#include "platform/render/AirMesh.h"
#include "platform/render/card/Card.h"

#include <filament/IndexBuffer.h>
#include <filament/VertexBuffer.h>

/// Triangles that change all the time. The buffers grow as needed and are then kept.
struct AirOnCard
{
	/// Tells whether the buffers are other ones now.
	bool Set(const AirMesh& inMesh);

	Kept<filament::VertexBuffer> mVertices;
	Kept<filament::IndexBuffer> mIndices;
	uint32_t mVertexRoom = 0, mIndexRoom = 0;
};
