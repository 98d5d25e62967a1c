#pragma once

#include "platform/core/Describe.h"

class Widget;

/// Where one side of an anchored widget is held: a part of the way across its target, and units from there on.
struct AnchorSide
{
	Ref<Widget> mTarget;											// none: the whole screen
	float mPart = 0.0f;												// 0 is the target's left or bottom side, 1 its right or top one
	float mOffset = 0.0f;											// units, to the right or up

	bool operator==(const AnchorSide&) const = default;
	DESCRIBE(AnchorSide, NAMED(mTarget, "target"), NAMED(mPart, "part"), NAMED(mOffset, "offset"))
};

/// Sides of a widget that hold on to the screen or to another widget. With both sides of a direction held, its size
/// follows; with one it moves. Worked out in each frame's layout, and when the widget is enabled.
///
/// "The screen" is meant as the widget's panel stands at rest, in the middle: when the panel slides or grows, all slide along.
class Anchors
{
public:
	std::optional<AnchorSide> mLeft, mRight, mBottom, mTop;

	/// At once, on inactive widgets too.
	void ResetAndUpdate();
	bool pAny() const												{ return mLeft || mRight || mBottom || mTop; }

	explicit Anchors(Widget& inWidget) : mWidget(inWidget)			{ }
	Anchors& operator=(const Anchors& inOther)						// takes the sides over, the widget stays
	{
		mLeft = inOther.mLeft; mRight = inOther.mRight; mBottom = inOther.mBottom; mTop = inOther.mTop;
		return *this;
	}

private:
	Widget& mWidget;

	DESCRIBE(Anchors, NAMED(mLeft, "left"), NAMED(mRight, "right"), NAMED(mBottom, "bottom"), NAMED(mTop, "top"))
};
