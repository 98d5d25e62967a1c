#pragma once

#include <string>
#include <typeindex>

// Hints for content tools about fields of scene and data assets. They do nothing in the game.

struct MinMaxSliderAttribute
{
	float min = 0.0f, max = 1.0f;
	std::string ConditionalSourceField;								// shown only while this field is set
};

/// The text is the path of an asset: of any class, or of this one.
struct AssetPathAttribute
{
	std::type_index type = typeid(void);
	bool checkType = false;
	std::string guid;

	AssetPathAttribute() = default;
	explicit AssetPathAttribute(std::type_index inType) : type(inType), checkType(true) { }
};
struct ResourcePathAttribute : AssetPathAttribute { using AssetPathAttribute::AssetPathAttribute; };		// of a built-in resource
struct ResourceFolderPathAttribute { };

struct EnumFlagAttribute { std::string name; };
struct EnumFlagsAttribute { };
