#pragma once

#include <optional>
#include <string>
#include <vector>

/// What a program was started with. Whoever knows an option takes it out; `AllKnown` tells of what is left.
class Arguments
{
public:
	Arguments(int inCount, const char* const* inArguments);

	bool						Flag(std::string_view inOption);	// "--no-window"
	std::optional<std::string>	Value(std::string_view inOption);	// of "--size 540x960"; the first one, when it stands there again
	std::optional<std::string>	Next();								// the first that is no option

	/// Whether one of the things that a program can make is asked for, by a part of its name. Without any names all are.
	bool						Wants(const std::string& inName);

	/// False, with a line for each on the error stream, when there is something that nobody took or wanted.
	bool						AllKnown() const;

private:
	std::vector<std::string> mLeft;
	std::vector<std::string> mMet;									// parts of names that fitted something
};
