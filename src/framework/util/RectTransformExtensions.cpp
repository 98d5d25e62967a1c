#include "framework/util/RectTransformExtensions.h"

#include "platform/render/Texture.h"
#include "platform/scene/SceneObject.h"
#include "platform/ui/ScrollView.h"
#include "platform/ui/TextureWidget.h"
#include "platform/ui/UiPanel.h"
#include "platform/ui/UiScreen.h"

namespace
{
	struct Span
	{
		Vec2 mMin, mMax;											// parts of the outer box
	};

	// By the number of the preset.
	constexpr Span cSpans[] = {{{0, 1}, {0, 1}}, {{.5f, 1}, {.5f, 1}}, {{1, 1}, {1, 1}}, {{0, .5f}, {0, .5f}}, {{.5f, .5f}, {.5f, .5f}}, {{1, .5f}, {1, .5f}},
							   {{0, 0}, {0, 0}}, {{.5f, 0}, {.5f, 0}}, {{1, 0}, {1, 0}}, {}, {{0, 0}, {0, 1}}, {{1, 0}, {1, 1}}, {{.5f, 0}, {.5f, 1}},
							   {{0, 1}, {1, 1}}, {{0, .5f}, {1, .5f}}, {{0, 0}, {1, 0}}, {{0, 0}, {1, 1}}};

	Span SpanOf(const Anchors& inAnchors)
	{
		const auto part = [](const std::optional<AnchorSide>& inSide) { return inSide ? inSide->mPart : 0.5f; };
		return {{part(inAnchors.mLeft), part(inAnchors.mBottom)}, {part(inAnchors.mRight), part(inAnchors.mTop)}};
	}
}

void RectTransformExtensions::SetAnchor(Widget& ioBox, AnchorPresets inPreset, float inOffsetX, float inOffsetY)
{
	Anchors& anchors = ioBox.pAnchors();
	const Span span = inPreset == AnchorPresets::BottomStretch ? SpanOf(anchors) : cSpans[static_cast<int>(inPreset)];
	const Vec2 size = inPreset == AnchorPresets::TopCenter ? Vec2{static_cast<float>(UiScreen::pWidth()), 0.0f} : inPreset == AnchorPresets::StretchAll ? Vec2() : GetSize(ioBox);
	const Vec2 low = Vec2{inOffsetX, inOffsetY} - PartOf(ioBox.pPivot()) * size, high = low + size;
	const Ref<SceneObject> parent = ioBox.pObject().pParent();
	const Ref<Widget> outer = parent ? parent->Above<Widget>() : Ref<Widget>();
	anchors.mLeft = AnchorSide{outer, span.mMin.x, low.x};
	anchors.mBottom = AnchorSide{outer, span.mMin.y, low.y};
	anchors.mRight = AnchorSide{outer, span.mMax.x, high.x};
	anchors.mTop = AnchorSide{outer, span.mMax.y, high.y};
	anchors.ResetAndUpdate();
}

Vec3 RectTransformExtensions::GetWorldPosition(const Widget& inBox)
{
	const Vec2 centre = inBox.Bounds().Centre();
	return {centre.x, centre.y, 0.0f};
}

Vec2 RectTransformExtensions::GetSize(const Widget& inBox)
{
	const Anchors& anchors = inBox.pAnchors();
	return {anchors.mLeft && anchors.mRight ? anchors.mRight->mOffset - anchors.mLeft->mOffset : static_cast<float>(inBox.pWidth()),
			anchors.mBottom && anchors.mTop ? anchors.mTop->mOffset - anchors.mBottom->mOffset : static_cast<float>(inBox.pHeight())};
}

void RectTransformExtensions::SnapTo(ScrollView& ioView, const Widget& inTarget)
{
	ioView.Stop();
	if (const auto region = ioView.pPanel()->pClipRegion())
		ioView.MoveBy(region->Centre() - inTarget.Bounds().Centre());
}

Vec2 RectTransformExtensions::SizeToParent(TextureWidget& ioImage, float inPadding)
{
	Vec2 size;
	if (const Texture* picture = ioImage.pTexture().Get())
	{
		Vec2 room = Vec2{static_cast<float>(ioImage.pWidth()), static_cast<float>(ioImage.pHeight())} * (1.0f - inPadding);
		if (static_cast<int>(std::round(ioImage.pTransform().pEuler().z)) % 180 == 90)
			std::swap(room.x, room.y);
		const float shape = picture->pSize().x / picture->pSize().y;
		size = {std::min(room.x, shape * room.y), std::min(room.y, room.x / shape)};
	}
	ioImage.pWidth(static_cast<int>(std::round(size.x)));
	ioImage.pHeight(static_cast<int>(std::round(size.y)));
	return size;
}
