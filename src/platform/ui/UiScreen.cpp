#include "platform/ui/UiScreen.h"

#include "platform/core/Screen.h"

float UiScreen::pPixelsPerUnit()
{
	const Vec2 size = Screen::pSize();
	return std::min(std::max(size.y, 1.0f) / cActiveHeight, std::max(size.x, 1.0f) / cLeastWidth);
}

int UiScreen::pWidth()				{ return static_cast<int>(std::ceil(pBounds().mWidth - 0.001f)); }
int UiScreen::pHeight()				{ return static_cast<int>(std::ceil(pBounds().mHeight - 0.001f)); }

Rect UiScreen::pBounds()
{
	const Vec2 size = Screen::pSize() / pPixelsPerUnit();
	return {size.x * -0.5f, size.y * -0.5f, size.x, size.y};
}
