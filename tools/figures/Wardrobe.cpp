/*
 * Turns a text recipe into coloured meshes in three stages. Reading fills the maps of shapes, part
 * recipes, articles, skins and figures line by line; building models the parts; asking for a mesh
 * copies a built part and writes the colours of one article into its vertices. Because colours
 * come last, articles that name the same part share one modelled geometry. An article's part must
 * have been built before its mesh is asked for, otherwise the lookup throws.
 */
#include "Wardrobe.h"

#include "common/Painting.h"

#include <set>

// Palette::Find reports an unknown name with a SourceError, which is caught here so that the
// recipe line itself raises the complaint. No value is returned after Fail, so Fail must not come
// back.
static Color ReadColor(RecipeLine& ioLine)
{
	const std::string name = ioLine.Word("a colour");
	try
	{
		return Palette::Find(name);
	}
	catch (const SourceError&)
	{
		ioLine.Fail("a colour of the palette, not \"" + name + '"');
	}
}

// The skeleton has to be loaded before Read runs, because shapes, patches and moves are read
// against it. A recipe content/recipes/figures.txt leads to content/recipes/figures/skeleton.txt.
Wardrobe::Wardrobe(const std::filesystem::path& inRecipe) : mSkeleton(inRecipe.parent_path() / "figures" / "skeleton.txt")
{
	Read(inRecipe);
}

// The variables part and shape remember what the following lines describe, and at most one of them
// is set. Words that only a part knows are tested with part set; whatever is left over goes to the
// open shape, or to the shape of the open part, and fails if neither is open. A nested recipe has
// its own pair, so it neither continues nor closes what is open here.
void Wardrobe::Read(const std::filesystem::path& inFile)
{
	PartRecipe* part = nullptr;
	std::shared_ptr<Shape> shape;
	for (RecipeLine& line : ReadRecipe(inFile))
	{
		const std::string word = line.Word("a word");
		if (word == "read")												// another recipe, from the folder of this one
			Read(inFile.parent_path() / line.Word("a file"));
		else if (word == "shape")										// a shape for others to use
		{
			part = nullptr;
			// The library and the local pointer share this object, so the lines that follow fill
			// the shape that others find by name.
			shape = std::make_shared<Shape>();
			mShapes[line.Word("the name of the shape")] = shape;
		}
		else if (word == "part")
		{
			const std::string name = line.Word("the name of the part");
			PartRecipe recipe;
			if (line.Take("like"))
			{
				const std::string other = line.Word("the name of a part");
				if (!mRecipes.contains(other))
					line.Fail("a part that stands above, not \"" + other + '"');
				recipe = mRecipes[other];
			}
			// Set after the copy, which brings along the name of the other part.
			recipe.mName = name;
			shape = nullptr;
			// A std::map leaves its elements in place when it grows, so the pointer stays good
			// while nested recipes add parts. A name that is used again replaces the whole earlier
			// recipe.
			part = &(mRecipes[name] = recipe);
		}
		else if (word == "article")										// BUNDLE/NAME PART COLOUR [SLOT COLOUR ...]
		{
			const std::string path = line.Word("bundle and name of the article");
			const size_t slash = path.find('/');
			// "club/shirt_red" gives the name "shirt_red" and the bundle "club". Without a slash,
			// npos + 1 wraps to 0 and both become the whole text.
			Article article{path.substr(slash + 1), path.substr(0, slash), line.Word("the name of its part")};
			if (!mRecipes.contains(article.mPart))
				line.Fail("a part, not \"" + article.mPart + '"');
			// For "skin" mColor stays empty, which later makes the wearer's skin the tint.
			if (!line.Take("skin"))
				article.mColor = ReadColor(line);
			while (!line.AtEnd())
			{
				const std::string slot = line.Word("a slot");
				article.mColors[slot] = ReadColor(line);
			}
			// The key is the name without its bundle, so the same name in a second bundle replaces
			// the first article.
			mArticles[article.mName] = article;
		}
		else if (word == "skin")										// NAME COLOUR
		{
			const std::string name = line.Word("the name of the skin");
			mSkins[name] = ReadColor(line);
		}
		else if (word == "figure")
		{
			// A figure that is named again gets the new skin, but its articles are added to those
			// it already has.
			Figure& figure = mFigures[line.Word("the name of the figure")];
			figure.mSkin = ReadColor(line);
			while (!line.AtEnd())
			{
				figure.mArticles.push_back(line.Word("an article"));
				if (!mArticles.contains(figure.mArticles.back()))
					line.Fail("an article that stands above, not \"" + figure.mArticles.back() + '"');
			}
		}
		else if (part && word == "cell")
			part->mCell = line.Number("millimetres") * 0.001f;
		else if (part && word == "triangles")
		{
			part->mTriangles = static_cast<int>(line.Number("the number of triangles"));
			part->mCoarseTriangles = static_cast<int>(line.Number("the number for small figures"));
		}
		else if (part && word == "colour")
			part->mSlot = line.Word("a slot for colours");
		else if (part && word == "shade")
			while (!line.AtEnd())
				part->mShadedBy.push_back(line.Word("a part or shape"));
		else if (part && word == "gloss")
			part->mGloss = line.Number("how much it shines, 0 to 1");
		else if (part && word == "mapping")
			part->mMapping = line.Word("how pictures lie on it");
		else if (part && word == "anew")								// keeps the settings of the other part, not its shape
		{
			part->mShape = {};
			part->mPaints.clear();
			part->mShadedBy.clear();
			part->mPatches.clear();
		}
		else if (part && word == "drop")								// the patches of a slot
			std::erase_if(part->mPatches, [slot = line.Word("a slot for colours")](const Patch& inPatch) { return inPatch.mSlot == slot; });
		else if (part && word == "expressions")
			while (!line.AtEnd())
				part->mExpressions.push_back(line.Word("the name of an expression"));
		else if (part && word == "patch")
			part->mPatches.emplace_back(line, mSkeleton, mShapes);
		else if (part && !part->mPatches.empty() && (word == "over" || word == "under" || word == "disc" || word == "in"))
			part->mPatches.back().ReadCurve(word == "in" ? line.Word("an expression") : word, line);
		else if (part && word == "move")
			part->ReadMoves(line, mSkeleton);
		else if (part && word == "covered")
		{
			if (!part->mCovered.Read(line.Word("a solid"), line, mSkeleton, mShapes))
				line.Fail("a solid");
		}
		else if (part && word == "free")								// of a bone, and of the same on the other side
		{
			// The index is stored first and checked afterwards; a negative one means that the
			// skeleton has no such bone.
			const std::string bone = line.Word("a bone");
			for (const std::string& name : {bone, Skeleton::OtherSide(bone)})
				if (part->mFree.push_back(mSkeleton.Find(name)); part->mFree.back() < 0)
					line.Fail("a bone, not \"" + name + '"');
		}
		else if (part && word == "paint")
		{
			PartRecipe::Paint paint{line.Word("a slot for colours")};
			if (!paint.mRegion.Read(line.Word("a solid"), line, mSkeleton, mShapes))
				line.Fail("a solid after the slot");
			part->mPaints.push_back(std::move(paint));
		}
		else if (!(part || shape) || !(part ? part->mShape : *shape).Read(word, line, mSkeleton, mShapes))
			line.Fail("a step of a shape, not \"" + word + '"');
	}
}

