#pragma once

#include "Part.h"

/// A part in its colours: what lies in a bundle and is put on a figure.
struct Article
{
	std::string						mName;
	std::string						mPart;
	std::map<std::string, Color>	mColors;							// by the slots of the part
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

private:
	void				Read(const std::filesystem::path& inFile);

	Shape::Library					mShapes;
	std::map<std::string, Part>		mParts;
};
