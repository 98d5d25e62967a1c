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

void EndWithScreen()
{
	XSetIOErrorHandler([](Display*) -> int {
		std::fputs("The screen has gone.\n", stderr);
		std::_Exit(EXIT_FAILURE);
	});
}
