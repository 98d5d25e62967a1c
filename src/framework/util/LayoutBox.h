#pragma once

#include "platform/scene/Component.h"

class Texture;

/// The rectangle of a screen element, held by anchors in the rectangle of the layout box above it, or of the screen.
class LayoutBox : public Component
{
public:
	Vec2 mAnchorMin{0.5f, 0.5f}, mAnchorMax{0.5f, 0.5f};			// 0 to 1 of the outer rectangle
	Vec2 mPivot{0.5f, 0.5f};										// 0 to 1 of this one; turns and grows around it
	Vec2 mAnchoredPosition;											// of the pivot, from the anchors
	Vec2 mSizeOffset{100.0f, 100.0f};								// beyond the span of the anchors

	Vec2	pSize() const;
	void	Place();												// moves the object to where its anchors hold it

	DESCRIBE(LayoutBox, mAnchorMin, mAnchorMax, mPivot, mAnchoredPosition, mSizeOffset)

protected:
	void Created() override											{ Place(); }

private:
	Ref<LayoutBox> Outer() const;
};

enum class AnchorPresets
{
	TopLeft, TopCenter, TopRight, MiddleLeft, MiddleCenter, MiddleRight, BottomLeft, BottomCenter, BottomRight, BottomStretch, VertStretchLeft,
	VertStretchRight, VertStretchCenter, HorStretchTop, HorStretchMiddle, HorStretchBottom, StretchAll
};
enum class PivotPresets { TopLeft, TopCenter, TopRight, MiddleLeft, MiddleCenter, MiddleRight, BottomLeft, BottomCenter, BottomRight };

namespace RectTransformExtensions
{
	void			SetAnchor(LayoutBox& inBox, AnchorPresets inPreset, float inOffsetX = 0.0f, float inOffsetY = 0.0f);
	void			SetPivot(LayoutBox& inBox, PivotPresets inPreset);
	PivotPresets	GetPivot(const LayoutBox& inBox);				// `MiddleCenter`, with a log line, for any other
	Vec3			GetWorldPosition(const LayoutBox& inBox);		// of its centre
	inline Vec2		GetSize(const LayoutBox& inBox)					{ return inBox.mSizeOffset; }
	void			SnapTo(const LayoutBox& inView, LayoutBox& inContent, const LayoutBox& inTarget);		// scrolls the content until the target is at the view's origin
	Vec2			SizeToParent(LayoutBox& inImage, const Texture* inTexture, float inPadding = 0.0f);		// as large as fits, in the picture's shape
}
