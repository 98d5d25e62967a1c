#include "platform/ui/ScrollView.h"

#include "platform/core/Time.h"
#include "platform/input/Input.h"
#include "platform/ui/Spring.h"
#include "platform/ui/Touches.h"
#include "platform/ui/Ui.h"
#include "platform/ui/UiPanel.h"
#include "platform/ui/UiScreen.h"

REGISTER(ScrollView)
REGISTER(DragToScroll)

constexpr float cFriction = 4.0f;									// of the coasting, per second
constexpr float cPullBack = 12.0f;									// of what was drawn beyond the edge
constexpr float cSlow = 20.0f;										// units per second: at rest below it
constexpr float cSeen = 20.0f;										// units: with less to go it looks at rest
constexpr float cWheel = 700.0f;									// units per second for a step of the mouse wheel

void ScrollView::Created()
{
	if (const Ref<UiPanel> panel = pPanel())
		panel->mClipHeldAt = pTransform().pLocalPosition();
	else
		Log::Error("The scroll view \"" + pObject().pPath() + "\" has no panel on its object");
}

void ScrollView::Disabled()
{
	if (mDragging)
		EndDrag();
	Stop();
}

Vec2 ScrollView::Allowed(Vec2 inMove) const
{
	return {_Direction == Direction::Vertical ? 0.0f : inMove.x, _Direction == Direction::Horizontal ? 0.0f : inMove.y};
}

Rect ScrollView::ContentBounds() const
{
	std::optional<Rect> all;
	for (const SceneObject* child : pObject().pChildren())
		if (child->pActive())
			for (const Ref<Widget>& widget : child->AllBelow<Widget>())
				if (widget->pEnabled())
				{
					const Rect box = widget->Bounds();
					const Rect old = all.value_or(box);
					const float x = std::min(old.x, box.x), y = std::min(old.y, box.y);
					all = Rect{x, y, std::max(old.Right(), box.Right()) - x, std::max(old.Top(), box.Top()) - y};
				}
	return all.value_or(Rect());
}

Vec2 ScrollView::Gap() const
{
	const std::optional<Rect> region = pPanel() ? pPanel()->pClipRegion() : std::nullopt;
	const Rect content = ContentBounds();
	if (!region || content == Rect())
		return {};
	const Vec2 part = PartOf(_ContentPivot);
	const auto gap = [](float inStart, float inLength, float inRegionStart, float inRegionLength, float inPart) {
		const float room = inRegionLength - inLength;
		if (room >= 0.0f)											// all of it fits: at its own side
			return inRegionStart + room * inPart - inStart;
		return std::clamp(inStart, inRegionStart + room, inRegionStart) - inStart;
	};
	const Vec2 way = Allowed({gap(content.x, content.mWidth, region->x, region->mWidth, part.x), gap(content.y, content.mHeight, region->y, region->mHeight, part.y)});
	return {std::abs(way.x) < 0.5f ? 0.0f : way.x, std::abs(way.y) < 0.5f ? 0.0f : way.y};
}

void ScrollView::ResetPosition()
{
	Stop();
	const std::optional<Rect> region = pPanel() ? pPanel()->pClipRegion() : std::nullopt;
	const Rect content = ContentBounds();
	if (!region || content == Rect())
		return;
	const Vec2 part = PartOf(_ContentPivot);
	MoveBy(Allowed(Vec2{region->x, region->y} + Vec2{region->mWidth, region->mHeight} * part - Vec2{content.x, content.y} - Vec2{content.mWidth, content.mHeight} * part));
}

void ScrollView::MoveBy(Vec2 inUnits)
{
	if (inUnits != Vec2())
		pTransform().pLocalPosition(pTransform().pLocalPosition() + Vec3{inUnits.x, inUnits.y, 0.0f});
}

void ScrollView::Stop()
{
	if (const Ref<Spring> spring = Get<Spring>(); spring && spring->pEnabled())
		spring->Stop();
	Rest();
}

float ScrollView::pWayLeft() const
{
	if (const Ref<Spring> spring = Get<Spring>(); spring && spring->pEnabled())
		return (spring->pTarget() - pTransform().pLocalPosition()).Length();
	return mIsCoasting ? mMomentum.Length() / cFriction : 0.0f;
}

void ScrollView::Rest()
{
	mMomentum = {};
	if (std::exchange(mIsCoasting, false))
		OnStopped();
}

bool ScrollView::KeepWithinBounds(bool inAtOnce)
{
	const Vec2 gap = Gap();
	if (gap == Vec2())
		return false;
	if (inAtOnce)
	{
		Stop();
		MoveBy(gap);
	}
	else
		Spring::Begin(pObject(), pTransform().pLocalPosition() + Vec3{gap.x, gap.y, 0.0f}, cPullBack);
	return true;
}

