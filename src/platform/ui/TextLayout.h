#pragma once

#include "platform/ui/Label.h"
#include "platform/ui/Typeface.h"

/// A text in its lines. Lengths are parts of the font's size until `mSize` is multiplied in; y runs down from the top.
struct TextLayout
{
	static constexpr float cLine = 1.2f;							// from one line to the next
	static constexpr uint32_t cOwnColor = ~0u;

	struct Glyph
	{
		const Typeface* mFace;
		uint32_t mId;
		Vec2 mPen;													// x from the line's start, y up from the baseline
		uint32_t mColor;											// 0xRRGGBB, or `cOwnColor`
	};
	struct Line
	{
		size_t mFirst = 0, mEnd = 0;								// glyphs
		float mWidth = 0.0f;
	};

	std::vector<Glyph> mGlyphs;
	std::vector<Line> mLines;
	float mSize = 0.0f;												// units; smaller than the wished one when the text was made to fit
	std::string mProcessed;											// with a "\n" at each break

	Vec2 pExtent() const;											// units
};

struct TextStyle
{
	const Typeface* mFace = nullptr;
	float mSize = 32.0f;
	bool mCapitals = false;
	TextFit mFit = TextFit::Free;
	Vec2 mBox;														// units, for `Shrink` and `Grow`
};

bool IsColorCode(std::string_view inText, size_t inAt);				// "[rrggbb]" stands there

TextLayout LayOut(const std::string& inText, const TextStyle& inStyle);
