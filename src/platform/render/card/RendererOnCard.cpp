/*
 * Keeps one filament renderable in step with one scene renderer. Prepare gathers parts, each a
 * range of indices with a material instance, and hands them to a Drawable, which compares them
 * with the last ones and passes on the differences. Meshes are placed by a transform, figures by
 * their bones, and things in the air are rebuilt on each call. Set comes before the other setters,
 * since it creates the entity they look up.
 */
#include "platform/render/card/RendererOnCard.h"

#include "platform/core/Service.h"
#include "platform/render/Renderer.h"
#include "platform/scene/Transform.h"

#include <filament/TransformManager.h>
#include <utils/EntityManager.h>

#include <cstring>

using filament::RenderableManager;

Drawable::~Drawable()
{
	// An entity from an earlier run of the card reads as null here, so nothing is destroyed in an
	// engine that never had it. The components go first, then the entity itself.
	if (const utils::Entity entity = pEntity())
	{
		Card::pEngine()->destroy(entity);
		utils::EntityManager::get().destroy(entity);
	}
}

// The number of parts and of bones is fixed when a renderable is built, so a change in either
// builds it again on the same entity. Otherwise the parts are compared one by one with the last
// ones. Building also brings back the default box, priority and culling, which is why the
// remembered box and order are reset, and why DrawLast has to be called again afterwards.
void Drawable::Set(const std::vector<Part>& inParts, int inBones, bool inCastsShadows, bool inReceivesShadows)
{
	filament::Engine& engine = *Card::pEngine();
	RenderableManager& renderables = engine.getRenderableManager();
	if (!pEntity() || inParts.size() != mParts.size() || inBones != mBones)
	{
		if (!pEntity())
		{
			mEntity = utils::EntityManager::get().create();
			mRun = Card::pRun();
			engine.getTransformManager().create(mEntity);
			mBox = {};
			mPlace = {};
		}
		RenderableManager::Builder builder(inParts.size());
		// Parts of one object lie at the same distance for sorting, so the blend order makes
		// see-through parts draw in the order of the list.
		for (size_t i = 0; i < inParts.size(); ++i)
			builder.geometry(i, RenderableManager::PrimitiveType::TRIANGLES, inParts[i].mVertices, inParts[i].mIndices, inParts[i].mFirst, inParts[i].mCount)
				.material(i, inParts[i].mMaterial).blendOrder(i, static_cast<uint16_t>(i));
		if (inBones > 0)
			builder.skinning(static_cast<size_t>(inBones));
		// This box only serves to build with; SetBox puts in the real one.
		builder.boundingBox({{0, 0, 0}, {1, 1, 1}}).castShadows(inCastsShadows).receiveShadows(inReceivesShadows).build(engine, mEntity);
		mBox = {};
		mOrder = 0;
	}
	else
	{
		const auto instance = renderables.getInstance(mEntity);
		for (size_t i = 0; i < inParts.size(); ++i)
		{
			const Part& part = inParts[i];
			const Part& old = mParts[i];
			if (part.mVertices != old.mVertices || part.mIndices != old.mIndices || part.mFirst != old.mFirst || part.mCount != old.mCount)
				renderables.setGeometryAt(instance, i, RenderableManager::PrimitiveType::TRIANGLES, part.mVertices, part.mIndices, part.mFirst, part.mCount);
			if (part.mMaterial != old.mMaterial)
				renderables.setMaterialInstanceAt(instance, i, part.mMaterial);
		}
		if (inCastsShadows != mCastsShadows)
			renderables.setCastShadows(instance, inCastsShadows);
		if (inReceivesShadows != mReceivesShadows)
			renderables.setReceiveShadows(instance, inReceivesShadows);
	}
	mParts = inParts;
	mBones = inBones;
	mCastsShadows = inCastsShadows;
	mReceivesShadows = inReceivesShadows;
}

void Drawable::SetBox(const Bounds& inBounds)
{
	if (std::memcmp(&inBounds, &mBox, sizeof(Bounds)) == 0)
		return;
	mBox = inBounds;
	RenderableManager& renderables = Card::pEngine()->getRenderableManager();
	// Only the centre is mirrored, as half sizes have no sign.
	renderables.setAxisAlignedBoundingBox(renderables.getInstance(mEntity),
		{Card::Mirrored(inBounds.Centre()), {inBounds.HalfSize().x, inBounds.HalfSize().y, inBounds.HalfSize().z}});
}

