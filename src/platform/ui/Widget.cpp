#include "platform/ui/Widget.h"

#include "platform/ui/Brush.h"
#include "platform/ui/UiPanel.h"
#include "platform/ui/UiScreen.h"

REGISTER(Widget)

Widget::Widget() = default;
Widget::~Widget() = default;

void Widget::Enabled()
{
	Changed();
	if (_Anchors.pAny())
		_Anchors.ResetAndUpdate();
}

float Widget::pDrawnAlpha() const
{
	float alpha = 1.0f;
	for (const SceneObject* object = &pObject(); object; object = object->pParent().Get())
		for (const Component* component : object->pComponents())
		{
			if (component->GetClass().Is(Widget::StaticClass()))
				alpha *= static_cast<const Widget*>(component)->_Color.a;
			else if (component->GetClass().Is(UiPanel::StaticClass()) && component->pEnabled())
				alpha *= static_cast<const UiPanel*>(component)->pAlpha();
		}
	return alpha;
}

bool Widget::pVisible() const
{
	if (!pRuns() || pDrawnAlpha() <= 0.0f)
		return false;
	const Rect bounds = Bounds();
	for (const SceneObject* object = &pObject(); object; object = object->pParent().Get())
		if (const Ref<UiPanel> panel = object->Get<UiPanel>(); panel && panel->pEnabled())
			if (const auto region = panel->pClipRegion(); region && !region->Overlaps(bounds))
				return false;
	return true;
}

Rect Widget::LocalBounds() const
{
	const Vec2 size{static_cast<float>(pWidth()), static_cast<float>(pHeight())};
	const Vec2 corner = -(PartOf(_Pivot) * size);
	return {corner.x, corner.y, size.x, size.y};
}

static void AddCorners(const Widget& inWidget, const Matrix& inFrame, Bounds& outBounds)
{
	const Rect local = inWidget.LocalBounds();
	const Matrix matrix = inFrame * inWidget.pTransform().pMatrix();
	for (const Vec2 corner : {Vec2{local.x, local.y}, {local.Right(), local.y}, {local.x, local.Top()}, {local.Right(), local.Top()}})
		outBounds.Add(matrix.Point({corner.x, corner.y, 0.0f}));
}

static Rect Flat(const Bounds& inBounds)
{
	return {inBounds.mMin.x, inBounds.mMin.y, inBounds.mMax.x - inBounds.mMin.x, inBounds.mMax.y - inBounds.mMin.y};
}

Rect Widget::Bounds(bool inWithChildren) const
{
	::Bounds bounds;
	AddCorners(*this, {}, bounds);
	if (inWithChildren)
		for (const Ref<Widget>& widget : AllBelow<Widget>())
			if (widget->pEnabled())
				AddCorners(*widget, {}, bounds);
	return Flat(bounds);
}

Rect Widget::ScreenBounds() const
{
	const Rect bounds = Bounds();
	const Vec2 corner = UiScreen::ToPixels({bounds.x, bounds.y});
	const float scale = UiScreen::pPixelsPerUnit();
	return {corner.x, corner.y, bounds.mWidth * scale, bounds.mHeight * scale};
}

// Anchors -----------------------------------------------------------------------------------------------------------------

/// The panel that the widget lies in; those that clip are lists within it.
static const Transform* ScreenOf(const Widget& inWidget)
{
	for (const SceneObject* object = inWidget.pObject().pParent().Get(); object; object = object->pParent().Get())
		if (const Ref<UiPanel> panel = object->Get<UiPanel>(); panel && !panel->pClips())
			return &panel->pTransform();
	return nullptr;
}

void Anchors::ResetAndUpdate()
{
	Transform& place = mWidget.pTransform();
	const Transform* screen = ScreenOf(mWidget);
	const Vec3 screenScale = screen ? screen->pScale() : Vec3::One();
	const Vec3 shown{place.pScale().x / screenScale.x, place.pScale().y / screenScale.y, 1.0f};
	if (!(std::min({screenScale.x, screenScale.y, shown.x, shown.y}) > 0.001f))	// shrunk to nothing by an animation
		return;
	const Vec3 grown = place.pLocalScale(), scale{shown.x / grown.x, shown.y / grown.y, 1.0f};
	const Matrix toScreen = screen ? screen->pMatrix().Inverse() : Matrix();

	const auto bounds = [&](const Widget& inWidget) {
		Bounds box;
		AddCorners(inWidget, toScreen, box);
		return Flat(box);
	};
	const auto find = [&](const std::optional<AnchorSide>& inSide, float Rect::*inStart, float Rect::*inLength) -> std::optional<float> {
		if (!inSide)
			return {};
		const Rect target = inSide->mTarget ? bounds(*inSide->mTarget) : UiScreen::pBounds();
		return target.*inStart + target.*inLength * inSide->mPart + inSide->mOffset;
	};
	const auto left = find(mLeft, &Rect::x, &Rect::mWidth), right = find(mRight, &Rect::x, &Rect::mWidth);
	const auto bottom = find(mBottom, &Rect::y, &Rect::mHeight), top = find(mTop, &Rect::y, &Rect::mHeight);

	const auto units = [](float inLength, float inScale) { return static_cast<int>(std::lround(std::max(inLength, 0.0f) / inScale)); };
	if (left && right && units(*right - *left, scale.x) != mWidget.pWidth())
		mWidget.pWidth(units(*right - *left, scale.x));
	if (bottom && top && units(*top - *bottom, scale.y) != mWidget.pHeight())
		mWidget.pHeight(units(*top - *bottom, scale.y));

	// What is held is the widget as it stands at rest: while an animation scales it, it grows around its own place.
	const Rect own = bounds(mWidget);
	const Vec3 middle = toScreen.Point(place.pPosition());
	const auto away = [](const std::optional<float>& inStart, const std::optional<float>& inEnd, float inOwnStart, float inOwnEnd, float inMiddle, float inGrown) {
		const auto atRest = [&](float inSide) { return inMiddle + (inSide - inMiddle) / inGrown; };
		return inStart ? *inStart - atRest(inOwnStart) : inEnd ? *inEnd - atRest(inOwnEnd) : 0.0f;
	};
	const Vec3 move{away(left, right, own.x, own.Right(), middle.x, grown.x), away(bottom, top, own.y, own.Top(), middle.y, grown.y), 0.0f};
	if (std::abs(move.x) > 0.01f || std::abs(move.y) > 0.01f)
		place.pPosition(place.pPosition() + (screen ? screen->pMatrix().Direction(move) : move));
}
