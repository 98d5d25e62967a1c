/*
 * Wraps mesh data as an asset and works out once, at construction, what later callers ask for:
 * bounds, at least one section, and how far the vertices of each bone lie from it. The data isn't
 * changed afterwards, so these values stay right. What the card needs is made on the first
 * request.
 */
#include "platform/render/Mesh.h"

#include "platform/render/AllOf.h"
#include "platform/render/card/MeshOnCard.h"

AssetOf<Mesh> Mesh::Create(MeshData inData)
{
	// Copied first: the arguments below are evaluated in no fixed order, so the move could empty
	// the name.
	const std::string name = inData.mName;
	return Asset(name, AssetKind::Mesh, std::make_shared<Mesh>(std::move(inData)));
}

Mesh::Mesh(MeshData inData) : mData(std::move(inData)), mBounds(mData.BoundsOfVertices())
{
	AllOf<Mesh>::Add(this);
	if (mData.mSections.empty())
		mData.mSections.push_back({"", 0, static_cast<uint32_t>(mData.mIndices.size())});

	mReaches.resize(mData.mBoneNames.size());
	for (const MeshData::Vertex& vertex : mData.mVertices)
		for (int i = 0; i < 4; ++i)
			if (vertex.mWeights[i] > 0 && vertex.mBones[i] < mReaches.size())
				mReaches[vertex.mBones[i]].mBox.Add(vertex.mPosition - mData.mBoneRest[vertex.mBones[i]]);
	// Numbered before the erasing below shifts the entries: with only bones 0 and 2 in use, the
	// second entry left must still say 2.
	for (size_t i = 0; i < mReaches.size(); ++i)
		mReaches[i].mBone = static_cast<int>(i);
	std::erase_if(mReaches, [](const Reach& r) { return r.mBox.IsEmpty(); });
	for (Reach& reach : mReaches)
	{
		reach.mCentre = reach.mBox.Centre();
		// Half the diagonal, so a sphere around the centre holds the whole box.
		reach.mRadius = reach.mBox.HalfSize().Length();
	}
}

Mesh::~Mesh()
{
	AllOf<Mesh>::Remove(this);
}

size_t Mesh::pMemory() const
{
	size_t bytes = mData.mVertices.size() * sizeof(MeshData::Vertex) + (mData.mIndices.size() + mData.mCoarseIndices.size()) * sizeof(uint32_t);
	for (const MeshData::BlendShape& shape : mData.mBlendShapes)
		bytes += (shape.mMoves.size() + shape.mNormalMoves.size()) * sizeof(Vec3);
	return bytes;
}

int Mesh::BlendShapeIndex(std::string_view inName) const
{
	for (size_t i = 0; i < mData.mBlendShapes.size(); ++i)
		if (mData.mBlendShapes[i].mName == inName)
			return static_cast<int>(i);
	return -1;
}

const std::shared_ptr<MeshOnCard>& Mesh::OnCard()
{
	if (!mOnCard)
		mOnCard = std::make_shared<MeshOnCard>();
	return mOnCard;
}