void ScrollView::CentreOn(SceneObject& inChild, Callback<> inDone, float inStrength)
{
	const std::optional<Rect> region = pPanel() ? pPanel()->pClipRegion() : std::nullopt;
	if (!region)
		return;
	Stop();
	const Ref<Widget> widget = inChild.Get<Widget>();
	const Vec2 way = Allowed(region->Centre() - (widget ? widget->Bounds().Centre() : inChild.pTransform().pPosition().XY()));
	const Vec3 start = pTransform().pLocalPosition();
	MoveBy(way);
	MoveBy(Gap());
	const Vec3 end = pTransform().pLocalPosition();
	pTransform().pLocalPosition(start);
	Spring::Begin(pObject(), end, inStrength, std::move(inDone));
}

// Drags -------------------------------------------------------------------------------------------------------------------

void ScrollView::BeginDrag()
{
	if (!pEnabled() || mDragging)
		return;
	Stop();
	mDragging = true;
	mTouch = Ui::pTouchId();
	OnDragStarted();
}

void ScrollView::DragBy(Vec2 inPixels)
{
	if (!mDragging || !pEnabled())
		return;
	const Vec2 move = Allowed(inPixels / UiScreen::pPixelsPerUnit());
	const Vec2 gap = Gap();
	const auto resisted = [](float inMove, float inGap) { return inMove * inGap < 0.0f ? inMove * 0.4f : inMove; };	// beyond the edge it goes with half a heart
	MoveBy({resisted(move.x, gap.x), resisted(move.y, gap.y)});
	mMomentum = Blend(mMomentum, move / std::max(Time::pRealStep(), 0.001f), 0.5f);
}

void ScrollView::EndDrag()
{
	if (!std::exchange(mDragging, false))
		return;
	OnDragEnded();
	mIsCoasting = true;
	OnCoasting();
}

void ScrollView::ScrollBy(float inSteps)
{
	if (!pEnabled() || mDragging)
		return;
	mMomentum += _Direction == Direction::Horizontal ? Vec2{inSteps * cWheel, 0.0f} : Vec2{0.0f, -inSteps * cWheel};
	if (!std::exchange(mIsCoasting, true))
		OnCoasting();
}

void ScrollView::AfterFrame()
{
	const auto& touches = Input::pTouches();
	if (mDragging)
	{
		// The dragged item may have gone, and nobody says that the drag has ended.
		if (std::none_of(touches.begin(), touches.end(), [&](const Touch& t) { return t.mId == mTouch && t.mPhase != TouchPhase::Ended; }))
			EndDrag();
		else if (std::any_of(touches.begin(), touches.end(), [&](const Touch& t) { return t.mId == mTouch && t.mPhase == TouchPhase::Held; }))
			mMomentum = Blend(mMomentum, {}, 0.3f);					// a finger that rests takes the swing out
		return;
	}
	if (!mIsCoasting)
		return;
	if (const Ref<Spring> spring = Get<Spring>(); spring && spring->pEnabled())		// somebody else moves it now
		return Rest();

	const float step = Time::pRealStep();
	MoveBy(Allowed(mMomentum * step));
	const Vec2 gap = Gap();
	mMomentum *= std::exp(-(gap == Vec2() ? cFriction : cFriction * 5.0f) * step);
	if (gap != Vec2())
		MoveBy(gap * (1.0f - std::exp(-cPullBack * step)));
	else if (mMomentum.Length() < cSlow)
		Rest();
}

// Items -------------------------------------------------------------------------------------------------------------------

Ref<ScrollView> DragToScroll::pScrollView() const	{ return _ScrollView ? _ScrollView : Above<ScrollView>(); }

void DragToScroll::OnPress(bool inDown)
{
	const Ref<ScrollView> view = pScrollView();
	mHasStopped = inDown && view && view->pWayLeft() > cSeen;
	if (view && inDown)
		view->Stop();
}

bool DragToScroll::pHasStopped() const			{ return mHasStopped && Touches::Get().mCurrent.mPhase != TouchPhase::Began; }

void DragToScroll::OnDragStart()				{ if (const auto view = pScrollView()) view->BeginDrag(); }
void DragToScroll::OnDrag(Vec2 inPixels)		{ if (const auto view = pScrollView()) view->DragBy(inPixels); }
void DragToScroll::OnDragEnd()					{ if (const auto view = pScrollView()) view->EndDrag(); }
void DragToScroll::OnScroll(float inSteps)		{ if (const auto view = pScrollView()) view->ScrollBy(inSteps); }