const Article& Wardrobe::Find(const std::string& inArticle) const
{
	const auto article = mArticles.find(inArticle);
	if (article == mArticles.end())
		throw SourceError("no article \"" + inArticle + "\" in the recipes");
	return article->second;
}

void Wardrobe::Build(const std::vector<std::string>& inArticles)
{
	// A set, so that a part shared by several articles is modelled once.
	std::set<std::string> needed;
	for (const std::string& name : inArticles)
		needed.insert(Find(name).mPart);
	if (inArticles.empty())
		for (const auto& [name, article] : mArticles)
			needed.insert(article.mPart);

	// All entries of mParts are made here, before the parallel work. The jobs then write through
	// pointers to their own part and never insert into the map, which would not be allowed from
	// several threads at once.
	std::vector<std::pair<const std::string*, Part*>> parts;
	for (const std::string& name : needed)
		parts.emplace_back(&name, &mParts[name]);
	InParallel(static_cast<int>(parts.size()), [&](int inPart)
	{
		const PartRecipe& recipe = mRecipes.at(*parts[inPart].first);
		// Shade comes from the recipes of other parts, not from their built meshes, so the jobs
		// need not wait for each other. Names are looked up only now, so a part may be shaded by
		// one that stands further down. If a part and a shape share a name, the part wins.
		Shape shade;
		for (const std::string& other : recipe.mShadedBy)
			shade.Join(mRecipes.contains(other) ? std::make_shared<Shape>(mRecipes.at(other).mShape) : mShapes.at(other));
		*parts[inPart].second = BuildPart(recipe, mSkeleton, shade);
	});
}

MeshData Wardrobe::MeshOf(const Article& inArticle) const
{
	const Part& part = mParts.at(inArticle.mPart);
	MeshData mesh = part.mMesh;
	mesh.mName = inArticle.mName;
	for (size_t i = 0; i < mesh.mVertices.size(); ++i)
	{
		// The first slot is white below the colour of the material, shades of skin darken it, all others keep their own colour.
		const std::string& slot = part.mSlots[part.mSlotOf[i]];
		const auto found = inArticle.mColors.find(slot);
		// A slot for which the article names no colour gets the default Color.
		const Color color = found != inArticle.mColors.end() ? found->second : Color{};
		const float light = part.mLight[i];
		// Alpha tells whether the material's colour is multiplied in. A vertex of the first slot
		// with default white and light 0.8 becomes 0.8, 0.8, 0.8 with alpha 1 and takes the tint;
		// one in another slot, unless it is skin, has alpha 0 and keeps its own.
		const bool isTinted = part.mSlotOf[i] == 0 || slot.starts_with("Skin");
		mesh.mVertices[i].mColor = {color.r * light, color.g * light, color.b * light, isTinted ? 1.0f : 0.0f};
	}
	return mesh;
}
