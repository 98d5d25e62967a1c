#pragma once

#include "platform/scene/Component.h"
#include "platform/ui/Anchors.h"

class UiPanel;

/// Which point of its box a widget has at its object's position.
enum class Pivot { TopLeft, Top, TopRight, Left, Centre, Right, BottomLeft, Bottom, BottomRight };
enum class Flip { None, Horizontally, Vertically, Both };

/// The way from the box's lower left corner to its pivot, in parts of its size: (0.5, 0.5) for the centre.
Vec2 PartOf(Pivot inPivot);

/// A box on the screen that may show something; this base shows nothing and holds others together.
///
/// Units: the screen is 1280 of them high, see `UiScreen`. Disabled it is not drawn. Within its panel it is drawn by
/// depth, then in the order of the tree.
class Widget : public Component
{
public:
	Color			pColor() const									{ return _Color; }
	void			pColor(Color inColor)							{ _Color = inColor; }
	/// The colour's own alpha. Drawn it is multiplied with that of all widgets and panels above.
	float			pAlpha() const									{ return _Color.a; }
	void			pAlpha(float inAlpha)							{ _Color.a = inAlpha; }
	float			pDrawnAlpha() const;

	int				pWidth() const;
	void			pWidth(int inUnits);
	int				pHeight() const;
	void			pHeight(int inUnits);
	Pivot			pPivot() const									{ return _Pivot; }
	void			pPivot(Pivot inPivot)							{ _Pivot = inPivot; }		// the object stays, the box moves
	int				pDepth() const									{ return _Depth; }
	void			pDepth(int inDepth)								{ _Depth = inDepth; }
	Flip			pFlip() const									{ return _Flip; }
	void			pFlip(Flip inFlip)								{ _Flip = inFlip; }
	Anchors&		pAnchors()										{ return _Anchors; }
	const Anchors&	pAnchors() const								{ return _Anchors; }

	/// Active, enabled, alpha above 0 and at least partly inside its panel's clip region.
	bool			pVisible() const;

	/// The box in UI world units; with the active widgets below if asked.
	Rect			Bounds(bool inWithChildren = false) const;
	Rect			LocalBounds() const;							// around the object's position, before its rotation and scale
	Rect			ScreenBounds() const;							// pixels

	/// Takes the size of its picture, if it has one.
	virtual void	FitPicture()									{ }

	Ref<UiPanel>	pPanel() const;									// the one that it is drawn in, or none

	/// After the frame in which it was first drawn; its listeners are then dropped.
	Event<Widget&>	OnFirstDrawn;

protected:
	void			Enabled() override;
	void			Disabled() override;

	/// Brings width and height up to date, for kinds whose size follows what they show.
	virtual void	UpdateSize() const								{ }

private:
	friend class WidgetList;

	Color _Color;
	mutable int _Width = 100, _Height = 100;
	Pivot _Pivot = Pivot::Centre;
	int _Depth = 0;
	Flip _Flip = Flip::None;
	Anchors _Anchors{*this};

	DESCRIBE(Widget, _Color, _Width, _Height, _Pivot, _Depth, _Flip, _Anchors)
};
