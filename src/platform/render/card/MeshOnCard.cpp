/*
 * Puts meshes on the graphics card, mirrored in z on the way. Vertices are split over two buffers:
 * places with normals, and everything else. Blend shapes therefore need only a new first buffer,
 * while the second and the indices are shared with the unshaped mesh. Prepare must have run before
 * Shape, which uses the buffer of looks it made.
 */
#include "platform/render/card/MeshOnCard.h"

#include "platform/render/Mesh.h"

#include <cstddef>

using filament::VertexAttribute;
using Type = filament::VertexBuffer::AttributeType;

namespace
{
	struct Place
	{
		Vec3 mPosition;
		int16_t mFrame[4];											// a rotation that turns +z into the normal
	};
	struct Look
	{
		Vec2 mUv;
		uint8_t mColor[4];
		uint8_t mBones[4];
		uint8_t mWeights[4];
	};

	// The rotation from +z to a normal n is (-n.y, n.x, 0, 1 + n.z), normalised. For a mirrored
	// normal of (1, 0, 0) that gives (0, 0.707, 0, 0.707), packed as 0, 23170, 0, 23170. At n = -z
	// all four are 0, so a half turn about x takes over. The packed w is kept at 1 or more because
	// filament reads the handedness of the tangent frame from its sign, which a 0 would lose.
	Place MakePlace(Vec3 inPosition, Vec3 inNormal)
	{
		const Vec3 normal = Vec3{inNormal.x, inNormal.y, -inNormal.z}.Normalised();
		Quat q{-normal.y, normal.x, 0.0f, 1.0f + normal.z};			// half way from +z
		q = q.Dot(q) > 1e-6f ? q.Normalised() : Quat{1.0f, 0.0f, 0.0f, 0.0f};
		const auto pack = [](float inValue) { return static_cast<int16_t>(std::lround(inValue * 32767.0f)); };
		return {{inPosition.x, inPosition.y, -inPosition.z}, {pack(q.x), pack(q.y), pack(q.z), std::max<int16_t>(pack(q.w), 1)}};
	}

	Kept<filament::BufferObject> MakeBuffer(filament::backend::BufferDescriptor inBytes)
	{
		// The size is read here, before the descriptor is moved away in the next step.
		Kept<filament::BufferObject> buffer = filament::BufferObject::Builder().size(static_cast<uint32_t>(inBytes.size)).build(*Card::pEngine());
		buffer->setBuffer(*Card::pEngine(), std::move(inBytes));
		return buffer;
	}

	uint8_t Byte(float inValue)		{ return static_cast<uint8_t>(Clamp01(inValue) * 255.0f + 0.5f); }
}

// Slot 0 is the caller's, slot 1 is mLooks, so mLooks must exist by now. The caller owns the
// result.
filament::VertexBuffer* MeshOnCard::Assemble(const Mesh& inMesh, const filament::BufferObject* inPlaces) const
{
	filament::VertexBuffer::Builder builder;
	builder.vertexCount(static_cast<uint32_t>(inMesh.pData().mVertices.size())).bufferCount(2).enableBufferObjects()
		.attribute(VertexAttribute::POSITION, 0, Type::FLOAT3, offsetof(Place, mPosition), sizeof(Place))
		.attribute(VertexAttribute::TANGENTS, 0, Type::SHORT4, offsetof(Place, mFrame), sizeof(Place)).normalized(VertexAttribute::TANGENTS)
		.attribute(VertexAttribute::UV0, 1, Type::FLOAT2, offsetof(Look, mUv), sizeof(Look))
		.attribute(VertexAttribute::COLOR, 1, Type::UBYTE4, offsetof(Look, mColor), sizeof(Look)).normalized(VertexAttribute::COLOR);
	if (inMesh.pIsSkinned())
		builder.attribute(VertexAttribute::BONE_INDICES, 1, Type::UBYTE4, offsetof(Look, mBones), sizeof(Look))
			.attribute(VertexAttribute::BONE_WEIGHTS, 1, Type::UBYTE4, offsetof(Look, mWeights), sizeof(Look)).normalized(VertexAttribute::BONE_WEIGHTS);
	filament::VertexBuffer* vertices = builder.build(*Card::pEngine());
	vertices->setBufferObjectAt(*Card::pEngine(), 0, inPlaces);
	vertices->setBufferObjectAt(*Card::pEngine(), 1, mLooks.Get());
	return vertices;
}

