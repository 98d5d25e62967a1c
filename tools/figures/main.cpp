#include "Motion.h"
#include "Wardrobe.h"

#include "common/Maker.h"
#include "common/MeshBuilder.h"
#include "common/Painting.h"

#include <fmt/format.h>

#include <fstream>

static std::string Hex(Color inColor)
{
	const auto byte = [](float inValue) { return static_cast<int>(std::lround(inValue * 255.0f)); };
	return fmt::format("#{:02X}{:02X}{:02X}", byte(inColor.r), byte(inColor.g), byte(inColor.b));
}

/// Shirts show the crowd what to wear, in five colours: the shirt's own, unless it has others for fans, then those that stand
/// out most from it.
static std::string ShirtMaterial(const Article& inArticle, float inGloss)
{
	std::string text = fmt::format("{{\"shader\": \"Lit/Shirt\", \"_Color\": \"{}\", \"_Gloss\": {}", Hex(*inArticle.mColor), inGloss);
	const auto forFans = inArticle.mColors.find("Fans");
	std::vector<Color> colors{forFans != inArticle.mColors.end() ? forFans->second : *inArticle.mColor};
	for (const auto& [slot, color] : inArticle.mColors)
		colors.push_back(color);
	const auto fromFirst = [&](Color inColor) { return Distance(Vec3{inColor.r, inColor.g, inColor.b}, Vec3{colors[0].r, colors[0].g, colors[0].b}); };
	std::stable_sort(colors.begin() + 1, colors.end(), [&](Color a, Color b) { return fromFirst(a) > fromFirst(b); });
	for (size_t i = 0; i < 5; ++i)
		text += fmt::format(", \"_FanColor{}\": \"{}\"", i + 1, Hex(colors[i % colors.size()]));
	return text + "}\n";
}

/// The soft shadow below a figure or a ball: a square of 1 m just above the ground.
static MeshData ShadowMesh()
{
	MeshBuilder mesh("shadow_mesh");
	const float h = 0.5f, y = 0.012f;
	mesh.Face({-h, y, -h}, {-h, y, h}, {h, y, h}, {h, y, -h});
	return mesh.Finish();
}

/// Makes the people of the game: what they are made of, what they wear and how they move. The recipe names the others that
/// it reads; poses and motions lie beside them.
int main(int inCount, char** inArguments)
{
	return RunMaker(inCount, inArguments, [](const std::filesystem::path& inRecipe, MadeAssets& outAssets) {
		const auto addText = [&](const std::string& inText, const std::string& inPath) { outAssets.Add(Bytes(inText.begin(), inText.end()), inPath); };
		const auto addMaterial = [&](const std::string& inShader, Color inColor, float inGloss, const std::string& inPath) {
			addText(fmt::format("{{\"shader\": \"{}\", \"_Color\": \"{}\", \"_Gloss\": {}}}\n", inShader, Hex(inColor), inGloss), inPath + ".material.json");
		};

		Wardrobe wardrobe(inRecipe);
		wardrobe.Build();
		for (const auto& [name, article] : wardrobe.mArticles)
		{
			const PartRecipe& part = wardrobe.mRecipes.at(article.mPart);
			outAssets.Add(wardrobe.MeshOf(article), "figures/" + name + "_mesh");
			if (article.mColor && part.mMapping == "back")
				addText(ShirtMaterial(article, part.mGloss), "figures/" + name + ".material.json");
			else if (article.mColor)
				addMaterial("Lit", *article.mColor, part.mGloss, "figures/" + name);
			if (article.mBundle != "figures")
				addText(fmt::format("{{\"name\": \"{0}\", \"components\": [{{\"class\": \"SkinnedRenderer\", \"_Mesh\": \"figures/{0}_mesh\", \"_Materials\": [\"figures/{0}\"]}}]}}\n", name),
						article.mBundle + "/" + name + ".object.json");
		}
		for (const auto& [name, color] : wardrobe.mSkins)
			for (const char* place : {"_head", "_body"})
				addMaterial("Lit/Skin", color, wardrobe.mRecipes.at("Head").mGloss, "skin/" + name + place);

		const std::filesystem::path folder = inRecipe.parent_path() / "figures";
		addText(wardrobe.mSkeleton.ToJson(), "figures/Bones.object.json");
		const auto stances = ReadStances(folder / "poses.txt", wardrobe.mSkeleton);
		for (const auto& [name, motion] : ReadMotions(folder / "motions.txt", stances, wardrobe.mSkeleton, wardrobe.mRecipes.at("Head").mExpressions))
			addText(motion.ToJson(wardrobe.mSkeleton), "figures/" + name + ".clip.json");

		outAssets.Add(ShadowMesh(), "figures/shadow_mesh");
		std::ifstream number(folder / "number.svg");
		outAssets.Add(Painting::FromSvg({std::istreambuf_iterator<char>(number), {}}, 512, 512), "figures/number_picture");
	});
}
