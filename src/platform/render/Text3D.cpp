#include "platform/render/Text3D.h"

#include "platform/core/Service.h"
#include "platform/render/AirMesh.h"

REGISTER(Text3D)

namespace
{
	struct TextLayout
	{
		std::function<Text3D::Layout(const std::string&)> mLayOut;
	};
}

void Text3D::SetLayout(std::function<Layout(const std::string& inText)> inLayout)
{
	State<TextLayout>().mLayOut = std::move(inLayout);
}

const Text3D::Layout& Text3D::LaidOut() const
{
	// SetLayout must come before a text is first measured or drawn, as the empty layout made
	// without it is kept until the text changes.
	if (mLaidOutText != _Text)
	{
		const auto& layOut = State<TextLayout>().mLayOut;
		mLayout = layOut && !_Text.empty() ? layOut(_Text) : Layout();
		mLaidOutText = _Text;
	}
	return mLayout;
}

Bounds Text3D::pBounds() const
{
	Bounds bounds;
	for (const Glyph& glyph : LaidOut().mGlyphs)
	{
		bounds.Add(Vec3{glyph.mPlace.x, glyph.mPlace.y, 0.0f} * _Size);
		bounds.Add(Vec3{glyph.mPlace.Right(), glyph.mPlace.Top(), 0.0f} * _Size);
	}
	return bounds.IsEmpty() ? bounds : bounds.Transformed(pTransform().pShownMatrix());
}

void Text3D::Build(AirMesh& outMesh) const
{
	const Matrix place = pTransform().pShownMatrix();
	// Writes the whole text once. The shift is added before scaling, so 0.1 at a size of 0.3 moves
	// it by 0.03.
	const auto write = [&](Vec2 inShift, Color inColor) {
		const uint32_t color = AirMesh::Packed(inColor);
		for (const Glyph& glyph : LaidOut().mGlyphs)
		{
			const Rect at = glyph.mPlace, uv = glyph.mUv;
			const auto corner = [&](float x, float y, float u, float v) {
				return AirMesh::Vertex{place.Point(Vec3{x + inShift.x, y + inShift.y, 0.0f} * _Size), {u, v}, color, {}};
			};
			outMesh.AddQuad(corner(at.x, at.y, uv.x, uv.y), corner(at.Right(), at.y, uv.Right(), uv.y),
							corner(at.Right(), at.Top(), uv.Right(), uv.Top()), corner(at.x, at.Top(), uv.x, uv.Top()));
		}
	};
	// Eight shifted copies form the outline. They come first, so that the text itself, added last
	// in the same plane, is drawn over them. The outline's alpha is multiplied by the text's, so
	// both fade together.
	if (_Outline > 0.0f)
		for (const Vec2 way : {Vec2{1, 0}, Vec2{0.7f, 0.7f}, Vec2{0, 1}, Vec2{-0.7f, 0.7f}, Vec2{-1, 0}, Vec2{-0.7f, -0.7f}, Vec2{0, -1}, Vec2{0.7f, -0.7f}})
			write(way * _Outline, {_OutlineColor.r, _OutlineColor.g, _OutlineColor.b, _OutlineColor.a * _Color.a});
	write({}, _Color);
}

AssetOf<Material> Text3D::StandardMaterial() const
{
	const AssetOf<Texture>& glyphs = LaidOut().mTexture;
	// The material is replaced only when the glyphs come from another texture.
	if (!mMaterial || mMaterial->pMainTexture() != glyphs)
	{
		mMaterial = Material::Create("Unlit/See-through", "Text");
		mMaterial->pMainTexture(glyphs);
	}
	return mMaterial;
}
