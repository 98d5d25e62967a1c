#pragma once

#include "platform/scene/Component.h"
#include "platform/ui/Anchors.h"

#include <memory>

struct WidgetDrawing;

/// Which point of its box a widget has at its object's position.
enum class Pivot { TopLeft, Top, TopRight, Left, Centre, Right, BottomLeft, Bottom, BottomRight };
enum class Flip { None, Horizontally, Vertically, Both };

/// The way from a box's lower left corner to its pivot, in parts of its size: (0.5, 0.5) for the centre.
constexpr Vec2 PartOf(Pivot inPivot)
{
	return {static_cast<float>(static_cast<int>(inPivot) % 3) * 0.5f, 1.0f - static_cast<float>(static_cast<int>(inPivot) / 3) * 0.5f};
}

/// A box on the screen that may show something; this base shows nothing and holds others together.
///
/// Units: the screen is 1280 of them high, see `UiScreen`. Disabled it is not drawn. Within its panel it is drawn by
/// depth, then in the order of the tree.
class Widget : public Component
{
public:
	Widget();
	~Widget() override;

	Color			pColor() const									{ return _Color; }
	void			pColor(Color inColor)							{ _Color = inColor; Changed(); }
	/// The colour's own alpha. Drawn it is multiplied with that of all widgets and panels above.
	float			pAlpha() const									{ return _Color.a; }
	void			pAlpha(float inAlpha)							{ _Color.a = inAlpha; Changed(); }
	float			pDrawnAlpha() const;

	int				pWidth() const									{ UpdateSize(); return _Width; }
	void			pWidth(int inUnits)								{ _Width = std::max(inUnits, 0); Changed(); }
	int				pHeight() const									{ UpdateSize(); return _Height; }
	void			pHeight(int inUnits)							{ _Height = std::max(inUnits, 0); Changed(); }
	Pivot			pPivot() const									{ return _Pivot; }
	void			pPivot(Pivot inPivot)							{ _Pivot = inPivot; Changed(); }		// the object stays, the box moves
	int				pDepth() const									{ return _Depth; }
	void			pDepth(int inDepth)								{ _Depth = inDepth; }
	Flip			pFlip() const									{ return _Flip; }
	void			pFlip(Flip inFlip)								{ _Flip = inFlip; Changed(); }
	Anchors&		pAnchors()										{ return _Anchors; }
	const Anchors&	pAnchors() const								{ return _Anchors; }

	/// Active, enabled, alpha above 0 and at least partly inside its panel's clip region.
	bool			pVisible() const;

	/// The box in UI world units; with the active widgets below if asked.
	Rect			Bounds(bool inWithChildren = false) const;
	Rect			LocalBounds() const;							// as seen from the object
	Rect			ScreenBounds() const;							// pixels

	/// Takes the size of its picture, if it has one.
	virtual void	FitPicture()									{ }

	/// Multiplied with the colours of this widget and all below, for the time being: how buttons show that they are pressed.
	Color			pTint() const									{ return mTint; }
	void			pTint(Color inTint)								{ mTint = inTint; }

	/// After the next frame that shows the widget; its listeners are then dropped.
	Event<Widget&>	OnFirstDrawn;

protected:
	void			Enabled() override;
	void			FieldsWritten() override						{ Changed(); }

	/// What it shows has changed.
	virtual void	Changed()										{ mIsDrawn = false; }
	/// Hands over its picture, in units as seen from the object.
	virtual void	Draw(class Brush& inBrush) const				{ }
	/// Brings width and height up to date, for kinds whose size follows what they show.
	virtual void	UpdateSize() const								{ }

	Color _Color;
	mutable int _Width = 100, _Height = 100;
	Pivot _Pivot = Pivot::Centre;
	int _Depth = 0;
	Flip _Flip = Flip::None;
	Anchors _Anchors{*this};

private:
	friend class UiTree;

	Color mTint;
	bool mIsDrawn = false;											// `mDrawing` shows it as it is, but for its place
	std::unique_ptr<WidgetDrawing> mDrawing;

	DESCRIBE(Widget, _Color, _Width, _Height, _Pivot, _Depth, _Flip, _Anchors)
};
