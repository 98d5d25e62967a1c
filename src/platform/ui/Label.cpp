#include "platform/ui/Label.h"

#include "platform/core/Service.h"
#include "platform/render/Texture.h"
#include "platform/ui/Brush.h"
#include "platform/ui/GlyphCache.h"
#include "platform/ui/Localization.h"
#include "platform/ui/TextLayout.h"
#include "platform/ui/UiScreen.h"

REGISTER(Label)

namespace
{
	struct LabelState
	{
		GlyphCache mGlyphs{"Glyphs", 2048};
	};

	GlyphCache& Glyphs()
	{
		return State<LabelState>().mGlyphs;
	}
}

uint32_t Label::pGlyphEdition()		{ return Glyphs().pEdition(); }

Label::Label() = default;
Label::~Label() = default;

void Label::Changed()
{
	Widget::Changed();
	mLayout.reset();
}

const TextLayout& Label::LaidOut() const
{
	if (!mLayout || mFace != FaceOf(_Font))							// the standard font may have changed
	{
		mFace = FaceOf(_Font);
		const Vec2 box{static_cast<float>(_Width), static_cast<float>(_Height)};
		mLayout = std::make_unique<TextLayout>(LayOut(_Text, {mFace, _FontSize, _Capitals, _Fit, box}));
	}
	return *mLayout;
}

void Label::UpdateSize() const
{
	if (_Fit == TextFit::Shrink)
		return;
	const Vec2 extent = LaidOut().pExtent();
	_Height = static_cast<int>(std::ceil(extent.y));
	if (_Fit == TextFit::Free)
		_Width = static_cast<int>(std::ceil(extent.x));
}

std::string Label::pProcessedText() const	{ return LaidOut().mProcessed; }
Vec2 Label::pTextSize() const				{ return LaidOut().pExtent(); }

/// The size at which glyphs are drawn for a text that moves: while it grows or shrinks, not every size in between.
static float SizeInMotion(float inWished, float inLast)
{
	if (inLast > 0.0f && inWished <= inLast * 1.1f && inWished >= inLast * 0.5f)
		return inLast;
	return std::pow(1.25f, std::ceil(std::log(inWished) / std::log(1.25f)));
}

void Label::Draw(Brush& inBrush) const
{
	const TextLayout& layout = LaidOut();
	GlyphCache& glyphs = Glyphs();
	const Matrix& matrix = inBrush.pMatrix();
	const float scale = std::max(Vec2{matrix.m[0][0], matrix.m[0][1]}.Length(), Vec2{matrix.m[1][0], matrix.m[1][1]}.Length());
	const float wished = layout.mSize * scale * UiScreen::pPixelsPerUnit();
	if (layout.mGlyphs.empty() || wished < 1.0f)
		return;

	inBrush.DependsOnGlyphs(glyphs.pEdition());
	inBrush.pTexture(glyphs.pTexture());
	const float pixelSize = inBrush.pMoving() ? SizeInMotion(wished, mLastPixelSize) : wished;
	mLastPixelSize = pixelSize;
	const float pixels = pixelSize / layout.mSize;					// for a unit of the label
	// At rest, neither turned nor mirrored, glyphs lie on the screen's pixels: their edges are sharp.
	const bool onPixels = !inBrush.pMoving() && matrix.m[0][1] == 0.0f && matrix.m[1][0] == 0.0f && matrix.m[0][0] > 0.0f &&
						  std::abs(matrix.m[0][0] - matrix.m[1][1]) < 0.001f * scale;

	const Rect box = LocalBounds();
	const Vec2 pivot = PartOf(_Pivot);
	const float across = _Align == TextAlign::AsPivot ? pivot.x : static_cast<float>(static_cast<int>(_Align) - 1) * 0.5f;
	const float top = box.y + box.mHeight * pivot.y + layout.pExtent().y * (1.0f - pivot.y);
	constexpr float cBaseline = 0.957f;								// below the line's top: capitals then stand in its middle

	const auto draw = [&](float inOutline, Color inColor, bool inCodes) {
		for (size_t l = 0; l < layout.mLines.size(); ++l)
		{
			const TextLayout::Line& line = layout.mLines[l];
			const Vec2 start{box.x + (box.mWidth - line.mWidth * layout.mSize) * across,
							 top - (static_cast<float>(l) * TextLayout::cLine + cBaseline) * layout.mSize};
			for (size_t g = line.mFirst; g < line.mEnd; ++g)
			{
				const TextLayout::Glyph& glyph = layout.mGlyphs[g];
				const Color color = inCodes && glyph.mColor != TextLayout::cOwnColor ? Color::FromHex(glyph.mColor) : inColor;
				const Vec2 pen = start + glyph.mPen * layout.mSize;
				if (onPixels)
				{
					const Vec2 pixel = UiScreen::ToPixels({matrix.m[0][0] * pen.x + matrix.m[3][0], matrix.m[1][1] * pen.y + matrix.m[3][1]});
					const float x = std::floor(pixel.x * GlyphCache::cShifts + 0.5f) / GlyphCache::cShifts, whole = std::floor(x);
					const auto& place = glyphs.Find(*glyph.mFace, glyph.mId, pixelSize, static_cast<int>((x - whole) * GlyphCache::cShifts), inOutline * pixels);
					const Vec2 corner = UiScreen::FromPixels({whole + place.mLeft, std::round(pixel.y) + place.mTop - place.mHeight});
					const float unit = 1.0f / UiScreen::pPixelsPerUnit();
					inBrush.WorldQuad({corner.x, corner.y, place.mWidth * unit, place.mHeight * unit}, place.mUv, color);
				}
				else
				{
					const auto& place = glyphs.Find(*glyph.mFace, glyph.mId, pixelSize, 0, inOutline * pixels);
					inBrush.Quad({pen.x + place.mLeft / pixels, pen.y + (place.mTop - place.mHeight) / pixels, place.mWidth / pixels, place.mHeight / pixels}, place.mUv, color);
				}
			}
		}
	};
	if (_Outline > 0.0f)
		draw(_Outline, _OutlineColor, false);
	draw(0.0f, Color{_Color.r, _Color.g, _Color.b}, true);
}
