#pragma once

#include "platform/core/Maths.h"
#include "platform/ui/Font.h"

#include <string_view>

struct FT_FaceRec_;
struct FT_GlyphSlotRec_;
struct hb_blob_t;
struct hb_font_t;

/// One glyph of a shaped text, in parts of the font's size (em).
struct ShapedGlyph
{
	const class Typeface* mFace = nullptr;
	uint32_t mId = 0;
	uint32_t mByte = 0;												// where its characters begin in the text
	float mAdvance = 0.0f;
	Vec2 mOffset;
};

/// A font file that is open: shapes texts and draws glyphs. For this folder.
class Typeface final : public Font
{
public:
	explicit Typeface(Bytes inBytes);								// throws when they are no font
	/// From a file that the system has; collections hold several faces.
	static std::shared_ptr<Typeface> FromFile(const char* inPath, int inFace = 0);
	~Typeface() override;

	bool	Has(char32_t inCharacter) const override;
	size_t	pMemory() const override								{ return mBytes.size(); }
	uint32_t pNumber() const										{ return mNumber; }			// never used again by another face

	/// Adds the glyphs of a part of the text; the rest counts as its surroundings.
	void	Shape(std::string_view inText, size_t inFrom, size_t inTo, std::vector<ShapedGlyph>& outGlyphs) const;

	/// A glyph in pixels, one byte each, rows from the top. An outline widens it on all sides.
	struct Image
	{
		int mLeft = 0, mTop = 0;									// from the pen to the upper left corner, y up
		int mWidth = 0, mHeight = 0;
		std::vector<uint8_t> mPixels;
	};
	Image	Draw(uint32_t inGlyph, float inPixelSize, float inShift /* to the right, below one pixel */, float inOutline) const;

private:
	Typeface(hb_blob_t* inBlob, int inFace);
	void Open(hb_blob_t* inBlob, int inFace);

	Bytes mBytes;
	uint32_t mNumber;
	FT_FaceRec_* mFace = nullptr;
	hb_font_t* mShaper = nullptr;
	float mEm = 1000.0f;
};

/// The face that shows a character: the wished one, else the first fall-back that has it, else the wished one's box.
const Typeface& FaceFor(char32_t inCharacter, const Typeface& inWished);
const Typeface* FaceOf(const AssetOf<Font>& inFont);				// the standard one for none; none when the system has no fonts
