#pragma once

#include "platform/core/Maths.h"

#include <functional>
#include <string>

/// Panels for developers, described anew by code in each frame in which they are to be seen:
///
///     if (DeveloperPanels::Begin("Stages", {20, 20, 300, 400}))
///     {
///         if (DeveloperPanels::Button("Next"))
///             NextStage();
///     }
///     DeveloperPanels::End();
///
/// Callable from `Frame` on until drawing. A touch that begins on one is hidden from the game until it ends.
namespace DeveloperPanels
{
	/// Pixels from the upper left; the player may move it. False when it is folded up. `End` must follow in either case.
	bool	Begin(const std::string& inTitle, Rect inFirstPlace);
	void	End();
	void	Scale(float inFactor);														// of what follows in the open panel

	void	Text(const std::string& inText);
	bool	Toggle(const std::string& inName, bool& ioValue);							// true when it has changed, as the next ones
	bool	Slider(const std::string& inName, float& ioValue, float inLowest, float inHighest);
	bool	Button(const std::string& inName);											// true when it was clicked
	void	SameLine();																	// the next one stands beside the last

	/// Rows of equal height in a box that scrolls; draws only those in view.
	void	Rows(const std::string& inName, int inCount, float inHeight, const std::function<void(int inRow)>& inDrawRow);

	/// A panel lies under this place.
	bool	Covers(Vec2 inPixels);
}
