#include "framework/util/LayoutBox.h"

#include "framework/log/KDebug.h"
#include "platform/core/Screen.h"
#include "platform/render/Texture.h"

REGISTER(LayoutBox)

Ref<LayoutBox> LayoutBox::Outer() const
{
	const auto parent = pObject().pParent();
	return parent ? parent->Above<LayoutBox>() : Ref<LayoutBox>();
}

Vec2 LayoutBox::pSize() const
{
	const auto outer = Outer();
	return (mAnchorMax - mAnchorMin) * (outer ? outer->pSize() : Screen::pSize()) + mSizeOffset;
}

void LayoutBox::Place()
{
	const auto outer = Outer();
	const Vec2 outerSize = outer ? outer->pSize() : Screen::pSize(), outerPivot = outer ? outer->mPivot : Vec2{0.5f, 0.5f};
	const Vec2 anchor = mAnchorMin + (mAnchorMax - mAnchorMin) * mPivot;
	const Vec2 place = (anchor - outerPivot) * outerSize + mAnchoredPosition;
	pTransform().pLocalPosition({place.x, place.y, pTransform().pLocalPosition().z});
}

namespace
{
	struct Anchor
	{
		Vec2 mMin, mMax;
	};

	// By the number of the preset.
	constexpr Anchor cAnchors[] = {{{0, 1}, {0, 1}}, {{.5f, 1}, {.5f, 1}}, {{1, 1}, {1, 1}}, {{0, .5f}, {0, .5f}}, {{.5f, .5f}, {.5f, .5f}}, {{1, .5f}, {1, .5f}},
								   {{0, 0}, {0, 0}}, {{.5f, 0}, {.5f, 0}}, {{1, 0}, {1, 0}}, {}, {{0, 0}, {0, 1}}, {{1, 0}, {1, 1}}, {{.5f, 0}, {.5f, 1}},
								   {{0, 1}, {1, 1}}, {{0, .5f}, {1, .5f}}, {{0, 0}, {1, 0}}, {{0, 0}, {1, 1}}};
	constexpr int cPivots = 9;										// the first anchors are the pivots too
}

void RectTransformExtensions::SetAnchor(LayoutBox& inBox, AnchorPresets inPreset, float inOffsetX, float inOffsetY)
{
	inBox.mAnchoredPosition = {inOffsetX, inOffsetY};
	if (inPreset != AnchorPresets::BottomStretch)
	{
		inBox.mAnchorMin = cAnchors[static_cast<int>(inPreset)].mMin;
		inBox.mAnchorMax = cAnchors[static_cast<int>(inPreset)].mMax;
	}
	if (inPreset == AnchorPresets::TopCenter)
		inBox.mSizeOffset = {Screen::pSize().x, 0.0f};
	if (inPreset == AnchorPresets::StretchAll)
		inBox.mSizeOffset = {};
	inBox.Place();
}

void RectTransformExtensions::SetPivot(LayoutBox& inBox, PivotPresets inPreset)
{
	inBox.mPivot = cAnchors[static_cast<int>(inPreset)].mMin;
	inBox.Place();
}

PivotPresets RectTransformExtensions::GetPivot(const LayoutBox& inBox)
{
	for (int i = 0; i < cPivots; ++i)
		if (cAnchors[i].mMin == inBox.mPivot)
			return static_cast<PivotPresets>(i);
	KDebug::LogException("Could not find Pivot");
	return PivotPresets::MiddleCenter;
}

Vec3 RectTransformExtensions::GetWorldPosition(const LayoutBox& inBox)
{
	const Vec2 centre = (Vec2{0.5f, 0.5f} - inBox.mPivot) * inBox.pSize();
	const Vec3 world = inBox.pTransform().ToWorld({centre.x, centre.y, 0.0f});
	return {world.x, world.y, 0.0f};
}

void RectTransformExtensions::SnapTo(const LayoutBox& inView, LayoutBox& inContent, const LayoutBox& inTarget)
{
	const Transform& view = inView.pTransform();
	inContent.mAnchoredPosition = (view.ToLocal(inContent.pTransform().pPosition()) - view.ToLocal(inTarget.pTransform().pPosition())).XY();
	inContent.Place();
}

Vec2 RectTransformExtensions::SizeToParent(LayoutBox& inImage, const Texture* inTexture, float inPadding)
{
	Vec2 size;
	if (inTexture)
	{
		Vec2 room = inImage.pSize() * (1.0f - inPadding);
		if (static_cast<int>(std::round(inImage.pTransform().pEuler().z)) % 180 == 90)
			std::swap(room.x, room.y);
		const float shape = inTexture->pSize().x / inTexture->pSize().y;
		size = {std::min(room.x, shape * room.y), std::min(room.y, room.x / shape)};
	}
	inImage.mSizeOffset += size - inImage.pSize();
	return inImage.mSizeOffset;
}
