/*
 * Keeps what a drawn object needs: its materials and its bounds in the world. Renderers stand in
 * the AllOf list for as long as they live. Materials are shared with others until Materials or
 * OwnMaterial is called, which puts private copies in their place. A plain mesh caches its bounds,
 * while a skinned one works them out at each call from its bones, which Bones finds by name and
 * keeps.
 */
#include "platform/render/Renderer.h"

#include "platform/render/AllOf.h"
#include "platform/render/card/RendererOnCard.h"

REGISTER(Renderer)
REGISTER(MeshRenderer)
REGISTER(SkinnedRenderer)

Renderer::Renderer()
{
	// The derived part doesn't exist yet, so pBounds can't be called through the list until
	// construction has ended.
	AllOf<Renderer>::Add(this);
}

Renderer::~Renderer()
{
	AllOf<Renderer>::Remove(this);
}

void Renderer::SetMaterials(std::vector<AssetOf<Material>> inMaterials)
{
	_Materials = std::move(inMaterials);
	// The new list counts as shared again, so the next call of Materials copies it too.
	mOwnsMaterials = false;
}

const std::vector<AssetOf<Material>>& Renderer::Materials()
{
	// The copies replace the entries themselves, so SharedMaterials returns them too from then on.
	// Empty entries stay empty and keep their position.
	if (!mOwnsMaterials)
		for (AssetOf<Material>& material : _Materials)
			if (material.Get())
				material = material->Copy(material->pName() + " (Instance)");
	mOwnsMaterials = true;
	return _Materials;
}

AssetOf<Material> Renderer::OwnMaterial()
{
	return Materials().empty() ? AssetOf<Material>() : _Materials.front();
}

const std::shared_ptr<RendererOnCard>& Renderer::OnCard()
{
	if (!mOnCard)
		mOnCard = std::make_shared<RendererOnCard>();
	return mOnCard;
}

Bounds MeshRenderer::pBounds() const
{
	const Mesh* mesh = _Mesh.Get();
	if (!mesh)
		return {};
	const uint32_t version = pTransform().pVersion();
	// The kept mesh starts as null, so the first call with a mesh computes the bounds whatever the
	// version is.
	if (version != mBoundsVersion || mesh != mBoundsMesh)
	{
		mBounds = mesh->pBounds().Transformed(pTransform().pMatrix());
		mBoundsVersion = version;
		mBoundsMesh = mesh;
	}
	return mBounds;
}

void SkinnedRenderer::pMesh(AssetOf<Mesh> inMesh)
{
	const Mesh* old = _Mesh.Get();
	const Mesh* fresh = inMesh.Get();
	if (old && fresh && old->pName() == fresh->pName())
		return;
	_Mesh = std::move(inMesh);
	// Weights and bones are stored in the order of the old mesh, so neither would fit the new one.
	_BlendShapes.clear();
	mBones.clear();
}

/// The nearest object above that has the skeleton below it.
static Ref<SceneObject> FindFigure(SceneObject& inFrom, const std::string& inFirstBone)
{
	// The search starts at the object itself and climbs, so of two figures with equal bone names
	// the nearer one above is taken.
	for (Ref<SceneObject> figure = inFrom; figure; figure = figure->pParent())
		if (figure->Descendant(inFirstBone))
			return figure;
	return {};
}

const std::vector<Ref<SceneObject>>& SkinnedRenderer::Bones() const
{
	const Mesh* mesh = _Mesh.Get();
	if (!mesh || !mesh->pIsSkinned())
	{
		mBones.clear();
		return mBones;
	}
	// Only the first bone is tested: when it is gone, the whole list is looked up again. An empty
	// list, as after a failed search, is also searched for anew at each call.
	if (!mBones.empty() && mBones.front())
		return mBones;

	mBones.clear();
	const auto& names = mesh->pData().mBoneNames;
	// Each name adds an entry even if no object is found, because the mesh refers to bones by
	// index.
	if (const Ref<SceneObject> figure = FindFigure(pObject(), names.front()))
		for (const std::string& name : names)
			mBones.push_back(figure->Descendant(name));
	return mBones;
}

void SkinnedRenderer::Bones(std::vector<Ref<SceneObject>> inBones)	{ mBones = std::move(inBones); }

Bounds SkinnedRenderer::pBounds() const
{
	const Mesh* mesh = _Mesh.Get();
	if (!mesh)
		return {};
	const auto& bones = Bones();
	// Without a skeleton the mesh is bounded like a rigid one.
	if (bones.empty())
		return mesh->pBounds().Transformed(pTransform().pMatrix());

	Bounds bounds;
	for (const Mesh::Reach& reach : mesh->pReaches())
		if (const SceneObject* bone = bones[static_cast<size_t>(reach.mBone)].Get())
		{
			const Matrix& matrix = bone->pTransform().pMatrix();
			// The length of the bone's up axis serves as its scale: a radius of 0.1 under a scale
			// of 2 becomes 0.2.
			const float radius = reach.mRadius * matrix.Direction(Vec3::Up()).Length();
			bounds.Add(Bounds::Around(matrix.Point(reach.mCentre), {radius, radius, radius}));
		}
	return bounds;
}

float SkinnedRenderer::BlendShape(int inIndex) const
{
	return inIndex >= 0 && inIndex < static_cast<int>(_BlendShapes.size()) ? _BlendShapes[static_cast<size_t>(inIndex)] : 0.0f;
}

void SkinnedRenderer::BlendShape(int inIndex, float inWeight)
{
	const Mesh* mesh = _Mesh.Get();
	if (!mesh || inIndex < 0 || inIndex >= mesh->pBlendShapes())
		return;
	// The list may still be shorter than the mesh's; new places start at 0.
	_BlendShapes.resize(static_cast<size_t>(mesh->pBlendShapes()));
	_BlendShapes[static_cast<size_t>(inIndex)] = inWeight;
}

float SkinnedRenderer::BlendShape(std::string_view inName) const
{
	const Mesh* mesh = _Mesh.Get();
	return mesh ? BlendShape(mesh->BlendShapeIndex(inName)) : 0.0f;
}

void SkinnedRenderer::BlendShape(std::string_view inName, float inWeight)
{
	if (const Mesh* mesh = _Mesh.Get())
		BlendShape(mesh->BlendShapeIndex(inName), inWeight);
}

void SkinnedRenderer::ResetBlendShapes()
{
	std::fill(_BlendShapes.begin(), _BlendShapes.end(), 0.0f);		// the list stays: clips write into it
}
