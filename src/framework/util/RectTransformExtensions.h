#pragma once

#include "platform/ui/Widget.h"

class ScrollView;
class TextureWidget;

/// Where a box is held in the one above it, or in the screen. A stretched one grows with it.
enum class AnchorPresets
{
	TopLeft, TopCenter, TopRight, MiddleLeft, MiddleCenter, MiddleRight, BottomLeft, BottomCenter, BottomRight, BottomStretch, VertStretchLeft,
	VertStretchRight, VertStretchCenter, HorStretchTop, HorStretchMiddle, HorStretchBottom, StretchAll
};
enum class PivotPresets { TopLeft, TopCenter, TopRight, MiddleLeft, MiddleCenter, MiddleRight, BottomLeft, BottomCenter, BottomRight };

/// Conveniences for the boxes of screen elements. Sizes are units beyond what the anchors span.
namespace RectTransformExtensions
{
	void			SetAnchor(Widget& ioBox, AnchorPresets inPreset, float inOffsetX = 0.0f, float inOffsetY = 0.0f);		// of the pivot; `BottomStretch` keeps the anchors
	inline void		SetPivot(Widget& ioBox, PivotPresets inPreset)	{ ioBox.pPivot(static_cast<Pivot>(inPreset)); }
	inline PivotPresets GetPivot(const Widget& inBox)				{ return static_cast<PivotPresets>(inBox.pPivot()); }
	Vec3			GetWorldPosition(const Widget& inBox);			// of its centre
	Vec2			GetSize(const Widget& inBox);
	void			SnapTo(ScrollView& ioView, const Widget& inTarget);		// scrolls until the target stands in the region's middle
	Vec2			SizeToParent(TextureWidget& ioImage, float inPadding = 0.0f);		// as large as fits its box, in the picture's shape
}
