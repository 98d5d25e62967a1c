#pragma once

#include "platform/render/MeshData.h"
#include "platform/scene/Component.h"

/// One mesh of one section from the first sections of others, each moved by its matrix.
struct MeshPart
{
	const MeshData* mMesh;
	Matrix mPlace;
};
MeshData JoinMeshes(const std::vector<MeshPart>& inParts);

/// Makes one mesh of all meshes below its object, which then go. The object stands at the world's origin, unturned.
class MeshCombiner : public Component
{
protected:
	void Started() override;

	DESCRIBE(MeshCombiner)
};

/// Draws what never moves below its object at once: all meshes that look alike become one.
class StaticBatcher : public Component
{
protected:
	void Started() override;

	DESCRIBE(StaticBatcher)
};
