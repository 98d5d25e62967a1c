#include "platform/render/Canvas.h"

#include "platform/core/Service.h"
#include "platform/render/AirMesh.h"
#include "platform/render/Camera.h"
#include "platform/render/card/CanvasOnCard.h"

namespace
{
	struct ScreenCanvas
	{
		Canvas mCanvas;
		std::function<void(Camera&)> mFiller;						// of other cameras' canvases
	};
}

Canvas& Canvas::OnScreen()						{ return State<ScreenCanvas>().mCanvas; }
uint32_t Canvas::Packed(Color inColor)			{ return AirMesh::Packed(inColor); }

Canvas& Canvas::Of(Camera& inCamera)
{
	auto& canvas = inCamera.OwnCanvas();
	if (!canvas)
		canvas = std::make_shared<Canvas>();
	return *canvas;
}

void Canvas::SetFiller(std::function<void(Camera&)> inFill)		{ State<ScreenCanvas>().mFiller = std::move(inFill); }

void Canvas::FillFor(Camera& inCamera)
{
	if (inCamera.pFlatHeight() && State<ScreenCanvas>().mFiller)
		State<ScreenCanvas>().mFiller(inCamera);
}

void Canvas::Clear()
{
	mVertices.clear();
	mIndices.clear();
	mParts.clear();
	++mVersion;
}

void Canvas::Add(std::span<const Vertex> inVertices, std::span<const uint32_t> inIndices, const AssetOf<Texture>& inTexture, const std::optional<Rect>& inClip)
{
	AddTriangles(inVertices, inIndices, {inTexture, {}, inClip});
}

void Canvas::Add(std::span<const Vertex> inVertices, std::span<const uint32_t> inIndices, const AssetOf<Material>& inMaterial, const std::optional<Rect>& inClip)
{
	AddTriangles(inVertices, inIndices, {{}, inMaterial, inClip});
}

void Canvas::AddTriangles(std::span<const Vertex> inVertices, std::span<const uint32_t> inIndices, Part inPart)
{
	if (inIndices.empty())
		return;
	const auto firstVertex = static_cast<uint32_t>(mVertices.size());
	const bool joins = !mParts.empty() && mParts.back().mRenderers.empty() && mParts.back().mTexture == inPart.mTexture
		&& mParts.back().mMaterial == inPart.mMaterial && mParts.back().mClip == inPart.mClip;
	if (!joins)
	{
		inPart.mFirstIndex = static_cast<uint32_t>(mIndices.size());
		mParts.push_back(std::move(inPart));
	}
	mVertices.insert(mVertices.end(), inVertices.begin(), inVertices.end());
	for (const uint32_t index : inIndices)
		mIndices.push_back(firstVertex + index);
	mParts.back().mIndexCount += static_cast<uint32_t>(inIndices.size());
	++mVersion;
}

void Canvas::Add(std::span<const Ref<Renderer>> inRenderers)
{
	if (inRenderers.empty())
		return;
	if (mParts.empty() || mParts.back().mRenderers.empty())
		mParts.emplace_back();
	mParts.back().mRenderers.insert(mParts.back().mRenderers.end(), inRenderers.begin(), inRenderers.end());
	++mVersion;
}

CanvasOnCard& Canvas::OnCard()
{
	if (!mOnCard)
		mOnCard = std::make_shared<CanvasOnCard>();
	return *mOnCard;
}
