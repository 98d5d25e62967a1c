#include "devtools/IConsole.h"

#include "devtools/UiConsole.h"
#include "platform/core/Text.h"

void IConsole::Started()	{ UiConsole::Register(mCommand, *this); }
void IConsole::OnHelp()		{ UiConsole::WriteLine(mHelp); }

void IConsole::Refuse(const Words& inArgs)							{ UiConsole::WriteLine("Not understood : " + Join(inArgs, " ")); }

int IConsole::Whole(const std::string& inWord)
{
	const auto number = ParseWhole(inWord);
	if (!number || *number != static_cast<int>(*number))
		throw std::invalid_argument("\"" + inWord + "\" is no whole number");
	return static_cast<int>(*number);
}
