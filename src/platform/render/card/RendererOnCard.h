#pragma once

#include "platform/render/Material.h"
#include "platform/render/card/AirOnCard.h"
#include "platform/render/card/MaterialOnCard.h"
#include "platform/render/card/MeshOnCard.h"

#include <filament/RenderableManager.h>
#include <utils/Entity.h>

class MeshRenderer;
class Renderer;
class SkinnedRenderer;

/// Something drawable in the drawing library's scenes.
class Drawable
{
public:
	Drawable() = default;
	Drawable(const Drawable&) = delete;
	~Drawable();

	utils::Entity pEntity() const									{ return mRun == Card::pRun() ? mEntity : utils::Entity(); }
	explicit operator bool() const									{ return !pEntity().isNull(); }

	struct Part
	{
		filament::VertexBuffer* mVertices = nullptr;
		filament::IndexBuffer* mIndices = nullptr;
		uint32_t mFirst = 0, mCount = 0;
		filament::MaterialInstance* mMaterial = nullptr;

		bool operator==(const Part&) const = default;
	};
	/// Makes it anew only when the number of parts or bones has changed.
	void Set(const std::vector<Part>& inParts, int inBones, bool inCastsShadows, bool inReceivesShadows);
	void SetBox(const Bounds& inBounds);							// in the space of its place
	void SetPlace(const Matrix& inMatrix);
	void SetBones(const std::vector<filament::math::mat4f>& inBones);
	void SetOrder(int inOrder);
	void DrawLast();												// of all solid things, whatever the camera sees
	int pTriangles() const;

private:
	utils::Entity mEntity;
	uint32_t mRun = 0;
	std::vector<Part> mParts;
	int mBones = 0;
	bool mCastsShadows = false, mReceivesShadows = false;
	int mOrder = 0;
	Bounds mBox;
	Matrix mPlace;
};

/// What depends on the distance from the eye.
struct DetailChoice
{
	Vec3 mEye;
	float mCoarseFrom = 1e9f;										// metres

	bool IsCoarse(const Bounds& inBounds) const						{ return Distance(inBounds.Nearest(mEye), mEye) > mCoarseFrom; }
	/// What waits far outside the scene throws no shadow: the sun's map would reach there, and blur all others.
	bool ThrowsShadow(const Bounds& inBounds) const					{ return Distance(inBounds.Nearest(mEye), mEye) < 150.0f; }
};

struct RendererOnCard
{
	/// Hands over what has changed. False when there is nothing to draw.
	bool Prepare(Renderer& inRenderer, const LampList& inLamps, const DetailChoice& inDetail);

	bool pIsFresh() const											{ return mKind == Kind::Unknown; }		// not yet prepared

	Drawable mDrawable;

private:
	bool PrepareMesh(MeshRenderer& inRenderer, const LampList& inLamps, const DetailChoice& inDetail);
	bool PrepareFigure(SkinnedRenderer& inRenderer, const LampList& inLamps, const DetailChoice& inDetail);
	bool PrepareAir(Renderer& inRenderer, const LampList& inLamps);
	bool TakeMesh(Mesh* inMesh);
	void AddParts(Renderer& inRenderer, filament::VertexBuffer* inVertices, const MeshOnCard& inMesh, bool inCoarse, const LampList& inLamps);

	enum class Kind { Unknown, Mesh, Figure, Air } mKind = Kind::Unknown;
	std::shared_ptr<MeshOnCard> mMesh;								// in use, so kept
	std::vector<AssetOf<Material>> mMaterials;						// the same
	bool mCastsShadows = false;
	MeshOnCard::Shaped mShaped;
	AirOnCard mAir;
	std::vector<Drawable::Part> mParts;
};
