#pragma once

#include "platform/core/Describe.h"
#include "platform/data/Asset.h"

class Texture;

/// One picture with many small ones in it, each known by its name.
///
/// As an asset it is JSON: {"texture": "bundle/name", "scale": 2, "sprites": [{"name": "star", "x": 0, "y": 0, "width": 64,
/// "height": 64, "border": [l, b, r, t]}]}, all in pixels from the upper left corner.
class Atlas : public AssetObject
{
public:
	struct Entry
	{
		std::string mName;
		int mX = 0, mY = 0, mWidth = 0, mHeight = 0;
		/// Left, bottom, right, top: these edges keep their size when the sprite is stretched.
		Vec4 mBorder;

		DESCRIBE(Entry, NAMED(mName, "name"), NAMED(mX, "x"), NAMED(mY, "y"), NAMED(mWidth, "width"), NAMED(mHeight, "height"),
				 NAMED(mBorder, "border"))
	};

	AssetOf<Texture> mTexture;
	float mScale = 1.0f;											// pixels for each UI unit
	std::vector<Entry> mSprites;									// in order

	/// None for an unknown name.
	const Entry*	Find(std::string_view inName) const;
	std::vector<std::string> pNames() const;

	DESCRIBE(Atlas, NAMED(mTexture, "texture"), NAMED(mScale, "scale"), NAMED(mSprites, "sprites"))
};
