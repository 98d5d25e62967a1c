#pragma once

#include "Part.h"

#include <optional>

/// A part in its colours: what lies in a bundle and is put on a figure.
struct Article
{
	std::string						mName, mBundle;						// only what lies in another bundle than "figures" is worn
	std::string						mPart;
	std::optional<Color>			mColor;								// of its material; none: it is skin and takes the figure's
	std::map<std::string, Color>	mColors;							// of the other slots
};

/// A set of articles that are looked at together.
struct Figure
{
	Color							mSkin;
	std::vector<std::string>		mArticles;
};

/// All that figures can be made of, read from their recipe.
class Wardrobe
{
public:
	explicit Wardrobe(const std::filesystem::path& inRecipe);

	/// Models all parts that the named articles need; all articles for an empty list.
	void				Build(const std::vector<std::string>& inArticles = {});
	MeshData			MeshOf(const Article& inArticle) const;			// needs Build

	const Article&		Find(const std::string& inArticle) const;		// throws when there is none

	Skeleton							mSkeleton;
	std::map<std::string, PartRecipe>	mRecipes;
	std::map<std::string, Article>		mArticles;
	std::map<std::string, Figure>		mFigures;
	std::map<std::string, Color>		mSkins;

private:
	void				Read(const std::filesystem::path& inFile);

	Shape::Library					mShapes;
	std::map<std::string, Part>		mParts;
};
