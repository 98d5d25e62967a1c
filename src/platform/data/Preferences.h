#pragma once

#include <cstdint>
#include <optional>
#include <string>
#include <string_view>

/// Small values that stay between runs, by key. A value may be a whole document.
///
/// Nobody has to save: the end of each frame stores what has changed in it, all or none. So what belongs together, like a
/// price and what it buys, changes within one frame.
/// The file lies in the persistent folder; while there is no such folder, values live as long as the program.
namespace Preferences
{
	bool		Has(std::string_view inKey);						// of any kind

	// A value of another kind gives the default.
	std::string	Text(std::string_view inKey, std::string_view inDefault = {});
	int64_t		Whole(std::string_view inKey, int64_t inDefault = 0);
	float		Number(std::string_view inKey, float inDefault = 0.0f);

	void		SetText(std::string_view inKey, std::string_view inValue);
	void		SetWhole(std::string_view inKey, int64_t inValue);
	void		SetNumber(std::string_view inKey, float inValue);

	void		Delete(std::string_view inKey);
	void		DeleteAll();										// for good: the rest of the run is no longer stored

	/// A record that stands in memory and is stored under this key whenever its text has changed. None leaves the stored one alone.
	void		Keep(std::string_view inKey, std::optional<std::string> (*inText)());

	void		Save();												// between frames; within one it tries again what couldn't be stored
	bool		pCanSave();											// false once values could be read only, or couldn't be stored

	/// Keeps other games out of the persistent folder, as long as this one runs: each would write over what the other has
	/// saved. False when one is open already.
	bool		Claim();
}
