#include "common/Source.h"

#include <fstream>
#include <iostream>
#include <sstream>

/// Writes the colours of the palette that some recipes name, when they have changed: so a colour makes only those things anew
/// that wear it. pick_colors <palette> <file for the colours> <recipe>...
int main(int inCount, char** inArguments)
{
	if (inCount < 4)
	{
		std::cerr << "usage: " << inArguments[0] << " <palette> <file for the colours> <recipe>...\n";
		return 2;
	}
	const auto read = [](const char* inFile) {
		std::ostringstream text;
		text << std::ifstream(inFile, std::ios::binary).rdbuf();
		return text.str();
	};
	try
	{
		std::string recipes;
		for (int i = 3; i < inCount; ++i)
			recipes += read(inArguments[i]);
		const Source palette = Source::Read(inArguments[1]);
		std::string picked = "{";
		for (size_t i = 0; i < palette.Size(); ++i)
			if (recipes.find(palette.Key(i)) != std::string::npos)
				picked += (picked.size() > 1 ? ",\n\t\"" : "\n\t\"") + palette.Key(i) + "\": \"" + palette[i].pText() + "\"";
		picked += "\n}\n";
		if (read(inArguments[2]) != picked)
			std::ofstream(inArguments[2], std::ios::binary) << picked;
		return 0;
	}
	catch (const std::exception& error)
	{
		std::cerr << error.what() << '\n';
		return 1;
	}
}
