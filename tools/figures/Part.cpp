#include "Part.h"

#include <meshoptimizer.h>

#include <unordered_map>

namespace
{
	struct Corner
	{
		Vec3 mPoint;													// of the modelled figure
		int mPaint;
		Skeleton::Weights mWeights;
		Matrix mToModelled;												// from the rest pose
		Vec3 mRest;
	};
}

static std::vector<uint32_t> Thin(const std::vector<uint32_t>& inIndices, const std::vector<Vec3>& inPoints, int inTriangles)
{
	std::vector<uint32_t> indices(inIndices.size());
	const size_t count = meshopt_simplify(indices.data(), inIndices.data(), inIndices.size(), &inPoints[0].x, inPoints.size(),
										  sizeof(Vec3), size_t(inTriangles) * 3, 1.0f, 0, nullptr);
	indices.resize(count);
	return indices;
}

/// Share of the sky that a point sees, told by how far the shapes stay away along the way out.
static float LightAt(const Shape& inShade, Vec3 inPoint, Vec3 inNormal)
{
	float shade = 0.0f, weight = 1.0f;
	for (const float way : {0.008f, 0.02f, 0.04f, 0.07f, 0.11f})
	{
		shade += weight * Clamp01((way - inShade.At(inPoint + inNormal * way)) / way);
		weight *= 0.75f;
	}
	return 1.0f - Clamp01(shade / 3.05f);
}

static void WriteWeights(const Skeleton::Weights& inWeights, const std::vector<int>& inMeshBones, MeshData::Vertex& outVertex)
{
	int sum = 0;
	for (int i = 3; i >= 0; --i)									// the strongest takes what rounding leaves
	{
		outVertex.mBones[i] = static_cast<uint8_t>(inMeshBones[inWeights.mBones[i]]);
		outVertex.mWeights[i] = static_cast<uint8_t>(i > 0 ? std::lround(inWeights.mShares[i] * 255.0f) : 255 - sum);
		sum += outVertex.mWeights[i];
		if (outVertex.mWeights[i] == 0)
			outVertex.mBones[i] = 0;
	}
}

static Vec2 MapPoint(const std::string& inMapping, Vec3 inPoint, Vec3 inNormal)
{
	return {};
}

Part BuildPart(const PartRecipe& inRecipe, const Skeleton& inSkeleton, const Shape& inShade)
{
	Surface surface = Surface::Of(inRecipe.mShape, inRecipe.mCell);
	Part part;
	part.mSlots.push_back(inRecipe.mSlot);
	for (const PartRecipe::Paint& paint : inRecipe.mPaints)
	{
		auto slot = std::find(part.mSlots.begin(), part.mSlots.end(), paint.mSlot);
		if (slot == part.mSlots.end())
			slot = part.mSlots.insert(slot, paint.mSlot);
		surface.Paint(inRecipe.mShape, paint.mRegion, static_cast<int>(slot - part.mSlots.begin()), inRecipe.mCell);
	}

	// Points on the edge of a paint are there once for each colour.
	const Bend toModelled(inSkeleton.pRest(), inSkeleton.pModelled()), toBent(inSkeleton.pRest(), inSkeleton.pBent());
	std::vector<Corner> corners;
	std::vector<Vec3> bent;
	std::vector<uint32_t> indices;
	std::unordered_map<uint64_t, uint32_t> known;
	for (const Surface::Triangle& triangle : surface.mTriangles)
		for (const uint32_t point : triangle.mCorners)
		{
			const auto [found, isNew] = known.try_emplace(uint64_t{point} << 8 | unsigned(triangle.mPaint), static_cast<uint32_t>(corners.size()));
			if (isNew)
			{
				const Vec3 modelled = surface.mPoints[point];
				const Skeleton::Weights weights = inSkeleton.WeightsAt(modelled);
				const Matrix way = toModelled.At(weights);
				const Vec3 rest = way.Inverse().Point(modelled);
				corners.push_back({modelled, triangle.mPaint, weights, way, rest});
				bent.push_back(toBent.At(weights).Point(rest));
			}
			indices.push_back(found->second);
		}

	indices = Thin(indices, bent, inRecipe.mTriangles);
	std::vector<uint32_t> coarse = Thin(indices, bent, inRecipe.mCoarseTriangles);
	meshopt_optimizeVertexCache(indices.data(), indices.data(), indices.size(), corners.size());
	meshopt_optimizeVertexCache(coarse.data(), coarse.data(), coarse.size(), corners.size());

	std::vector<int> meshBones;
	MeshData& mesh = part.mMesh;
	mesh.mName = inRecipe.mName;
	for (size_t i = 0; i < inSkeleton.pBones().size(); ++i)
	{
		const Skeleton::Bone& bone = inSkeleton.pBones()[i];
		meshBones.push_back(bone.mHoldsSkin ? static_cast<int>(mesh.mBoneNames.size()) : 0);
		if (!bone.mHoldsSkin)
			continue;
		mesh.mBoneNames.push_back(bone.mName);
		mesh.mBoneRest.push_back(inSkeleton.pRest()[i].mPosition);
	}

	std::vector<uint32_t> places(corners.size(), ~0u);
	for (uint32_t& index : indices)
	{
		if (places[index] == ~0u)
		{
			places[index] = static_cast<uint32_t>(mesh.mVertices.size());
			const Corner& corner = corners[index];
			const Vec3 normal = inRecipe.mShape.NormalAt(corner.mPoint);
			const auto along = [&](int inAxis) { const float* axis = corner.mToModelled.m[inAxis]; return Vec3{axis[0], axis[1], axis[2]}.Dot(normal); };

			MeshData::Vertex vertex;
			vertex.mPosition = corner.mRest;
			vertex.mNormal = Vec3{along(0), along(1), along(2)}.Normalised();
			vertex.mUv = MapPoint(inRecipe.mMapping, corner.mPoint, normal);
			WriteWeights(corner.mWeights, meshBones, vertex);
			mesh.mVertices.push_back(vertex);
			part.mSlotOf.push_back(corner.mPaint);
			part.mLight.push_back(inShade.IsEmpty() ? 1.0f : LightAt(inShade, corner.mPoint, normal));
		}
		index = places[index];
	}
	for (uint32_t& index : coarse)
		index = places[index];
	mesh.mIndices = std::move(indices);
	mesh.mCoarseIndices = std::move(coarse);
	mesh.mSections = {{"", 0, static_cast<uint32_t>(mesh.mIndices.size())}};
	mesh.mCoarseSections = {{"", 0, static_cast<uint32_t>(mesh.mCoarseIndices.size())}};
	return part;
}
