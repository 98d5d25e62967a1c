#pragma once

#include "platform/data/Asset.h"
#include "platform/physics/CollisionMesh.h"
#include "platform/render/MeshData.h"

struct MeshOnCard;

/// A shape that renderers draw. Kept by handles: `AssetOf<Mesh>`.
class Mesh : public AssetObject, public CollisionMesh
{
public:
	static AssetOf<Mesh> Create(MeshData inData);

	explicit Mesh(MeshData inData);
	~Mesh() override;

	const std::string&	pName() const								{ return mData.mName; }
	const MeshData&		pData() const								{ return mData; }
	const Bounds&		pBounds() const								{ return mBounds; }			// in the mesh's own space, unposed
	int					pSections() const							{ return static_cast<int>(mData.mSections.size()); }
	bool				pIsSkinned() const							{ return !mData.mBoneNames.empty(); }
	size_t				pMemory() const override;
	std::vector<Vec3>	CollisionPoints() const override
	{
		std::vector<Vec3> points;
		for (const MeshData::Vertex& vertex : mData.mVertices)
			points.push_back(vertex.mPosition);
		return points;
	}
	const std::vector<uint32_t>& CollisionTriangles() const override { return mData.mIndices; }

	int					pBlendShapes() const						{ return static_cast<int>(mData.mBlendShapes.size()); }
	const std::string&	BlendShapeName(int inIndex) const			{ return mData.mBlendShapes.at(static_cast<size_t>(inIndex)).mName; }
	int					BlendShapeIndex(std::string_view inName) const;		// -1 for an unknown one

	/// How far the mesh goes around one of its bones, for the bounds of a posed figure.
	struct Reach
	{
		int mBone = 0;
		Bounds mBox;												// relative to the bone's rest place
		Vec3 mCentre;
		float mRadius = 0.0f;
	};
	const std::vector<Reach>& pReaches() const						{ return mReaches; }		// of bones that move a vertex

	const std::shared_ptr<MeshOnCard>& OnCard();					// for this folder

private:
	MeshData mData;
	Bounds mBounds;
	std::vector<Reach> mReaches;
	std::shared_ptr<MeshOnCard> mOnCard;
};
