#pragma once

#include "platform/physics/Shapes.h"

#include <functional>
#include <memory>
#include <vector>

class btBvhTriangleMeshShape;
class btTriangleIndexVertexArray;

/// The triangles of a mesh, found by place.
class TriangleTree
{
public:
	TriangleTree(std::vector<Vec3> inPoints, const std::vector<uint32_t>& inIndices);
	~TriangleTree();

	const Bounds&				pBounds() const						{ return mBounds; }
	const std::vector<Vec3>&	pPoints() const						{ return mPoints; }
	btBvhTriangleMeshShape&		pShape() const						{ return *mShape; }

	void ForEach(const Bounds& inWithin, const std::function<void(const Triangle&)>& inCall) const;

private:
	std::vector<Vec3> mPoints;
	std::vector<int> mIndices;
	Bounds mBounds;
	std::unique_ptr<btTriangleIndexVertexArray> mArray;
	std::unique_ptr<btBvhTriangleMeshShape> mShape;
};
