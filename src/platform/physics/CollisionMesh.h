#pragma once

#include "platform/core/Maths.h"

#include <vector>

/// What a mesh asset offers to physics. The class that `render` loads for meshes implements it.
class CollisionMesh
{
public:
	virtual ~CollisionMesh() = default;
	virtual std::vector<Vec3>			 CollisionPoints() const = 0;
	virtual const std::vector<uint32_t>& CollisionTriangles() const = 0;	// three points each
};
