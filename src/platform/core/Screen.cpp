#include "platform/core/Screen.h"

#include "platform/core/Service.h"

namespace
{
	struct ScreenState
	{
		Vec2 mSize{720.0f, 1280.0f};
	};
}

Vec2 Screen::pSize()					{ return State<ScreenState>().mSize; }
void Screen::pSize(Vec2 inPixels)		{ State<ScreenState>().mSize = inPixels; }
