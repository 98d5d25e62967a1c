#include "presentation/stadium/MeshJoining.h"

#include "framework/log/TDDebug.h"
#include "platform/render/Renderer.h"

#include <map>

REGISTER(MeshCombiner)
REGISTER(StaticBatcher)

namespace
{
	Vec3 TurnNormal(const Matrix& inInverse, Vec3 inNormal)			// by the transposed inverse, as the scale may differ by axis
	{
		const auto& m = inInverse.m;
		const auto along = [&](int inColumn) { return Vec3{m[inColumn][0], m[inColumn][1], m[inColumn][2]}.Dot(inNormal); };
		return Vec3{along(0), along(1), along(2)}.Normalised();
	}

	bool IsMirrored(const Matrix& inMatrix)
	{
		return inMatrix.Direction(Vec3::Right()).Cross(inMatrix.Direction(Vec3::Up())).Dot(inMatrix.Direction(Vec3::Forward())) < 0.0f;
	}
}

MeshData JoinMeshes(const std::vector<MeshPart>& inParts)
{
	MeshData joined;
	joined.mName = "joined";
	for (const auto& [mesh, place] : inParts)
	{
		const auto first = static_cast<uint32_t>(joined.mVertices.size());
		const Matrix inverse = place.Inverse();
		for (MeshData::Vertex vertex : mesh->mVertices)
		{
			vertex.mPosition = place.Point(vertex.mPosition);
			vertex.mNormal = TurnNormal(inverse, vertex.mNormal);
			joined.mVertices.push_back(vertex);
		}
		const MeshData::Section& section = mesh->mSections.front();
		const int second = IsMirrored(place) ? 2 : 1;				// keeps the front in front
		for (uint32_t i = section.mFirstIndex; i + 2 < section.mFirstIndex + section.mIndexCount; i += 3)
			for (const int corner : {0, second, 3 - second})
				joined.mIndices.push_back(first + mesh->mIndices[i + static_cast<uint32_t>(corner)]);
	}
	joined.mSections = {{joined.mName, 0, static_cast<uint32_t>(joined.mIndices.size())}};
	return joined;
}

void MeshCombiner::Started()
{
	std::vector<MeshPart> parts;
	for (const Ref<MeshRenderer>& renderer : AllBelow<MeshRenderer>())
		if (const AssetOf<Mesh> mesh = renderer->pMesh())
		{
			parts.push_back({&mesh->pData(), renderer->pTransform().pMatrix()});
			if (&renderer->pObject() != &pObject())
				renderer->pObject().pActive(false);
		}
	if (!parts.empty())
		GetOrAdd<MeshRenderer>().pMesh(Mesh::Create(JoinMeshes(parts)));
}

void StaticBatcher::Started()
{
	TDDebug::Log("Batching Stage " + pObject().pName());

	// Only what is drawn in the same way can become one.
	using Look = std::tuple<const Material*, int, int, int, bool, bool>;
	std::map<Look, std::vector<Ref<MeshRenderer>>> alike;
	for (const Ref<MeshRenderer>& renderer : AllBelow<MeshRenderer>())
		if (renderer->pEnabled() && renderer->pMesh() && renderer->pMesh()->pSections() == 1 && renderer->SharedMaterials().size() == 1)
			alike[{renderer->SharedMaterials().front().Get(), renderer->pObject().pLayer(), renderer->pOrder(), renderer->pLightMap(), renderer->pCastsShadows(),
				   renderer->pReceivesShadows()}].push_back(renderer);

	const Matrix toOwn = pTransform().pMatrix().Inverse();
	for (const auto& [look, renderers] : alike)
	{
		if (renderers.size() < 2 || renderers.front()->pLightMap() >= 0)		// each has its own place in a light map
			continue;
		std::vector<MeshPart> parts;
		for (const Ref<MeshRenderer>& renderer : renderers)
		{
			parts.push_back({&renderer->pMesh()->pData(), toOwn * renderer->pTransform().pMatrix()});
			renderer->pEnabled(false);
		}
		SceneObject& batch = SceneObject::Create("Batch", pObject());
		batch.SetParent(pObject(), Placement::Zero);
		batch.pLayer(renderers.front()->pObject().pLayer());
		batch.Add<MeshRenderer>([&, &first = *renderers.front()](MeshRenderer& r) {
			r.pMesh(Mesh::Create(JoinMeshes(parts)));
			r.SetMaterials(first.SharedMaterials());
			r.pOrder(first.pOrder());
			r.pCastsShadows(first.pCastsShadows());
			r.pReceivesShadows(first.pReceivesShadows());
		});
	}
}
