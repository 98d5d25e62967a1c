#pragma once

#include "platform/render/Renderer.h"

#include <functional>

/// Text that stands in the scene, its front towards -z of its object, centred.
class Text3D : public Renderer
{
public:
	const std::string& pText() const								{ return _Text; }
	void	pText(std::string inText)								{ _Text = std::move(inText); }
	float	pSize() const											{ return _Size; }			// height of a line, metres
	void	pSize(float inMetres)									{ _Size = inMetres; }
	Color	pColor() const											{ return _Color; }
	void	pColor(Color inColor)									{ _Color = inColor; }

	Bounds	pBounds() const override;

	/// Glyphs of a text, laid out around (0, 0) with lines 1 high. The folder that has the fonts says how.
	struct Glyph
	{
		Rect mPlace, mUv;
	};
	struct Layout
	{
		std::vector<Glyph> mGlyphs;
		AssetOf<Texture> mTexture;									// Alpha8
	};
	static void SetLayout(std::function<Layout(const std::string& inText)> inLayout);

	// For this folder.
	void	Build(AirMesh& outMesh) const override;
	AssetOf<Material> StandardMaterial() const override;

private:
	const Layout& LaidOut() const;

	std::string _Text;
	float _Size = 0.3f;
	Color _Color;
	float _Outline = 0.0f;											// part of a line's height
	Color _OutlineColor{0.07f, 0.19f, 0.48f, 1.0f};
	mutable std::string mLaidOutText;
	mutable Layout mLayout;
	mutable AssetOf<Material> mMaterial;

	DESCRIBE(Text3D, BASE(Renderer), _Text, _Size, _Color, _Outline, _OutlineColor)
};
