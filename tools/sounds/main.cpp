#include "common/Maker.h"
#include "common/Painting.h"
#include "common/Source.h"
#include "sounds/Layer.h"

int main(int inCount, char** inArguments)
{
	return RunMaker(inCount, inArguments, [](const std::filesystem::path& inRecipe, MadeAssets& outAssets) {
		const Source list = Source::Read(inRecipe);
		std::vector<SoundRecipe> sounds(list.Size());
		for (size_t i = 0; i < sounds.size(); ++i)
			list[i].Into(sounds[i]);

		std::vector<std::vector<uint8_t>> files(sounds.size());
		InParallel(static_cast<int>(sounds.size()), [&](int i) { files[static_cast<size_t>(i)] = sounds[static_cast<size_t>(i)].Make(); });
		for (size_t i = 0; i < sounds.size(); ++i)
			outAssets.Add(files[i], sounds[i]._Bundle + "/" + sounds[i]._Name + (sounds[i].pIsLong() ? ".ogg" : ".wav"));
	});
}
