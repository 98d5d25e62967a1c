#include "platform/desktop/Window.h"

#include "platform/core/Engine.h"
#include "platform/core/Log.h"
#include "platform/core/Screen.h"
#include "platform/input/Input.h"
#include "platform/device/Device.h"
#include "platform/scene/Scenes.h"
#include "platform/ui/TextInput.h"

#include <SDL.h>

#include <cstdlib>
#include <optional>

void* FindNativeWindow(SDL_Window* inWindow);						// none when it is of a kind that the renderer can't draw into
void EndWithoutDriver(SDL_Window* inWindow, void (*inTell)());
void EndWithScreen();												// at once, also in the middle of a frame: the rest would crash without it

/// So that all of the window is seen, and its frame.
static float PartThatFits(int inWidth, int inHeight)
{
	constexpr int cFrame = 40;
	SDL_Rect room;
	if (SDL_GetDisplayUsableBounds(0, &room) != 0)
		return 1.0f;
	return std::min({1.0f, static_cast<float>(room.w) / static_cast<float>(inWidth), static_cast<float>(room.h - cFrame) / static_cast<float>(inHeight)});
}

std::unique_ptr<Window> Window::Open(const std::string& inTitle, int inWidth, int inHeight, bool inFits)
{
	setenv("SDL_VIDEODRIVER", "x11", 0);							// the renderer knows no other
	SDL_SetHint(SDL_HINT_MOUSE_TOUCH_EVENTS, "0");
	SDL_SetHint(SDL_HINT_TOUCH_MOUSE_EVENTS, "0");					// a finger is no second mouse
	SDL_SetHint(SDL_HINT_VIDEO_X11_NET_WM_BYPASS_COMPOSITOR, "0");
	if (SDL_InitSubSystem(SDL_INIT_VIDEO) != 0)
	{
		Log::Error(std::string("The game needs a screen to show itself on, and found none (") + SDL_GetError() + ")");
		return nullptr;
	}
	EndWithScreen();
	std::unique_ptr<Window> window(new Window);
	const float part = inFits ? PartThatFits(inWidth, inHeight) : 1.0f;
	window->mWindow = SDL_CreateWindow(inTitle.c_str(), SDL_WINDOWPOS_CENTERED, SDL_WINDOWPOS_CENTERED,
									   static_cast<int>(static_cast<float>(inWidth) * part), static_cast<int>(static_cast<float>(inHeight) * part),
									   SDL_WINDOW_RESIZABLE | SDL_WINDOW_ALLOW_HIGHDPI);
	window->mNative = window->mWindow ? FindNativeWindow(window->mWindow) : nullptr;
	if (!window->mNative)
	{
		Log::Error(std::string("The game can't open its window (") + SDL_GetError() + ")");
		return nullptr;
	}
	SDL_SetWindowMinimumSize(window->mWindow, 180, 240);
	SDL_StartTextInput();
	float dots = 0.0f;
	SDL_GetDisplayDPI(SDL_GetWindowDisplayIndex(window->mWindow), nullptr, &dots, nullptr);
	Input::FeedDotsPerInch(dots);
	window->TellSize();
	return window;
}

void Window::EndWithoutDriver(void (*inTell)()) const				{ ::EndWithoutDriver(mWindow, inTell); }

Window::~Window()
{
	if (mWindow)
		SDL_DestroyWindow(mWindow);
	SDL_QuitSubSystem(SDL_INIT_VIDEO);
}

void Window::TellSize() const
{
	int width = 0, height = 0;
	SDL_GetWindowSizeInPixels(mWindow, &width, &height);
	Screen::pSize({static_cast<float>(std::max(width, 1)), static_cast<float>(std::max(height, 1))});
}

Vec2 Window::InPixels(float inX, float inY) const
{
	int width = 1, height = 1;
	SDL_GetWindowSize(mWindow, &width, &height);
	const Vec2 size = Screen::pSize();
	return {inX / static_cast<float>(std::max(width, 1)) * size.x, size.y - inY / static_cast<float>(std::max(height, 1)) * size.y};
}

