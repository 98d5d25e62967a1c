/*
 * Holds a fixed table that leads from a material's name to the program that draws it and to its
 * properties with their start values. Shaders::Find looks through the table, and ShaderInfo::Find
 * then gives a property's index within the entry. Names that share a program differ in their
 * properties or flags, or in the name alone.
 */
#include "platform/render/Shaders.h"

using Kind = ShaderInfo::Kind;
using Property = ShaderInfo::Property;

// The two common properties go in front, so _MainTex has index 0 and _Color index 1 in each entry
// of the table. Own ones follow: in "Lit", _Gloss has index 2.
static std::vector<Property> With(std::vector<Property> inOwn)
{
	inOwn.insert(inOwn.begin(), {
		{"_MainTex", Kind::Texture, {}, "mainTexture"},
		{"_Color", Kind::Colour, {1, 1, 1, 1}, "color"}
	});
	return inOwn;
}

// Built at the first call and unchanged afterwards, so pointers into it hold until the program
// ends. The names are views of literals, which live as long.
static const std::vector<ShaderInfo>& All()
{
	// Numbers use the first component of the start value, here 0.2.
	static const Property gloss{"_Gloss", Kind::Number, {0.2f, 0, 0, 0}, "gloss"};
	static const Property tint{"_TintColor", Kind::Colour, {1, 1, 1, 1}, "tint"};
	// The two flags at the end of an entry are mGlows and mIsPrint, in this order: "Unlit/Tinted
	// Picture" has to pass false for the first to set the second.
	static const std::vector<ShaderInfo> all{
		{"Lit", ShaderFile::Lit, With({gloss})},
		{"Lit/See-through", ShaderFile::LitPicture, With({gloss})},
		{"Lit/Ball", ShaderFile::Lit, With({gloss, {"_Trans", Kind::Number, {1, 0, 0, 0}, "solidity"}})},
		{"Lit/Skin", ShaderFile::Skin, With({
			gloss,
			{"_Tattoo5Texture", Kind::Texture, {}, "beardTexture"},
			{"_PosScale5", Kind::Vector, {0.0f, -2.73f, 10.1f, 4.98f}, "beardPlace"}
		})},
		{"Lit/Shirt", ShaderFile::Lit, With({
			gloss,
			{"_FanColor1", Kind::Colour, {1, 1, 1, 1}}, {"_FanColor2", Kind::Colour, {1, 1, 1, 1}}, {"_FanColor3", Kind::Colour, {1, 1, 1, 1}},
			{"_FanColor4", Kind::Colour, {1, 1, 1, 1}}, {"_FanColor5", Kind::Colour, {1, 1, 1, 1}}
		})},
		{"Tarrow!/Unlit/SpriteRampColor", ShaderFile::Crowd, With({
			{"_Amount", Kind::Number, {}, "amount"}, {"_Speed", Kind::Number, {10, 0, 0, 0}, "speed"}, {"_HeroColor", Kind::Colour, {1, 1, 1, 1}, "heroColor"},
			{"_CheerStart", Kind::Number, {-1000, 0, 0, 0}, "cheerStart"},
			{"_Color1", Kind::Colour, {0.85f, 0.12f, 0.15f, 1}, "color1"}, {"_Color2", Kind::Colour, {0.95f, 0.95f, 0.95f, 1}, "color2"},
			{"_Color3", Kind::Colour, {0.10f, 0.25f, 0.65f, 1}, "color3"}, {"_Color4", Kind::Colour, {0.95f, 0.75f, 0.10f, 1}, "color4"}
		})},
		{"Unlit", ShaderFile::Plain, With({})},
		{"Unlit/See-through", ShaderFile::Flat, With({})},
		{"Unlit/Tinted", ShaderFile::Flat, With({tint})},
		{"Unlit/Glow", ShaderFile::Flat, With({tint}), true},
		{"Unlit/Greying", ShaderFile::Flat, With({{"_Saturation", Kind::Number, {1, 0, 0, 0}, "saturation"}})},
		{"Unlit/Tinted Picture", ShaderFile::Flat, With({}), false, true},
		{"Unlit/Two Pictures", ShaderFile::TwoPictures, With({
			{"_StartTexture", Kind::Texture, {}, "startTexture"}, {"_EndTexture", Kind::Texture, {}, "endTexture"}, {"_LerpValue", Kind::Number, {}, "part"}
		})},
		{"Unlit/Shadow", ShaderFile::Flat, With({})}
	};
	return all;
}

int ShaderInfo::Find(std::string_view inProperty) const
{
	for (size_t i = 0; i < mProperties.size(); ++i)
		if (mProperties[i].mName == inProperty)
			return static_cast<int>(i);
	return -1;
}

const ShaderInfo* Shaders::Find(std::string_view inName)
{
	// Has to be a reference: the address of a copy would be worthless after the loop.
	for (const ShaderInfo& shader : All())
		if (shader.mName == inName)
			return &shader;
	return nullptr;
}
