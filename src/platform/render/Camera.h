#pragma once

#include "platform/core/Screen.h"
#include "platform/render/Picture.h"
#include "platform/scene/Component.h"

#include <optional>
#include <vector>

class Canvas;
class ViewOnCard;

enum class ClearMode { Sky, Color, Depth, Nothing };				// what a camera wipes before it draws; the sky is a colour with light from above

/// Looks along +z of its object. Screen positions are pixels from the bottom left; for a camera with a target, "screen" is
/// that picture. Viewport positions are 0 to 1 within the camera's rectangle. z is the distance along the view.
class Camera : public Component
{
public:
	Camera();
	~Camera() override;

	float				pFieldOfView() const						{ return _FieldOfView; }	// vertical, degrees
	void				pFieldOfView(float inDegrees)				{ _FieldOfView = inDegrees; }
	std::optional<float> pFlatHeight() const						{ return _FlatHeight; }		// set: no perspective, this many metres high
	void				pFlatHeight(std::optional<float> inHeight)	{ _FlatHeight = inHeight; }
	float				pNear() const								{ return _Near; }
	void				pNear(float inDistance)						{ _Near = inDistance; }
	float				pFar() const								{ return _Far; }
	void				pFar(float inDistance)						{ _Far = inDistance; }
	int					pOrder() const								{ return _Order; }			// lower ones draw first
	void				pOrder(int inOrder)							{ _Order = inOrder; }
	uint32_t			pMask() const								{ return _Mask; }			// layers that it draws
	void				pMask(uint32_t inLayers)					{ _Mask = inLayers; }
	ClearMode			pClear() const								{ return _Clear; }
	void				pClear(ClearMode inMode)					{ _Clear = inMode; }
	Color				pClearColor() const							{ return _ClearColor; }
	void				pClearColor(Color inColor)					{ _ClearColor = inColor; }
	std::optional<float> pAspect() const							{ return _Aspect; }			// width by height; unset: as its pixels are
	void				pAspect(std::optional<float> inAspect)		{ _Aspect = inAspect; }
	AssetOf<Picture>	pTarget() const								{ return _Target; }			// none: the screen
	void				pTarget(AssetOf<Picture> inTarget)			{ _Target = std::move(inTarget); }
	Rect				pViewport() const							{ return _Viewport; }		// its part of the screen, 0 to 1
	void				pViewport(Rect inPart)						{ _Viewport = inPart; }
	Rect				pPixels() const;							// the same in pixels

	Vec3				WorldToScreen(Vec3 inPoint) const;
	Vec3				WorldToViewport(Vec3 inPoint) const;
	Vec3				ScreenToViewport(Vec3 inPoint) const;
	Vec3				ViewportToScreen(Vec3 inPoint) const;
	Vec3				ScreenToWorld(Vec3 inPoint) const;			// takes z as depth
	Vec3				ViewportToWorld(Vec3 inPoint) const;
	Ray					ScreenRay(Vec2 inPoint) const;				// starts at the near plane
	Ray					ViewportRay(Vec2 inPoint) const;
	bool				Sees(const Bounds& inBounds) const;			// at least a part of it

	/// Half the size of the picture at distance 1, or at any distance when flat. In metres.
	Vec2				HalfPicture() const;

	/// Draws now, once, whether the camera is enabled or not; made for pictures.
	void				DrawNow();

	// For this folder.
	std::shared_ptr<ViewOnCard>& OnCard()							{ return mOnCard; }
	std::shared_ptr<Canvas>& OwnCanvas()							{ return mCanvas; }

	static Ref<Camera>	pMain();									// the first running one tagged "MainCamera", or none
	static std::vector<Ref<Camera>> All();							// inactive ones too

private:
	float _FieldOfView = 60.0f, _Near = 0.3f, _Far = 1000.0f;
	std::optional<float> _FlatHeight, _Aspect;
	int _Order = 0;
	uint32_t _Mask = ~0u;
	ClearMode _Clear = ClearMode::Sky;
	Color _ClearColor = Color::FromHex(0x94C2F9);
	Rect _Viewport{0.0f, 0.0f, 1.0f, 1.0f};
	AssetOf<Picture> _Target;
	std::shared_ptr<ViewOnCard> mOnCard;
	std::shared_ptr<Canvas> mCanvas;

	DESCRIBE(Camera, _FieldOfView, _FlatHeight, _Near, _Far, _Order, _Mask, AS_NAME(_Clear), _ClearColor, _Aspect, _Viewport, _Target)
};