void MeshOnCard::Prepare(const Mesh& inMesh)
{
	// Done once: later changes to the mesh's data are not picked up here.
	if (mVertices)
		return;
	const MeshData& data = inMesh.pData();

	std::vector<Place> places;
	std::vector<Look> looks;
	places.reserve(data.mVertices.size());
	looks.reserve(data.mVertices.size());
	for (const MeshData::Vertex& v : data.mVertices)
	{
		places.push_back(MakePlace(v.mPosition, v.mNormal));
		Look& look = looks.emplace_back(Look{v.mUv, {Byte(v.mColor.r), Byte(v.mColor.g), Byte(v.mColor.b), Byte(v.mColor.a)}});
		std::copy_n(v.mBones, 4, look.mBones);
		std::copy_n(v.mWeights, 4, look.mWeights);
	}
	mPlaces = MakeBuffer(Card::Buffer(std::move(places)));
	mLooks = MakeBuffer(Card::Buffer(std::move(looks)));
	mVertices = Assemble(inMesh, mPlaces.Get());

	std::vector<uint32_t> indices;
	indices.reserve(data.mIndices.size() + data.mCoarseIndices.size());
	// Appends one list of triangles to the common index buffer and returns its sections, shifted
	// by where the list starts. After 300 fine indices, a coarse section that begins at 0 begins
	// at 300. Triangle 0, 1, 2 becomes 0, 2, 1; as the swap stays within a triangle, section
	// borders still hold.
	const auto add = [&](const std::vector<uint32_t>& inIndices, const std::vector<MeshData::Section>& inSections) {
		const auto start = static_cast<uint32_t>(indices.size());
		for (size_t i = 0; i + 2 < inIndices.size(); i += 3)		// mirrored, so the other way round
			indices.insert(indices.end(), {inIndices[i], inIndices[i + 2], inIndices[i + 1]});
		std::vector<Part> parts;
		for (const MeshData::Section& section : inSections)
			parts.push_back({start + section.mFirstIndex, section.mIndexCount});
		return parts;
	};
	mFine = add(data.mIndices, data.mSections);
	mCoarse = add(data.mCoarseIndices, data.mCoarseSections);
	// Materials are matched to sections by number, so a coarse mesh with another count of sections
	// is not used, and Sections() gives the fine ones instead.
	if (mCoarse.size() != mFine.size())
		mCoarse.clear();

	// Taken before the indices are moved into the buffer.
	const auto count = static_cast<uint32_t>(indices.size());
	mIndices = filament::IndexBuffer::Builder().indexCount(count).bufferType(filament::IndexBuffer::IndexType::UINT).build(*Card::pEngine());
	mIndices->setBuffer(*Card::pEngine(), Card::Buffer(std::move(indices)));
}

// Compares with the weights last built, not last asked for, so slow changes add up until they
// count: built at 40, it stays for 40.4 and is rebuilt at 40.5. A different number of weights also
// rebuilds. One Shaped must stay with one mesh, because its buffer is refilled at the size it was
// first made.
void MeshOnCard::Shape(const Mesh& inMesh, std::span<const float> inWeights, Shaped& ioShaped) const
{
	const auto same = [](float a, float b) { return std::abs(a - b) < 0.5f; };		// nobody sees less than that
	if (ioShaped.mVertices && std::equal(inWeights.begin(), inWeights.end(), ioShaped.mWeights.begin(), ioShaped.mWeights.end(), same))
		return;
	const MeshData& data = inMesh.pData();
	std::vector<Place> places;
	places.reserve(data.mVertices.size());
	for (size_t i = 0; i < data.mVertices.size(); ++i)
	{
		Vec3 position = data.mVertices[i].mPosition, normal = data.mVertices[i].mNormal;
		for (size_t shape = 0; shape < std::min(inWeights.size(), data.mBlendShapes.size()); ++shape)
			if (inWeights[shape] != 0.0f)
			{
				// A weight of 50 adds half of the move. Surplus weights or shapes are ignored, and
				// the summed normal is normalised in MakePlace.
				position += data.mBlendShapes[shape].mMoves[i] * (inWeights[shape] * 0.01f);
				normal += data.mBlendShapes[shape].mNormalMoves[i] * (inWeights[shape] * 0.01f);
			}
		places.push_back(MakePlace(position, normal));
	}
	if (ioShaped.mVertices)
		ioShaped.mPlaces->setBuffer(*Card::pEngine(), Card::Buffer(std::move(places)));
	else
	{
		ioShaped.mPlaces = MakeBuffer(Card::Buffer(std::move(places)));
		ioShaped.mVertices = Assemble(inMesh, ioShaped.mPlaces.Get());
	}
	ioShaped.mWeights.assign(inWeights.begin(), inWeights.end());
}
