#include "platform/physics/TriangleTree.h"

#include <btBulletCollisionCommon.h>

TriangleTree::TriangleTree(std::vector<Vec3> inPoints, const std::vector<uint32_t>& inIndices) :
	mPoints(std::move(inPoints)), mIndices(inIndices.begin(), inIndices.end())
{
	for (const Vec3 point : mPoints)
		mBounds.Add(point);
	mArray = std::make_unique<btTriangleIndexVertexArray>(static_cast<int>(mIndices.size() / 3), mIndices.data(), static_cast<int>(3 * sizeof(int)),
														  static_cast<int>(mPoints.size()), &mPoints[0].x, static_cast<int>(sizeof(Vec3)));
	mShape = std::make_unique<btBvhTriangleMeshShape>(mArray.get(), true);
}

TriangleTree::~TriangleTree() = default;

void TriangleTree::ForEach(const Bounds& inWithin, const std::function<void(const Triangle&)>& inCall) const
{
	struct Visit : btTriangleCallback
	{
		const std::function<void(const Triangle&)>& mCall;

		explicit Visit(const std::function<void(const Triangle&)>& inCall) : mCall(inCall) { }
		void processTriangle(btVector3* inCorners, int, int) override
		{
			const auto corner = [&](int i) { return Vec3{inCorners[i].x(), inCorners[i].y(), inCorners[i].z()}; };
			mCall({corner(0), corner(1), corner(2)});
		}
	} visit(inCall);
	mShape->processAllTriangles(&visit, {inWithin.mMin.x, inWithin.mMin.y, inWithin.mMin.z}, {inWithin.mMax.x, inWithin.mMax.y, inWithin.mMax.z});
}
