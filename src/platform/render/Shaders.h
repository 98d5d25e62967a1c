#pragma once

#include "platform/core/Maths.h"

#include <string_view>
#include <vector>

/// The compiled programs, one for each file of content/shaders.
enum class ShaderFile { Lit, LitSeeThrough, LitPicture, Skin, Crowd, Plain, Flat, TwoPictures, Air, Sky, Count };

/// What a material can be, known by its name. Several may share a program.
struct ShaderInfo
{
	enum class Kind { Number, Vector, Colour, Texture };
	struct Property
	{
		std::string_view mName;
		Kind mKind;
		Vec4 mStart;												// value of a new material
		const char* mParameter = nullptr;							// of the program; none: only read by the game
	};

	std::string_view mName;
	ShaderFile mFile;
	std::vector<Property> mProperties;
	bool mGlows = false;											// adds its light to what is behind
	bool mIsPrint = false;											// lies over what the vertices paint, as a number over the hoops of a shirt

	int Find(std::string_view inProperty) const;					// -1 for an unknown one
};

namespace Shaders
{
	const ShaderInfo* Find(std::string_view inName);				// none for an unknown one
}
