#pragma once

#include "platform/core/Maths.h"

#include <memory>
#include <string>

struct SDL_Window;

/// The game's window. What the player does in it goes to `Input`, its size to `Screen`.
class Window
{
public:
	/// None when there is no display; an error line has said so.
	static std::unique_ptr<Window> Open(const std::string& inTitle, int inWidth, int inHeight);
	~Window();

	void*	pNative() const											{ return mNative; }			// what the renderer draws into

	/// Hands over all that has happened since the last call.
	void	Read();

private:
	Window() = default;
	Vec2	InPixels(float inX, float inY) const;					// from the window's points, which count from the top
	void	TellSize() const;

	SDL_Window* mWindow = nullptr;
	void* mNative = nullptr;
};
