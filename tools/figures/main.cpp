#include "Motion.h"
#include "Wardrobe.h"

#include "common/Maker.h"

/// Makes the people of the game: what they are made of, what they wear and how they move. The recipe names the others that
/// it reads; poses and motions lie beside them.
int main(int inCount, char** inArguments)
{
	return RunMaker(inCount, inArguments, [](const std::filesystem::path& inRecipe, MadeAssets& outAssets) {
		const auto addText = [&](const std::string& inText, const std::string& inName) {
			outAssets.Add(Bytes(inText.begin(), inText.end()), "figures/" + inName);
		};
		Wardrobe wardrobe(inRecipe);
		addText(wardrobe.mSkeleton.ToJson(), "Bones.object.json");
		wardrobe.Build();
		for (const auto& [name, article] : wardrobe.mArticles)
			outAssets.Add(wardrobe.MeshOf(article), "figures/" + name);

		const std::filesystem::path folder = inRecipe.parent_path() / "figures";
		const auto stances = ReadStances(folder / "poses.txt", wardrobe.mSkeleton);
		for (const auto& [name, motion] : ReadMotions(folder / "motions.txt", stances, wardrobe.mSkeleton))
			addText(motion.ToJson(wardrobe.mSkeleton), name + ".clip.json");
	});
}
