#include "platform/desktop/Headless.h"

#include "platform/core/Engine.h"
#include "platform/core/Screen.h"
#include "platform/core/Time.h"
#include "platform/desktop/Folders.h"
#include "platform/device/OutsideServices.h"
#include "platform/device/RemoteSettings.h"
#include "platform/render/Graphics.h"

Headless::Headless() : Headless(Options())
{
}

Date Headless::Beginning()
{
	const char* now = std::getenv("GAME_NOW");
	return Date::FromUnixSeconds(now ? std::atoll(now) : 1590000000);
}

Headless::Headless(const Options& inOptions)
{
	Clock::UseVirtual(inOptions.mNow);
	Screen::pSize(inOptions.mScreen);
	InstallFolders();
	InstallOutsideServices();
	RemoteSettings::UseLocal({});									// all defaults, at once
	if (inOptions.mDraw)
		Graphics::StartWithoutScreen();
}

Headless::~Headless()
{
	Engine::Reset();
}

void Headless::Frames(int inCount)
{
	Engine::Advance(inCount);
}

void Headless::Advance(float inSeconds)
{
	Frames(static_cast<int>(std::lround(inSeconds * 60.0f)));
}
