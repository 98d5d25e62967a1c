#include "Wardrobe.h"

#include "common/Maker.h"

/// Makes the people of the game. The recipe names the others that it reads.
int main(int inCount, char** inArguments)
{
	return RunMaker(inCount, inArguments, [](const std::filesystem::path& inRecipe, MadeAssets& outAssets) {
		Wardrobe wardrobe(inRecipe);
		wardrobe.Build();
		for (const auto& [name, article] : wardrobe.mArticles)
			outAssets.Add(wardrobe.MeshOf(article), "figures/" + name);
	});
}