void Drawable::SetPlace(const Matrix& inMatrix)
{
	if (std::memcmp(&inMatrix, &mPlace, sizeof(Matrix)) == 0)
		return;
	mPlace = inMatrix;
	filament::TransformManager& transforms = Card::pEngine()->getTransformManager();
	transforms.setTransform(transforms.getInstance(mEntity), Card::Mirrored(inMatrix));
}

void Drawable::SetBones(const std::vector<filament::math::mat4f>& inBones)
{
	RenderableManager& renderables = Card::pEngine()->getRenderableManager();
	renderables.setBones(renderables.getInstance(mEntity), inBones.data(), inBones.size());
}

void Drawable::SetOrder(int inOrder)
{
	if (inOrder == mOrder)
		return;
	mOrder = inOrder;
	RenderableManager& renderables = Card::pEngine()->getRenderableManager();
	// Orders -4 to 2 become priorities 0 to 6, and 0 becomes 4, filament's default. An order of 5
	// is cut to 2 and gives 6, which leaves 7 to DrawLast.
	renderables.setPriority(renderables.getInstance(mEntity), static_cast<uint8_t>(std::clamp(inOrder, -4, 2) + 4));
}

// Leaves mOrder alone, so a later SetOrder with the same order returns early and the 7 remains.
void Drawable::DrawLast()
{
	RenderableManager& renderables = Card::pEngine()->getRenderableManager();
	renderables.setPriority(renderables.getInstance(mEntity), 7);
	renderables.setCulling(renderables.getInstance(mEntity), false);
}

int Drawable::pTriangles() const
{
	uint32_t indices = 0;
	for (const Part& part : mParts)
		indices += part.mCount;
	return static_cast<int>(indices / 3);
}

// The kind is found once and kept, so this object must stay with one renderer. On false, mDrawable
// still holds what it was last given.
bool RendererOnCard::Prepare(Renderer& inRenderer, const LampList& inLamps, const DetailChoice& inDetail)
{
	if (mKind == Kind::Unknown)
		mKind = dynamic_cast<MeshRenderer*>(&inRenderer) ? Kind::Mesh : dynamic_cast<SkinnedRenderer*>(&inRenderer) ? Kind::Figure : Kind::Air;
	mParts.clear();
	switch (mKind)
	{
	case Kind::Mesh:	return PrepareMesh(static_cast<MeshRenderer&>(inRenderer), inLamps, inDetail);
	case Kind::Figure:	return PrepareFigure(static_cast<SkinnedRenderer&>(inRenderer), inLamps, inDetail);
	default:			return PrepareAir(inRenderer, inLamps);
	}
}

// Pairs material i with section i. Surplus materials draw the last section again: three materials
// on two sections use 0, 1, 1. Sections without a material are not drawn. The mesh needs at least
// one section.
void RendererOnCard::AddParts(Renderer& inRenderer, filament::VertexBuffer* inVertices, const MeshOnCard& inMesh, bool inCoarse, const LampList& inLamps)
{
	const auto& sections = inMesh.Sections(inCoarse);
	mMaterials = inRenderer.SharedMaterials();
	mCastsShadows = inRenderer.pCastsShadows();
	for (size_t i = 0; i < mMaterials.size(); ++i)
		if (Material* material = mMaterials[i].Get())
		{
			// Shadows are set for the whole renderable, so a single material with _Trans at 0.5 or
			// less takes them from all parts.
			mCastsShadows = mCastsShadows && (!material->Has("_Trans") || material->GetFloat("_Trans") > 0.5f);		// a ghost has none
			const MeshOnCard::Part& section = sections[std::min(i, sections.size() - 1)];
			if (section.mCount > 0)
				mParts.push_back({inVertices, inMesh.mIndices.Get(), section.mFirst, section.mCount, material->OnCard()->Prepare(*material, false, inLamps)});
		}
}

/// False when there is nothing to draw.
bool RendererOnCard::TakeMesh(Mesh* inMesh)
{
	if (!inMesh || inMesh->pData().mIndices.empty())
		return false;
	mMesh = inMesh->OnCard();
	mMesh->Prepare(*inMesh);
	return true;
}

