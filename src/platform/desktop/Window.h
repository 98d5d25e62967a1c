#pragma once

#include "platform/core/Maths.h"

#include <memory>
#include <string>
#include <utility>

struct SDL_Window;

/// The game's window. What the player does in it goes to `Input`, its size to `Screen`.
class Window
{
public:
	/// None when there is no display; an error line has said so. One that fits is smaller on a smaller screen.
	static std::unique_ptr<Window> Open(const std::string& inTitle, int inWidth, int inHeight, bool inFits = false);
	~Window();

	void*	pNative() const											{ return mNative; }			// what the renderer draws into
	void	EndWithoutDriver(void (*inTell)()) const;				// tells, and ends the program, once the driver lacks the renderer's OpenGL

	/// Hands over all that has happened since the last call.
	void	Read();
	/// Until something happens. It waits for `Read`.
	static void AwaitEvent();

	/// The player is in another window, or has put this one away. Until a screen tells of that, it is in front.
	bool	pIsBehind() const										{ return mIsBehind; }
	/// Whether a part of the picture was lost since the last call.
	bool	TakeUncovered()											{ return std::exchange(mUncovered, false); }

private:
	Window() = default;
	void	pIsBehind(bool inIs);
	Vec2	InPixels(float inX, float inY) const;					// from the window's points, which count from the top
	void	TellSize() const;

	SDL_Window* mWindow = nullptr;
	void* mNative = nullptr;
	bool mIsBehind = false, mUncovered = false;
};
