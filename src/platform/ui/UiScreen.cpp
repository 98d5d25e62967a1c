#include "platform/ui/UiScreen.h"

#include "platform/core/Screen.h"

float UiScreen::pPixelsPerUnit()	{ return std::max(Screen::pSize().y, 1.0f) / cActiveHeight; }
int UiScreen::pWidth()				{ return static_cast<int>(std::ceil(pBounds().mWidth - 0.001f)); }
int UiScreen::pHeight()				{ return cActiveHeight; }

Rect UiScreen::pBounds()
{
	const float width = Screen::pSize().x / pPixelsPerUnit();
	return {width * -0.5f, cActiveHeight * -0.5f, width, cActiveHeight};
}