bool RendererOnCard::PrepareMesh(MeshRenderer& inRenderer, const LampList& inLamps, const DetailChoice& inDetail)
{
	const AssetOf<Mesh> handle = inRenderer.pMesh();
	Mesh* mesh = handle.Get();
	if (!TakeMesh(mesh))
		return false;
	AddParts(inRenderer, mMesh->mVertices.Get(), *mMesh, !mMesh->mCoarse.empty() && inDetail.IsCoarse(inRenderer.pBounds()), inLamps);
	if (mParts.empty())
		return false;
	mDrawable.Set(mParts, 0, mCastsShadows && inDetail.ThrowsShadow(inRenderer.pBounds()), inRenderer.pReceivesShadows());
	// After Set, because a rebuild there puts the order back to 0.
	mDrawable.SetOrder(inRenderer.pOrder());
	mDrawable.SetBox(mesh->pBounds());
	mDrawable.SetPlace(inRenderer.pTransform().pShownMatrix());
	return true;
}

bool RendererOnCard::PrepareFigure(SkinnedRenderer& inRenderer, const LampList& inLamps, const DetailChoice& inDetail)
{
	const AssetOf<Mesh> handle = inRenderer.pMesh();
	Mesh* mesh = handle.Get();
	if (!TakeMesh(mesh))
		return false;
	filament::VertexBuffer* vertices = mMesh->mVertices.Get();
	// With all weights at 0 the shared vertices will do, and no copy is made.
	if (const auto& weights = inRenderer.BlendShapes(); std::any_of(weights.begin(), weights.end(), [](float w) { return w != 0.0f; }))
	{
		mMesh->Shape(*mesh, weights, mShaped);
		vertices = mShaped.mVertices.Get();
	}
	const Bounds bounds = inRenderer.pBounds();
	AddParts(inRenderer, vertices, *mMesh, !mMesh->mCoarse.empty() && inDetail.IsCoarse(bounds), inLamps);
	if (mParts.empty())
		return false;

	const auto& bones = inRenderer.Bones();
	mDrawable.Set(mParts, static_cast<int>(bones.size()), mCastsShadows && inDetail.ThrowsShadow(bounds), inRenderer.pReceivesShadows());
	mDrawable.SetOrder(inRenderer.pOrder());
	if (bones.empty())												// no skeleton: it stands in its rest pose
	{
		mDrawable.SetBox(mesh->pBounds());
		mDrawable.SetPlace(inRenderer.pTransform().pShownMatrix());
		return true;
	}
	// Shared by all figures to save allocations, so figures must be prepared one after another.
	static std::vector<filament::math::mat4f> matrices;
	matrices.clear();
	for (size_t i = 0; i < bones.size(); ++i)
	{
		const SceneObject* bone = bones[i].Get();
		// A missing bone falls back on the renderer's own matrix, without a rest offset, so its
		// vertices follow the figure as a whole.
		Matrix matrix = bone ? bone->pTransform().pShownMatrix() : inRenderer.pTransform().pShownMatrix();
		if (bone)
		{
			// Vertices are stored relative to the mesh, so the bone's rest position is taken off
			// first. If a bone rests at (0, 1, 0) and now stands unturned at (0, 1.5, 0), the
			// offset is (0, 0.5, 0), and a vertex at height 1.2 goes to 1.7. Only a position is
			// taken off, so bones count as unturned at rest. mBoneRest needs an entry for each
			// bone.
			const Vec3 moved = matrix.Point(-mesh->pData().mBoneRest[i]);
			matrix.m[3][0] = moved.x;
			matrix.m[3][1] = moved.y;
			matrix.m[3][2] = moved.z;
		}
		matrices.push_back(Card::Mirrored(matrix));
	}
	mDrawable.SetBones(matrices);
	mDrawable.SetBox(bounds);										// bones carry it into the world, so its place stays the origin
	mDrawable.SetPlace({});
	return true;
}

// Uses the first material only, or the renderer's standard one if it has none. No place is set, so
// Build has to give points in the world.
bool RendererOnCard::PrepareAir(Renderer& inRenderer, const LampList& inLamps)
{
	static AirMesh mesh;
	mesh.Clear();
	inRenderer.Build(mesh);
	if (mesh.mIndices.empty())
		return false;
	mAir.Set(mesh);
	mMaterials = inRenderer.SharedMaterials();
	if (mMaterials.empty())
		mMaterials.push_back(inRenderer.StandardMaterial());
	Material* material = mMaterials.front().Get();
	if (!material)
		return false;
	mParts.push_back({mAir.mVertices.Get(), mAir.mIndices.Get(), 0, static_cast<uint32_t>(mesh.mIndices.size()),
					  material->OnCard()->Prepare(*material, true, inLamps)});
	mDrawable.Set(mParts, 0, false, false);
	mDrawable.SetBox(inRenderer.pBounds());
	return true;
}
