// The headers of window systems define common words as macros: none of ours may be included here.
#include <SDL.h>
#include <SDL_syswm.h>

#include <cstdio>
#include <cstdlib>

void* FindNativeWindow(SDL_Window* inWindow)
{
	SDL_SysWMinfo info;
	SDL_VERSION(&info.version);
	if (!SDL_GetWindowWMInfo(inWindow, &info) || info.subsystem != SDL_SYSWM_X11)
		return nullptr;
	return reinterpret_cast<void*>(info.info.x11.window);
}

namespace
{
	constexpr int cNoSuchOpenGL = 9;								// among the errors of GLX

	struct Driver
	{
		int mError = 0;
		void (*mTell)() = nullptr;
		XErrorHandler mOthers = nullptr;
	};
	Driver sDriver;
}

/// The renderer doesn't look whether the driver refuses: it would crash.
void EndWithoutDriver(SDL_Window* inWindow, void (*inTell)())
{
	SDL_SysWMinfo info;
	SDL_VERSION(&info.version);
	int code = 0, event = 0, error = 0;
	if (!SDL_GetWindowWMInfo(inWindow, &info) || !XQueryExtension(info.info.x11.display, "GLX", &code, &event, &error))
		return;
	sDriver = {error + cNoSuchOpenGL, inTell, XSetErrorHandler([](Display* inDisplay, XErrorEvent* inError) -> int {
		if (inError->error_code != sDriver.mError)
			return sDriver.mOthers(inDisplay, inError);
		sDriver.mTell();
		std::_Exit(EXIT_FAILURE);
	})};
}

void EndWithScreen()
{
	XSetIOErrorHandler([](Display*) -> int {
		std::fputs("The screen has gone.\n", stderr);
		std::_Exit(EXIT_FAILURE);
	});
}
