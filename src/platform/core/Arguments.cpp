#include "platform/core/Arguments.h"

#include <algorithm>
#include <iostream>

Arguments::Arguments(int inCount, const char* const* inArguments) : mLeft(inArguments + 1, inArguments + inCount)
{
}

bool Arguments::Flag(std::string_view inOption)
{
	return std::erase(mLeft, inOption) > 0;
}

std::optional<std::string> Arguments::Value(std::string_view inOption)
{
	const auto option = std::ranges::find(mLeft, inOption);
	if (option == mLeft.end() || option + 1 == mLeft.end())
		return std::nullopt;
	std::string value = std::move(option[1]);
	mLeft.erase(option, option + 2);
	return value;
}

std::optional<std::string> Arguments::Next()
{
	const auto next = std::ranges::find_if(mLeft, [](const std::string& a) { return !a.starts_with("--"); });
	if (next == mLeft.end())
		return std::nullopt;
	std::string found = std::move(*next);
	mLeft.erase(next);
	return found;
}

bool Arguments::Wants(const std::string& inName)
{
	bool wants = mLeft.empty();
	for (const std::string& part : mLeft)
		if (inName.find(part) != std::string::npos)
		{
			wants = true;
			mMet.push_back(part);
		}
	return wants;
}

bool Arguments::AllKnown() const
{
	bool all = true;
	for (const std::string& left : mLeft)
		if (std::ranges::find(mMet, left) == mMet.end())
		{
			all = false;
			std::cerr << "\"" << left << "\" isn't known here" << (left.starts_with("--") ? ", or lacks its value" : "") << "\n";
		}
	return all;
}
