#include "platform/ui/UiPanel.h"

#include "platform/ui/UiScreen.h"
#include "platform/ui/UiTree.h"

REGISTER(UiPanel)

void UiPanel::Enabled()
{
	mActivation = ++UiTree::Get().mActivations;
}

Vec3 UiPanel::pClipPlace() const									{ return mClipHeldAt.value_or(pTransform().pLocalPosition()); }

void UiPanel::pClipPlace(Vec3 inPlace)
{
	pTransform().pLocalPosition(pTransform().pLocalPosition() + inPlace - pClipPlace());
	if (mClipHeldAt)
		mClipHeldAt = inPlace;
}

std::optional<Rect> UiPanel::pClipRegion() const
{
	if (!_Clips)
		return {};
	const Transform& place = pTransform();
	Vec3 back;														// to where the region is held
	if (mClipHeldAt)
	{
		const Ref<SceneObject> parent = pObject().pParent();
		back = *mClipHeldAt - place.pLocalPosition();
		back = parent ? parent->pTransform().pMatrix().Direction(back) : back;
	}
	Bounds bounds;
	for (const Vec2 part : {Vec2{-0.5f, -0.5f}, {0.5f, -0.5f}, {-0.5f, 0.5f}, {0.5f, 0.5f}})
	{
		const Vec2 corner = _ClipCentre + _ClipSize * part;
		bounds.Add(place.ToWorld({corner.x, corner.y, 0.0f}) + back);
	}
	const float higher = UiScreen::pBounds().Top() - 0.5f * UiScreen::cActiveHeight;
	bounds.mMin.y -= _HoldsBottom ? higher : 0.0f;
	bounds.mMax.y += _HoldsTop ? higher : 0.0f;
	return Rect{bounds.mMin.x, bounds.mMin.y, bounds.mMax.x - bounds.mMin.x, bounds.mMax.y - bounds.mMin.y};
}
