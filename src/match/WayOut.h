#pragma once

#include "platform/core/Callback.h"

#include <string>

/// How a match is left before its end: by "Give up", when the connection is lost, or because another match begins.
namespace WayOut
{
	/// A mode says once, when its state's logic is created, what happens then: it goes where the mode leads to. What must be
	/// cleared away belongs in the state's `DeInit`, which runs however it is left.
	void	Set(const std::string& inState, const Callback<>& inLeave);

	/// Leaves whatever is being played. First the clocks stop and the result so far is noted.
	void	Take();

	/// What the current state needs is missing or damaged: to the menu or the career's map, with a word and the offer of another try.
	void	TakeForMissingFile();
}
