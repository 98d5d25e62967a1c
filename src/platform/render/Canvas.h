#pragma once

#include "platform/render/Renderer.h"

#include <functional>
#include <optional>
#include <span>
#include <vector>

class Camera;
class CanvasOnCard;

/// Flat pictures in one plane: what the UI hands over. Colours reach the screen as written, without light or tone mapping.
///
/// What was added is drawn in that order in each frame, after all game cameras, until `Clear()`.
class Canvas
{
public:
	struct Vertex
	{
		Vec2 mPosition;												// in units of `pView`
		Vec2 mUv;													// (0, 0) is the lower left of the texture
		uint32_t mColor = 0xFFFFFFFF;								// bytes r, g, b, a in memory; not premultiplied
	};
	static uint32_t Packed(Color inColor);

	static Canvas&	OnScreen();
	/// Drawn by a camera over all else that it sees: for widgets that are filmed into a picture.
	static Canvas&	Of(Camera& inCamera);
	/// Called before each picture that a flat camera takes, so that its own canvas can be filled. Set by the UI toolkit.
	static void		SetFiller(std::function<void(Camera&)> inFill);
	static void		FillFor(Camera& inCamera);

	/// The part of the plane that fills the screen: (-360, -640, 720, 1280) has its origin in the middle, y up.
	Rect			pView() const									{ return mView; }
	void			pView(Rect inUnits)								{ mView = inUnits; }

	void			Clear();
	/// Triangles with one texture; none is plain white. Neighbours with the same texture and clip region share a draw call.
	/// A texture of format Alpha8 is white with that alpha, as glyphs want it.
	void			Add(std::span<const Vertex> inVertices, std::span<const uint32_t> inIndices, const AssetOf<Texture>& inTexture,
						const std::optional<Rect>& inClip = {} /* in units */);
	/// The same with a material: "Unlit/Greying", "Unlit/Two Pictures" and the like.
	void			Add(std::span<const Vertex> inVertices, std::span<const uint32_t> inIndices, const AssetOf<Material>& inMaterial,
						const std::optional<Rect>& inClip = {});
	/// Meshes, particles and 3-D texts that stand in the plane: over all that was added so far, under what comes next.
	void			Add(std::span<const Ref<Renderer>> inRenderers);

	int				pDrawCalls() const								{ return static_cast<int>(mParts.size()); }

	// For this folder.
	struct Part														// triangles that are drawn at once, or renderers
	{
		AssetOf<Texture> mTexture;
		AssetOf<Material> mMaterial;
		std::optional<Rect> mClip;
		uint32_t mFirstIndex = 0, mIndexCount = 0;
		std::vector<Ref<Renderer>> mRenderers;
	};
	const std::vector<Part>& pParts() const							{ return mParts; }
	const std::vector<Vertex>& pVertices() const					{ return mVertices; }
	const std::vector<uint32_t>& pIndices() const					{ return mIndices; }
	uint32_t		pVersion() const								{ return mVersion; }	// rises with each change
	CanvasOnCard&	OnCard();

private:
	void AddTriangles(std::span<const Vertex> inVertices, std::span<const uint32_t> inIndices, Part inPart);

	Rect mView{-360.0f, -640.0f, 720.0f, 1280.0f};
	std::vector<Vertex> mVertices;
	std::vector<uint32_t> mIndices;
	std::vector<Part> mParts;
	uint32_t mVersion = 1;
	std::shared_ptr<CanvasOnCard> mOnCard;
};
