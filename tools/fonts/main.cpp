#include "common/Maker.h"
#include "common/Source.h"
#include "platform/core/Describe.h"

#include <fstream>

/// Takes over a typeface from the system's packages; `setup` installs them.
struct FontRecipe
{
	std::string _Name, _File;								// the file below /usr/share/fonts

	DESCRIBE(FontRecipe, _Name, _File)
};

int main(int inCount, char** inArguments)
{
	return RunMaker(inCount, inArguments, [](const std::filesystem::path& inRecipe, MadeAssets& outAssets) {
		const Source fonts = Source::Read(inRecipe);
		for (size_t i = 0; i < fonts.Size(); ++i)
		{
			FontRecipe font;
			fonts[i].Into(font);
			const std::filesystem::path path = "/usr/share/fonts/" + font._File;
			std::ifstream file(path, std::ios::binary);
			if (!file)
				fonts[i].Fail("there is no font " + path.string() + "; ./setup installs those that the game needs");
			outAssets.Add(Bytes(std::istreambuf_iterator<char>(file), {}), font._Name + path.extension().string());
		}
	});
}
