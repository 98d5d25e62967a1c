#include "platform/ui/HitBox.h"

#include "platform/ui/Widget.h"

REGISTER(HitBox)

Vec2 HitBox::pSize() const
{
	const Ref<Widget> widget = _FitsWidget ? Get<Widget>() : nullptr;
	return widget ? Vec2{static_cast<float>(widget->pWidth()), static_cast<float>(widget->pHeight())} : _Size;
}

Vec2 HitBox::pCentre() const
{
	const Ref<Widget> widget = _FitsWidget ? Get<Widget>() : nullptr;
	return widget ? widget->LocalBounds().Centre() : _Centre;
}

bool HitBox::Contains(Vec2 inUnits) const
{
	const auto& m = pTransform().pMatrix().m;
	const float area = m[0][0] * m[1][1] - m[1][0] * m[0][1];
	if (std::abs(area) < 1e-6f)										// shrunk to nothing, or seen from its edge
		return false;
	const Vec2 way = inUnits - Vec2{m[3][0], m[3][1]};
	const Vec2 local{(way.x * m[1][1] - way.y * m[1][0]) / area, (way.y * m[0][0] - way.x * m[0][1]) / area};
	const Vec2 size = pSize(), corner = pCentre() - size * 0.5f;
	return Rect{corner.x, corner.y, size.x, size.y}.Contains(local);
}
