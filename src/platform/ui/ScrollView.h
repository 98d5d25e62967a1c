#pragma once

#include "platform/scene/Component.h"
#include "platform/ui/Widget.h"

class UiPanel;

/// Moves the content of the clipping panel on its object: the object moves, the clip region stays where it was.
///
/// Drags reach it from objects with `DragToScroll`: the items, and a background beside the panel that doesn't scroll along.
class ScrollView : public Component
{
public:
	enum class Direction { Vertical, Horizontal, Both };

	bool			pDragging() const								{ return mDragging; }
	Vec2			pMomentum() const								{ return mMomentum; }		// units per second
	void			pMomentum(Vec2 inMomentum)						{ mMomentum = inMomentum; }

	/// Puts the content's start, as its pivot says, at the same edge of the region.
	void			ResetPosition();
	virtual void	MoveBy(Vec2 inUnits);
	/// Ends all motion.
	void			Stop();
	float			pWayLeft() const;								// units until it rests by itself
	/// Brings the content back when a gap shows at an edge; tells whether there was one. Content that is smaller than the region
	/// stands at its start.
	bool			KeepWithinBounds(bool inAtOnce);
	/// Glides until the child stands in the middle of the region, as far as the bounds allow.
	void			CentreOn(SceneObject& inChild, Callback<> inDone = {}, float inStrength = 8.0f);

	Pivot			pContentPivot() const							{ return _ContentPivot; }
	void			pContentPivot(Pivot inPivot)					{ _ContentPivot = inPivot; }
	Direction		pDirection() const								{ return _Direction; }
	void			pDirection(Direction inDirection)				{ _Direction = inDirection; }
	Ref<UiPanel>	pPanel() const									{ return Get<UiPanel>(); }
	/// Box around the active widgets inside, in UI world units.
	Rect			ContentBounds() const;

	Event<>			OnDragStarted, OnDragEnded;
	Event<>			OnCoasting;										// let go; goes on by itself
	Event<>			OnStopped;										// at rest again: follows each `OnCoasting`

	// For `DragToScroll`. Disabled, the view takes no drags.
	void			BeginDrag();
	void			DragBy(Vec2 inPixels);
	void			EndDrag();
	void			ScrollBy(float inSteps);						// mouse wheel

protected:
	void			Created() override;
	void			Disabled() override;
	void			AfterFrame() override;							// coasts

private:
	Vec2			Allowed(Vec2 inMove) const;
	Vec2			Gap() const;									// the way back to where no gap shows
	void			Rest();

	Direction _Direction = Direction::Vertical;
	Pivot _ContentPivot = Pivot::TopLeft;
	bool mDragging = false, mIsCoasting = false;
	int mTouch = -1;												// that drags
	Vec2 mMomentum;

	DESCRIBE(ScrollView, _Direction, _ContentPivot, METHOD(ResetPosition))
};

/// On an item of a scrolled list: hands its drags to the view above, and lets a press stop it.
///
/// Who stops a list hasn't chosen what his finger lands on. Items for which that matters ask `pHasStopped`.
class DragToScroll : public Component
{
public:
	Ref<ScrollView>	pScrollView() const;
	void			pScrollView(Ref<ScrollView> inView)				{ _ScrollView = inView; }
	bool			pHasStopped() const;							// the list was moving when the finger that lies here came

protected:
	void			OnPress(bool inDown) override;
	void			OnDragStart() override;
	void			OnDrag(Vec2 inPixels) override;
	void			OnDragEnd() override;
	void			OnScroll(float inSteps) override;

private:
	Ref<ScrollView> _ScrollView;									// none: the next one above
	bool mHasStopped = false;

	DESCRIBE(DragToScroll, _ScrollView)
};
