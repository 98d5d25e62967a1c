#include "platform/ui/WidgetTweens.h"

REGISTER(TweenAlpha)
REGISTER(TweenColor)
REGISTER(TweenSize)
REGISTER(TweenFill)
REGISTER(TweenProgress)

float TweenAlpha::pValue() const
{
	const Ref<UiPanel> panel = Get<UiPanel>();
	return panel ? panel->pAlpha() : Get<Widget>()->pAlpha();
}

void TweenAlpha::pValue(const float& inAlpha)
{
	if (const Ref<UiPanel> panel = Get<UiPanel>())
		panel->pAlpha(inAlpha);
	else
		Get<Widget>()->pAlpha(inAlpha);
}

Vec2 TweenSize::pValue() const
{
	const Ref<Widget> widget = Get<Widget>();
	return {static_cast<float>(widget->pWidth()), static_cast<float>(widget->pHeight())};
}

void TweenSize::pValue(const Vec2& inUnits)
{
	const Ref<Widget> widget = Get<Widget>();
	widget->pWidth(static_cast<int>(std::lround(inUnits.x)));
	widget->pHeight(static_cast<int>(std::lround(inUnits.y)));
}
