#pragma once

#include "platform/core/Maths.h"
#include "platform/ui/Typeface.h"

#include <array>
#include <unordered_map>

class Texture;

/// Pictures of glyphs at the size in which they reach the screen, in one texture. For this folder.
class GlyphCache
{
public:
	GlyphCache(std::string inName, int inSize) : mName(std::move(inName)), mSize(inSize) { }		// pixels a side

	struct Place
	{
		float mLeft = 0.0f, mTop = 0.0f;							// pixels from the pen, y up
		float mWidth = 0.0f, mHeight = 0.0f;						// 0 for blanks
		Rect mUv;
	};
	static constexpr int cShifts = 4;								// a pen stands on a quarter of a pixel

	const Place&	Find(const Typeface& inFace, uint32_t inGlyph, float inPixelSize, int inShift = 0, float inOutline = 0.0f);

	const AssetOf<Texture>& pTexture();

	/// Changes when the texture was full and begun anew: all that was found before is void then.
	uint32_t		pEdition() const								{ return mEdition; }

private:
	void			BeginAnew();
	bool			MakeRoom(int inWidth, int inHeight, int& outX, int& outY);

	std::string mName;
	AssetOf<Texture> mTexture;
	std::unordered_map<uint64_t, Place> mPlaces;
	int mSize;
	int mX = 0, mY = 0, mRowHeight = 0;								// where the next one goes
	uint32_t mEdition = 1;
	double mBegun = 0.0;											// real time
};
