#include "check_content/Checks.h"

#include "common/Source.h"

#include <iostream>

/// Finds faults of the content that would only show in the game: one line for each, with file and line.
int main(int inCount, char** inArguments)
{
	if (inCount != 3)
	{
		std::cerr << "usage: " << inArguments[0] << " <content> <made assets>\n";
		return 2;
	}
	try
	{
		const SourceTree sources(inArguments[1], inArguments[2]);
		Faults faults(sources);
		{
			const ContentWorld world(sources, faults);
			CheckAll(sources, faults);
		}
		for (const std::string& fault : faults.All())
			std::cerr << fault << '\n';
		return faults.All().empty() ? 0 : 1;
	}
	catch (const SourceError& error)
	{
		std::cerr << error.what() << '\n';
		return 1;
	}
}
