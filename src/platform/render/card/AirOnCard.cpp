#include "platform/render/card/AirOnCard.h"

#include <bit>
#include <cstddef>

using filament::VertexAttribute;
using Type = filament::VertexBuffer::AttributeType;
using Vertex = AirMesh::Vertex;

bool AirOnCard::Set(const AirMesh& inMesh)
{
	const bool fits = mVertices && mIndices && inMesh.mVertices.size() <= mVertexRoom && inMesh.mIndices.size() <= mIndexRoom;
	if (!fits)
	{
		mVertexRoom = std::bit_ceil(std::max<uint32_t>(static_cast<uint32_t>(inMesh.mVertices.size()), 64));
		mIndexRoom = std::bit_ceil(std::max<uint32_t>(static_cast<uint32_t>(inMesh.mIndices.size()), 96));
		mVertices = filament::VertexBuffer::Builder().vertexCount(mVertexRoom).bufferCount(1)
			.attribute(VertexAttribute::POSITION, 0, Type::FLOAT3, offsetof(Vertex, mPosition), sizeof(Vertex))
			.attribute(VertexAttribute::UV0, 0, Type::FLOAT2, offsetof(Vertex, mUv), sizeof(Vertex))
			.attribute(VertexAttribute::COLOR, 0, Type::UBYTE4, offsetof(Vertex, mColor), sizeof(Vertex)).normalized(VertexAttribute::COLOR)
			.attribute(VertexAttribute::CUSTOM0, 0, Type::FLOAT4, offsetof(Vertex, mAim), sizeof(Vertex)).build(*Card::pEngine());
		mIndices = filament::IndexBuffer::Builder().indexCount(mIndexRoom).bufferType(filament::IndexBuffer::IndexType::UINT).build(*Card::pEngine());
	}
	std::vector<Vertex> vertices = inMesh.mVertices;
	for (Vertex& vertex : vertices)
	{
		vertex.mPosition.z = -vertex.mPosition.z;
		if (vertex.mAim.w != 0.0f)
			vertex.mAim.z = -vertex.mAim.z;
	}
	mVertices->setBufferAt(*Card::pEngine(), 0, Card::Buffer(std::move(vertices)));
	mIndices->setBuffer(*Card::pEngine(), Card::Buffer(inMesh.mIndices));
	return !fits;
}
