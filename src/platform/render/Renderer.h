#pragma once

#include "platform/render/Material.h"
#include "platform/render/Mesh.h"
#include "platform/scene/Component.h"

struct AirMesh;
struct RendererOnCard;

/// Whatever cameras draw. Components of its object hear `OnSeen` when it enters and leaves the view of all cameras,
/// also when nothing is drawn.
class Renderer : public Component
{
public:
	Renderer();
	~Renderer() override;

	virtual Bounds		pBounds() const = 0;						// in the world; empty when there is nothing to draw
	bool				pSeen() const								{ return mSeen; }

	bool				pCastsShadows() const						{ return _CastsShadows; }
	void				pCastsShadows(bool inCasts)					{ _CastsShadows = inCasts; }
	bool				pReceivesShadows() const					{ return _ReceivesShadows; }
	void				pReceivesShadows(bool inReceives)			{ _ReceivesShadows = inReceives; }

	/// Materials are assigned as a whole list. One more than the mesh has sections draws the last section again.
	const std::vector<AssetOf<Material>>& SharedMaterials() const	{ return _Materials; }
	void				SetMaterials(std::vector<AssetOf<Material>> inMaterials);
	void				SetMaterial(AssetOf<Material> inMaterial)	{ SetMaterials({std::move(inMaterial)}); }
	/// Private copies, made at the first call: what is changed in them shows on this renderer only.
	const std::vector<AssetOf<Material>>& Materials();
	AssetOf<Material>	OwnMaterial();								// the first of them, or none

	/// See-through things are drawn from far to near; those of a lower order come before all others: lines on the ground,
	/// shadows on them, the crowd.
	int					pOrder() const								{ return _Order; }			// -4 to 2
	void				pOrder(int inOrder)							{ _Order = inOrder; }

	// A baked light map of `Lighting::pMaps()`.
	int					pLightMap() const							{ return _LightMap; }		// -1: none
	void				pLightMap(int inIndex)						{ _LightMap = inIndex; }
	Vec4				pLightMapPlace() const						{ return _LightMapPlace; }	// scale x, y, offset x, y
	void				pLightMapPlace(Vec4 inPlace)				{ _LightMapPlace = inPlace; }

	// For this folder.
	virtual void		Build(AirMesh& outMesh) const				{ }		// shapes that are made anew in each frame
	virtual AssetOf<Material> StandardMaterial() const				{ return {}; }	// for those without any
	const std::shared_ptr<RendererOnCard>& OnCard();

protected:
	friend struct Visibility;

	std::vector<AssetOf<Material>> _Materials;
	bool _CastsShadows = true, _ReceivesShadows = true;
	int _Order = 0;
	int _LightMap = -1;
	Vec4 _LightMapPlace{1.0f, 1.0f, 0.0f, 0.0f};

private:
	bool mOwnsMaterials = false;
	bool mSeen = false;
	std::shared_ptr<RendererOnCard> mOnCard;

	DESCRIBE(Renderer, _Materials, _CastsShadows, _ReceivesShadows, _Order, _LightMap, _LightMapPlace)
};

/// Draws a mesh where its object stands.
class MeshRenderer : public Renderer
{
public:
	AssetOf<Mesh>		pMesh() const								{ return _Mesh; }
	void				pMesh(AssetOf<Mesh> inMesh)					{ _Mesh = std::move(inMesh); }
	Bounds				pBounds() const override;

private:
	AssetOf<Mesh> _Mesh;
	mutable Bounds mBounds;											// for the mesh and the place below
	mutable const Mesh* mBoundsMesh = nullptr;
	mutable uint32_t mBoundsVersion = 0;

	DESCRIBE(MeshRenderer, BASE(Renderer), _Mesh)
};

/// Draws a mesh that bends with bones and changes by blend shapes. The bones are scene objects with the names that the
/// mesh gives; they are found below the figure to which this object belongs.
class SkinnedRenderer : public Renderer
{
public:
	AssetOf<Mesh>		pMesh() const								{ return _Mesh; }
	void				pMesh(AssetOf<Mesh> inMesh);				// a mesh of the same name changes nothing
	Bounds				pBounds() const override;

	float				BlendShape(int inIndex) const;				// weight, 0 to 100
	void				BlendShape(int inIndex, float inWeight);
	float				BlendShape(std::string_view inName) const;
	void				BlendShape(std::string_view inName, float inWeight);
	const std::vector<float>& BlendShapes() const					{ return _BlendShapes; }	// may be shorter than the mesh's list
	void				ResetBlendShapes();

	bool				pUpdateUnseen() const						{ return _UpdateUnseen; }	// a mark without effect: bounds are always true ones
	void				pUpdateUnseen(bool inUpdate)				{ _UpdateUnseen = inUpdate; }

	const std::vector<Ref<SceneObject>>& Bones() const;				// in the mesh's order; absent ones keep their rest place
	void				Bones(std::vector<Ref<SceneObject>> inBones);	// until the mesh changes; none: found by their names again

private:
	AssetOf<Mesh> _Mesh;
	std::vector<float> _BlendShapes;
	bool _UpdateUnseen = false;
	mutable std::vector<Ref<SceneObject>> mBones;

	DESCRIBE(SkinnedRenderer, BASE(Renderer), _Mesh, _BlendShapes, _UpdateUnseen)
};
