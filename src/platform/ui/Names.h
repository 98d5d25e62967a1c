#pragma once

#include <string>
#include <string_view>

/// Texts that players choose.
namespace Names
{
	/// Some font has each letter, and not all are blanks.
	bool		CanBeRead(std::string_view inName);

	/// For labels: the name stays on one line, and "[ff0000]" in it is text instead of colouring what follows.
	std::string	AsWritten(std::string_view inName);
}
