#pragma once

#include "platform/core/Maths.h"
#include "platform/core/Ref.h"

#include <functional>
#include <string>
#include <vector>

class SceneObject;

enum class TouchPhase { Began, Moved, Held, Ended };

/// A finger on the screen, or the mouse with its button down. Device pixels from the bottom left.
struct Touch
{
	int mId = 0;													// 0 to 5, free again after the touch
	Vec2 mStart;													// where it went down
	Vec2 mPosition;
	Vec2 mDelta;													// since the last frame
	TouchPhase mPhase = TouchPhase::Began;
	bool mOnWidget = false;											// it went down on one; stays, also when the widget closes
	bool mIsLost = false;											// another window took the screen: nobody has lifted the finger

	Ref<SceneObject> mOwner;										// see `pOwner`

	/// The object that hears of this touch from press to end. May be none, or gone.
	Ref<SceneObject> pOwner() const									{ return mOwner; }
};

enum class Key
{
	Escape,															// the back key
	Enter, Space, Tab, Backspace, Delete, Left, Right, Up, Down, Home, End, PageUp, PageDown, Shift, Control, Alt,
	A, B, C, D, E, F, G, H, I, J, K, L, M, N, O, P, Q, R, S, T, U, V, W, X, Y, Z,
	Digit0, Digit1, Digit2, Digit3, Digit4, Digit5, Digit6, Digit7, Digit8, Digit9,
	F1, F2, F3, F4, F5, F6, F7, F8, F9, F10, F11, F12,
	Count
};

/// A touch that no finger makes. It goes down at the first point, moves evenly from one to the next and is lifted in the
/// frame after the last.
struct ScriptedTouch
{
	struct Point
	{
		float mSeconds;												// since the script was given, in real time
		Vec2 mPosition;												// pixels, see `Screen::At`
	};
	std::vector<Point> mPath;

	static ScriptedTouch Tap(Vec2 inPosition)						{ return {{{0.0f, inPosition}}}; }
	static ScriptedTouch Swipe(const std::vector<Vec2>& inPath, float inSeconds);		// at even speed
};

/// What fingers, mouse and keys do. It changes only in the input phase, so a whole frame sees the same.
namespace Input
{
	/// In the order in which they went down. A lifted one is there for one more frame, as `Ended`.
	const std::vector<Touch>& pTouches();

	// The primary pointer: the mouse, or the finger that went down while no other was.
	Vec2	pPointer();
	bool	PointerDown();											// went down in this frame
	bool	PointerHeld();
	bool	PointerUp();											// was lifted in this frame
	float	pScroll();												// steps of the mouse wheel in this frame, up is positive

	bool	KeyDown(Key inKey);										// went down in this frame
	bool	KeyTyped(Key inKey);									// the same, and again and again while it is held
	bool	KeyHeld(Key inKey);
	const std::string& pText();										// typed in this frame, UTF-8

	float	pDotsPerInch();											// 72 when the device doesn't know

	/// They take the same road as real ones, from the next input phase on: `Script({ScriptedTouch::Tap(Screen::At({0.5f, 0.2f}))})`.
	void	Script(std::vector<ScriptedTouch> inTouches);
	bool	pScriptRuns();											// until the last of them is lifted

	// For whoever reads the device. Shown in the next input phase, in this order.
	inline constexpr int64_t cMouse = -1;							// a finger of its own
	void	FeedPress(int64_t inFinger, Vec2 inPixels);
	void	FeedMove(int64_t inFinger, Vec2 inPixels);				// the mouse also moves without being pressed
	void	FeedRelease(int64_t inFinger, Vec2 inPixels);
	void	FeedScroll(float inSteps);
	void	FeedKey(Key inKey, bool inDown);						// a key that is held comes down repeatedly
	void	FeedText(std::string inText);
	void	FeedDotsPerInch(float inDots);
	void	ReleaseAll();											// the window lost its focus: nothing stays pressed

	/// Decides at each press whom the touch belongs to. Set by the UI toolkit.
	struct Target
	{
		Ref<SceneObject> mOwner;
		bool mOnWidget = false;
		bool mHidden = false;										// on a developer panel: the game never sees this touch
	};
	void	SetTargeting(std::function<Target(const Touch&)> inFind);
	const std::vector<Touch>& pHiddenTouches();

	/// Registers the reading of input with the frame. Call once after `Engine::Reset()`, before who looks at touches in the input phase.
	void	Install();
}
