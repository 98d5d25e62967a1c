#pragma once

#include "platform/core/Maths.h"
#include "platform/render/Texture.h"

#include <string>
#include <string_view>

struct MaterialOnCard;
struct ShaderInfo;

/// How a surface looks: the name of a shader and values for its properties. Kept by handles: `AssetOf<Material>`.
///
/// | Shader								| Properties besides "_MainTex" and "_Color"					|
/// |---------------------------------------|---------------------------------------------------------------|
/// | "Lit"									| "_Gloss" 0 to 1												|
/// | "Lit/See-through"						| lines on the ground, nets, fences: as solid as the picture says	|
/// | "Lit/Skin"							| "_Tattoo5Texture", "_PosScale5"								|
/// | "Lit/Shirt"							| "_FanColor1" to "_FanColor5", read by the crowd				|
/// | "Lit/Ball"							| "_Trans", 1 is opaque											|
/// | "Tarrow!/Unlit/SpriteRampColor"		| crowd: "_Amount", "_Speed", "_HeroColor", "_Color1" to "_Color4" |
/// | "Unlit"								|																|
/// | "Unlit/See-through"					|																|
/// | "Unlit/Tinted", "Unlit/Glow"			| "_TintColor"; a glow adds its light to what is behind			|
/// | "Unlit/Greying"						| "_Saturation"													|
/// | "Unlit/Tinted Picture"				|																|
/// | "Unlit/Two Pictures"					| "_StartTexture", "_EndTexture", "_LerpValue"					|
/// | "Unlit/Shadow"						| flat shadows just above the ground							|
class Material : public AssetObject
{
public:
	/// An unknown shader gives an error line and a loud colour.
	static AssetOf<Material> Create(const std::string& inShader, std::string inName = {});

	/// One white material of each shader, for whatever names none.
	static AssetOf<Material> Standard(const std::string& inShader);

	explicit Material(const std::string& inShader, std::string inName = {});
	~Material() override;

	const std::string&	pName() const								{ return mName; }
	void				pName(std::string inName)					{ mName = std::move(inName); }
	std::string			pShader() const;
	void				pShader(const std::string& inShader);		// values of equal names stay

	bool				Has(std::string_view inProperty) const;

	// Writing an unknown property does nothing; reading one gives 0, white or none.
	void				Set(std::string_view inProperty, float inValue);
	void				Set(std::string_view inProperty, Color inValue);
	void				Set(std::string_view inProperty, Vec4 inValue);
	void				Set(std::string_view inProperty, AssetOf<Texture> inTexture);
	float				GetFloat(std::string_view inProperty) const;
	Color				GetColor(std::string_view inProperty) const;
	Vec4				GetVector(std::string_view inProperty) const;
	AssetOf<Texture>	GetTexture(std::string_view inProperty) const;

	// Shortcuts for "_MainTex" and "_Color".
	AssetOf<Texture>	pMainTexture() const						{ return GetTexture("_MainTex"); }
	void				pMainTexture(AssetOf<Texture> inTexture)	{ Set("_MainTex", std::move(inTexture)); }
	Vec2				pMainOffset() const							{ return mMainOffset; }
	void				pMainOffset(Vec2 inOffset)					{ mMainOffset = inOffset; ++mVersion; }
	Vec2				pMainScale() const							{ return mMainScale; }
	void				pMainScale(Vec2 inScale)					{ mMainScale = inScale; ++mVersion; }
	Color				pColor() const								{ return GetColor("_Color"); }
	void				pColor(Color inColor)						{ Set("_Color", inColor); }

	void				CopyFrom(const Material& inOther);			// shader and all values, not the name
	AssetOf<Material>	Copy(std::string inName) const;

	// For this folder.
	const ShaderInfo&	pShaderInfo() const							{ return *mShader; }
	uint32_t			pVersion() const							{ return mVersion; }	// rises with each change
	Texture*			TextureAt(size_t inIndex) const				{ return mProperties[inIndex].mTexture.Get(); }
	Vec4				ValueAt(size_t inIndex) const				{ return mProperties[inIndex].mValue; }
	void				DecodeAhead() const;						// its pictures will be needed soon
	const std::shared_ptr<MaterialOnCard>& OnCard();

private:
	struct Property
	{
		Vec4 mValue;
		AssetOf<Texture> mTexture;
	};
	const Property* Find(std::string_view inProperty) const;

	std::string mName;
	const ShaderInfo* mShader;
	std::vector<Property> mProperties;								// in the shader's order
	Vec2 mMainOffset, mMainScale{1.0f, 1.0f};
	uint32_t mVersion = 1;
	std::shared_ptr<MaterialOnCard> mOnCard;
};