static std::optional<Key> KeyOf(SDL_Keycode inKey)
{
	const auto from = [&](Key inFirst, SDL_Keycode inFirstCode) { return static_cast<Key>(static_cast<int>(inFirst) + (inKey - inFirstCode)); };
	if (inKey >= SDLK_a && inKey <= SDLK_z)
		return from(Key::A, SDLK_a);
	if (inKey >= SDLK_0 && inKey <= SDLK_9)
		return from(Key::Digit0, SDLK_0);
	if (inKey >= SDLK_F1 && inKey <= SDLK_F12)
		return from(Key::F1, SDLK_F1);
	switch (inKey)
	{
	case SDLK_ESCAPE: case SDLK_AC_BACK:	return Key::Escape;
	case SDLK_RETURN: case SDLK_KP_ENTER:	return Key::Enter;
	case SDLK_SPACE:						return Key::Space;
	case SDLK_TAB:							return Key::Tab;
	case SDLK_BACKSPACE:					return Key::Backspace;
	case SDLK_DELETE:						return Key::Delete;
	case SDLK_LEFT:							return Key::Left;
	case SDLK_RIGHT:						return Key::Right;
	case SDLK_UP:							return Key::Up;
	case SDLK_DOWN:							return Key::Down;
	case SDLK_HOME:							return Key::Home;
	case SDLK_END:							return Key::End;
	case SDLK_PAGEUP:						return Key::PageUp;
	case SDLK_PAGEDOWN:						return Key::PageDown;
	case SDLK_LSHIFT: case SDLK_RSHIFT:		return Key::Shift;
	case SDLK_LCTRL: case SDLK_RCTRL:		return Key::Control;
	case SDLK_LALT: case SDLK_RALT:			return Key::Alt;
	default:								return std::nullopt;
	}
}

/// For the developers' console, which opens by a pattern of fingers: a held number key lays so many into the corner.
static void HoldFingers(const SDL_KeyboardEvent& inKey)
{
	const int fingers = inKey.keysym.sym - SDLK_0;
	if (fingers < 1 || fingers > 9 || inKey.repeat || (inKey.type == SDL_KEYDOWN && TextInput::pFocused()))
		return;
	for (int i = 1; i <= fingers; ++i)
		inKey.type == SDL_KEYDOWN ? Input::FeedPress(Input::cMouse - i, {}) : Input::FeedRelease(Input::cMouse - i, {});
}

void Window::AwaitEvent()
{
	SDL_WaitEvent(nullptr);
}

void Window::pIsBehind(bool inIs)
{
	if (std::exchange(mIsBehind, inIs) == inIs)
		return;
	if (inIs)
		Input::ReleaseAll();
	Scenes::TellFocused(!inIs);
}

void Window::Read()
{
	SDL_Event event;
	while (SDL_PollEvent(&event))
		switch (event.type)
		{
		case SDL_QUIT:
			Engine::Quit();
			break;
		case SDL_APP_LOWMEMORY:
			Device::Get().OnLowMemory("");
			break;
		case SDL_WINDOWEVENT:
			if (event.window.event == SDL_WINDOWEVENT_SIZE_CHANGED)
				TellSize();
			else if (event.window.event == SDL_WINDOWEVENT_FOCUS_GAINED)
				pIsBehind(false);
			else if (event.window.event == SDL_WINDOWEVENT_FOCUS_LOST || event.window.event == SDL_WINDOWEVENT_HIDDEN)
				pIsBehind(true);
			else if (event.window.event == SDL_WINDOWEVENT_EXPOSED)
				mUncovered = true;
			break;
		case SDL_MOUSEBUTTONDOWN:
			pIsBehind(false);										// not every screen gives the focus back
			[[fallthrough]];
		case SDL_MOUSEBUTTONUP:
			if (event.button.button == SDL_BUTTON_LEFT)
			{
				const Vec2 place = InPixels(static_cast<float>(event.button.x), static_cast<float>(event.button.y));
				event.type == SDL_MOUSEBUTTONDOWN ? Input::FeedPress(Input::cMouse, place) : Input::FeedRelease(Input::cMouse, place);
				SDL_CaptureMouse(event.type == SDL_MOUSEBUTTONDOWN ? SDL_TRUE : SDL_FALSE);		// a swipe may end outside
			}
			break;
		case SDL_MOUSEMOTION:
			Input::FeedMove(Input::cMouse, InPixels(static_cast<float>(event.motion.x), static_cast<float>(event.motion.y)));
			break;
		case SDL_MOUSEWHEEL:
			Input::FeedScroll(event.wheel.preciseY);
			break;
		case SDL_FINGERDOWN:
			pIsBehind(false);
			Input::FeedPress(event.tfinger.fingerId, Screen::At({event.tfinger.x, 1.0f - event.tfinger.y}));
			break;
		case SDL_FINGERMOTION:
			Input::FeedMove(event.tfinger.fingerId, Screen::At({event.tfinger.x, 1.0f - event.tfinger.y}));
			break;
		case SDL_FINGERUP:
			Input::FeedRelease(event.tfinger.fingerId, Screen::At({event.tfinger.x, 1.0f - event.tfinger.y}));
			break;
		case SDL_KEYDOWN:
		case SDL_KEYUP:
			HoldFingers(event.key);
			if (const auto key = KeyOf(event.key.keysym.sym))
				Input::FeedKey(*key, event.type == SDL_KEYDOWN);
			break;
		case SDL_TEXTINPUT:
			Input::FeedText(event.text.text);
			break;
		default:
			break;
		}
}
