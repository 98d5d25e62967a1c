#include "build_content/Packer.h"

#include <iostream>

/// Turns sources and made assets into what the game reads. An error is one line that says where and what was expected.
int main(int inCount, char** inArguments)
{
	if (inCount != 4)
	{
		std::cerr << "usage: " << inArguments[0] << " <content> <made assets> <shipped folder>\n";
		return 2;
	}
	try
	{
		Pack(SourceTree(inArguments[1], inArguments[2]), inArguments[3]);
		return 0;
	}
	catch (const std::exception& error)
	{
		std::cerr << error.what() << '\n';
		return 1;
	}
}
