#pragma once

#include "platform/core/Maths.h"

#include <cstdint>
#include <string>
#include <vector>

/// A mesh as it lies in a bundle: left-handed space, metres, triangles clockwise when seen from the front.
struct MeshData
{
	struct Vertex
	{
		Vec3 mPosition;
		Vec3 mNormal;
		Vec2 mUv;									// (0, 0) is the lower left of the picture
		Color mColor;								// multiplied with the material's colour and picture as far as alpha says; white when unused
		uint8_t mBones[4] = {};						// into mBoneNames; unused for still meshes
		uint8_t mWeights[4] = {255, 0, 0, 0};		// add up to 255
	};
	struct Section									// drawn with one material
	{
		std::string mName;
		uint32_t mFirstIndex = 0, mIndexCount = 0;
	};
	struct BlendShape
	{
		std::string mName;
		std::vector<Vec3> mMoves;					// one for each vertex, added to its position at weight 100
		std::vector<Vec3> mNormalMoves;				// one for each vertex
	};

	std::string mName;
	std::vector<Vertex> mVertices;
	std::vector<uint32_t> mIndices;					// three a triangle
	std::vector<Section> mSections;					// at least one
	std::vector<uint32_t> mCoarseIndices;			// the same vertices with fewer triangles, for small figures; may be empty
	std::vector<Section> mCoarseSections;
	std::vector<std::string> mBoneNames;			// empty: a still mesh
	std::vector<Vec3> mBoneRest;					// rest position of each bone in the mesh's space; rest rotations are none
	std::vector<BlendShape> mBlendShapes;

	Bounds BoundsOfVertices() const;
	std::vector<uint8_t> ToBytes() const;
	static MeshData FromBytes(const std::vector<uint8_t>& inBytes);		// throws with what is wrong
};
