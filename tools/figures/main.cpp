#include "Motion.h"
#include "Wardrobe.h"

#include "common/Maker.h"

/// Makes the people of the game: what they are made of, what they wear and how they move. The recipe names the others that
/// it reads; poses and motions lie beside them.
int main(int inCount, char** inArguments)
{
	return RunMaker(inCount, inArguments, [](const std::filesystem::path& inRecipe, MadeAssets& outAssets) {
		Wardrobe wardrobe(inRecipe);
		wardrobe.Build();
		for (const auto& [name, article] : wardrobe.mArticles)
			outAssets.Add(wardrobe.MeshOf(article), "figures/" + name);

		const std::filesystem::path folder = inRecipe.parent_path() / "figures";
		const auto stances = ReadStances(folder / "poses.txt", wardrobe.mSkeleton);
		for (const auto& [name, motion] : ReadMotions(folder / "motions.txt", stances, wardrobe.mSkeleton))
		{
			const std::string text = motion.ToJson(wardrobe.mSkeleton);
			outAssets.Add(Bytes(text.begin(), text.end()), "figures/" + name + ".clip.json");
		}
	});
}
