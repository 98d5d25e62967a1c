#include "common/Maker.h"
#include "common/Painting.h"
#include "common/Source.h"
#include "platform/core/Describe.h"

#include <fmt/format.h>

#include <fstream>
#include <numeric>
#include <sstream>

/// Draws all SVG files of a folder into one picture, and the list that says where each of them is. Without a name each file
/// becomes a picture of its own in the bundle that its folder names.
struct AtlasRecipe
{
	std::string _Name, _Folder;								// the folder lies beside the one of the recipes
	float _Scale = 2.0f;									// pixels for each unit of the sources
	int _Width = 1024;										// of the picture

	DESCRIBE(AtlasRecipe, _Name, _Folder, _Scale, _Width)
};

namespace
{
	constexpr int cGap = 2;									// keeps neighbours out of smaller mip maps

	struct Sprite
	{
		std::string mName, mSource, mBorder;
		int mX = 0, mY = 0, mWidth = 0, mHeight = 0;		// pixels, from the upper left
	};

	/// A number or text of the first tag, such as width="64".
	std::string Attribute(const std::string& inSource, const std::string& inName)
	{
		const std::string tag = inSource.substr(0, inSource.find('>')), start = " " + inName + "=\"";
		const size_t at = tag.find(start);
		return at == std::string::npos ? std::string() : tag.substr(at + start.size(), tag.find('"', at + start.size()) - at - start.size());
	}

	Sprite Read(const std::filesystem::path& inFile, float inScale)
	{
		std::ostringstream text;
		text << std::ifstream(inFile).rdbuf();
		Sprite sprite{inFile.stem().string(), text.str()};
		const auto size = [&](const char* inName) { return static_cast<int>(std::ceil(std::atof(Attribute(sprite.mSource, inName).c_str()) * inScale)); };
		sprite.mWidth = size("width"), sprite.mHeight = size("height");
		if (sprite.mWidth <= 0 || sprite.mHeight <= 0)
			throw SourceError(inFile.string() + ":1: expected width and height in the first tag");

		std::istringstream border(Attribute(sprite.mSource, "data-border"));
		for (float edge; border >> edge;)
			sprite.mBorder += fmt::format("{}{}", sprite.mBorder.empty() ? "" : ", ", edge * inScale);
		return sprite;
	}

	Painting Draw(const Sprite& inSprite, const std::filesystem::path& inFile)
	{
		try
		{
			Painting picture = Painting::FromSvg(inSprite.mSource, inSprite.mWidth, inSprite.mHeight);
			picture.SpreadColors(4);
			return picture;
		}
		catch (const std::exception& error) { throw SourceError(inFile.string() + ":1: " + error.what()); }
	}

	/// Rows from the highest sprites to the lowest. Returns the height.
	int Place(std::vector<Sprite>& ioSprites, int inWidth)
	{
		std::vector<Sprite*> byHeight;
		for (Sprite& sprite : ioSprites)
			byHeight.push_back(&sprite);
		std::sort(byHeight.begin(), byHeight.end(), [](const Sprite* a, const Sprite* b) { return std::pair(-a->mHeight, a) < std::pair(-b->mHeight, b); });
		int x = cGap, y = cGap, row = 0;
		for (Sprite* sprite : byHeight)
		{
			if (x + sprite->mWidth + cGap > inWidth)
				x = cGap, y += row + cGap, row = 0;
			sprite->mX = x, sprite->mY = y;
			x += sprite->mWidth + cGap;
			row = std::max(row, sprite->mHeight);
		}
		return (y + row + cGap + 63) / 64 * 64;
	}

	void Make(const std::filesystem::path& inRecipe, MadeAssets& outAssets)
	{
		AtlasRecipe recipe;
		Source::Read(inRecipe).Into(recipe);
		std::vector<std::filesystem::path> files;
		for (const auto& file : std::filesystem::recursive_directory_iterator(inRecipe.parent_path().parent_path() / recipe._Folder))
			if (file.is_regular_file())
				files.push_back(file.path());
		std::sort(files.begin(), files.end());
		std::vector<Sprite> sprites;
		for (const auto& file : files)
			sprites.push_back(Read(file, recipe._Scale));

		if (recipe._Name.empty())
		{
			for (size_t i = 0; i < files.size(); ++i)
				outAssets.Add(Draw(sprites[i], files[i]), files[i].parent_path().filename().string() + "/" + sprites[i].mName);
			return;
		}

		const int height = Place(sprites, recipe._Width);
		Painting picture(recipe._Width, height);
		std::vector<std::string> errors(sprites.size());
		InParallel(static_cast<int>(sprites.size()), [&](int i) {
			const Sprite& sprite = sprites[static_cast<size_t>(i)];
			try { picture.Lay(Draw(sprite, files[static_cast<size_t>(i)]), sprite.mX, height - sprite.mY - sprite.mHeight); }
			catch (const std::exception& error) { errors[static_cast<size_t>(i)] = error.what(); }
		});
		for (const std::string& error : errors)
			if (!error.empty())
				throw SourceError(error);
		picture.SpreadColors(cGap);

		const std::string builtin = "builtin/", path = recipe._Name.starts_with(builtin) ? recipe._Name.substr(builtin.size()) : recipe._Name;
		std::string list = fmt::format("{{\"texture\": \"{}_picture\", \"scale\": {}, \"sprites\": [", path, recipe._Scale);
		for (const Sprite& sprite : sprites)
			list += fmt::format("{}\n\t{{\"name\": \"{}\", \"x\": {}, \"y\": {}, \"width\": {}, \"height\": {}{}}}", &sprite == &sprites.front() ? "" : ",", sprite.mName,
								sprite.mX, sprite.mY, sprite.mWidth, sprite.mHeight, sprite.mBorder.empty() ? "" : ", \"border\": [" + sprite.mBorder + "]");
		list += "\n]}\n";
		outAssets.Add(Bytes(list.begin(), list.end()), recipe._Name + ".atlas.json");
		outAssets.Add(picture, recipe._Name + "_picture");
	}
}

int main(int inCount, char** inArguments)
{
	return RunMaker(inCount, inArguments, &Make);
}
