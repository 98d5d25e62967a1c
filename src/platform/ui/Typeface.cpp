#include "platform/ui/Typeface.h"

#include "platform/core/Log.h"
#include "platform/core/Service.h"
#include "platform/ui/Localization.h"

#include <ft2build.h>
#include FT_FREETYPE_H
#include FT_GLYPH_H
#include FT_OUTLINE_H
#include FT_STROKER_H

#include <hb.h>

#include <stdexcept>

static FT_Library Library()											// fonts may outlive all else: it is never closed
{
	static FT_Library library = [] {
		FT_Library made = nullptr;
		if (FT_Init_FreeType(&made))
			throw std::runtime_error("the font library can't start");
		return made;
	}();
	return library;
}

Typeface::Typeface(Bytes inBytes) : mBytes(std::move(inBytes))
{
	Open(hb_blob_create(reinterpret_cast<const char*>(mBytes.data()), static_cast<unsigned>(mBytes.size()), HB_MEMORY_MODE_READONLY, nullptr, nullptr), 0);
}

Typeface::Typeface(hb_blob_t* inBlob, int inFace)
{
	Open(inBlob, inFace);
}

std::shared_ptr<Typeface> Typeface::FromFile(const char* inPath, int inFace)
{
	hb_blob_t* blob = hb_blob_create_from_file_or_fail(inPath);		// maps it: only what is used costs memory
	return blob ? std::shared_ptr<Typeface>(new Typeface(blob, inFace)) : nullptr;
}

void Typeface::Open(hb_blob_t* inBlob, int inFace)
{
	static uint32_t sLastNumber = 0;
	mNumber = ++sLastNumber;

	unsigned length = 0;
	const char* data = hb_blob_get_data(inBlob, &length);
	if (FT_New_Memory_Face(Library(), reinterpret_cast<const FT_Byte*>(data), length, inFace, &mFace) || !FT_IS_SCALABLE(mFace))
	{
		if (mFace)
			FT_Done_Face(mFace);
		hb_blob_destroy(inBlob);
		throw std::runtime_error("expected a TrueType or OpenType font");
	}
	hb_face_t* face = hb_face_create(inBlob, static_cast<unsigned>(inFace));
	mShaper = hb_font_create(face);									// keeps face and blob
	mEm = static_cast<float>(hb_face_get_upem(face));
	hb_face_destroy(face);
	hb_blob_destroy(inBlob);
}

Typeface::~Typeface()
{
	FT_Done_Face(mFace);
	hb_font_destroy(mShaper);
}

bool Typeface::Has(char32_t inCharacter) const
{
	hb_codepoint_t glyph = 0;
	return hb_font_get_nominal_glyph(mShaper, inCharacter, &glyph) && glyph != 0;
}

void Typeface::Shape(std::string_view inText, size_t inFrom, size_t inTo, std::vector<ShapedGlyph>& outGlyphs) const
{
	static hb_buffer_t* const sBuffer = hb_buffer_create();
	hb_buffer_clear_contents(sBuffer);
	hb_buffer_add_utf8(sBuffer, inText.data(), static_cast<int>(inText.size()), static_cast<unsigned>(inFrom), static_cast<int>(inTo - inFrom));
	hb_buffer_set_direction(sBuffer, HB_DIRECTION_LTR);
	hb_buffer_guess_segment_properties(sBuffer);
	hb_shape(mShaper, sBuffer, nullptr, 0);

	unsigned count = 0;
	const hb_glyph_info_t* infos = hb_buffer_get_glyph_infos(sBuffer, &count);
	const hb_glyph_position_t* places = hb_buffer_get_glyph_positions(sBuffer, nullptr);
	for (unsigned i = 0; i < count; ++i)
		outGlyphs.push_back({this, infos[i].codepoint, infos[i].cluster, places[i].x_advance / mEm, Vec2{places[i].x_offset / mEm, places[i].y_offset / mEm}});
}

Typeface::Image Typeface::Draw(uint32_t inGlyph, float inPixelSize, float inShift, float inOutline) const
{
	Image image;
	if (FT_Set_Char_Size(mFace, 0, static_cast<FT_F26Dot6>(inPixelSize * 64.0f + 0.5f), 72, 72) ||
		FT_Load_Glyph(mFace, inGlyph, FT_LOAD_NO_BITMAP | FT_LOAD_TARGET_LIGHT))
		return image;

	FT_Glyph glyph = nullptr;
	if (mFace->glyph->format != FT_GLYPH_FORMAT_OUTLINE || FT_Get_Glyph(mFace->glyph, &glyph))
		return image;
	if (inOutline > 0.0f)
	{
		FT_Stroker stroker = nullptr;
		FT_Stroker_New(Library(), &stroker);
		FT_Stroker_Set(stroker, static_cast<FT_Fixed>(inOutline * 64.0f), FT_STROKER_LINECAP_ROUND, FT_STROKER_LINEJOIN_ROUND, 0);
		FT_Glyph_StrokeBorder(&glyph, stroker, false, true);
		FT_Stroker_Done(stroker);
	}
	FT_Vector shift{static_cast<FT_Pos>(inShift * 64.0f), 0};
	if (!FT_Glyph_To_Bitmap(&glyph, FT_RENDER_MODE_NORMAL, &shift, true))
	{
		const auto* drawn = reinterpret_cast<FT_BitmapGlyph>(glyph);
		const FT_Bitmap& bitmap = drawn->bitmap;
		image = {drawn->left, drawn->top, static_cast<int>(bitmap.width), static_cast<int>(bitmap.rows), {}};
		image.mPixels.reserve(bitmap.width * bitmap.rows);
		for (unsigned y = 0; y < bitmap.rows; ++y)
			image.mPixels.insert(image.mPixels.end(), bitmap.buffer + y * bitmap.pitch, bitmap.buffer + y * bitmap.pitch + bitmap.width);
	}
	FT_Done_Glyph(glyph);
	return image;
}

// Which font shows what ---------------------------------------------------------------------------------------------------

namespace
{
	constexpr const char* cStandard = "/usr/share/fonts/truetype/lato/Lato-Black.ttf";
	constexpr const char* cNoto = "/usr/share/fonts/truetype/noto/NotoSans-Bold.ttf";
	constexpr const char* cNotoEast = "/usr/share/fonts/opentype/noto/NotoSansCJK-Bold.ttc";

	struct FontState
	{
		AssetOf<Font> mStandard;
		std::shared_ptr<Typeface> mSystem, mSystemEast[2];			// for Chinese, for all others
		bool mLookedForSystem = false;
	};

	/// Chinese and Japanese write the same characters in different forms.
	const Typeface* SystemEast()
	{
		const std::string& language = Localization::pLanguage();
		const bool chinese = language.find("Chinese") != std::string::npos || language.find("中文") != std::string::npos;
		auto& face = State<FontState>().mSystemEast[chinese ? 0 : 1];
		if (!face)
			face = Typeface::FromFile(cNotoEast, chinese ? 2 : 0);
		return face.get();
	}

	const std::shared_ptr<Typeface>& System()
	{
		FontState& state = State<FontState>();
		if (!state.mSystem && !state.mLookedForSystem)
		{
			state.mSystem = Typeface::FromFile(cNoto);
			if (!state.mSystem)
				Log::Error("Expected the font Noto Sans at " + std::string(cNoto));
			state.mLookedForSystem = true;
		}
		return state.mSystem;
	}
}

AssetOf<Font> Font::FromBytes(std::string inName, Bytes inBytes)
{
	return Asset(std::move(inName), AssetKind::Font, std::make_shared<Typeface>(std::move(inBytes)));
}

AssetOf<Font> Font::pStandard()
{
	AssetOf<Font>& standard = State<FontState>().mStandard;
	if (!standard)
	{
		const std::shared_ptr<Typeface> face = Typeface::FromFile(cStandard);
		if (face || System())
			standard = Asset("Standard", AssetKind::Font, face ? face : System());
	}
	return standard;
}

void Font::pStandard(AssetOf<Font> inFont)		{ State<FontState>().mStandard = std::move(inFont); }

static const Typeface* Open(const AssetOf<Font>& inFont)
{
	return static_cast<const Typeface*>(inFont.Get());				// there is no other kind
}

const Typeface* FaceOf(const AssetOf<Font>& inFont)
{
	const Typeface* face = Open(inFont);
	return face ? face : Open(Font::pStandard());
}

const Typeface& FaceFor(char32_t inCharacter, const Typeface& inWished)
{
	if (inWished.Has(inCharacter))
		return inWished;
	for (const Typeface* face : {FaceOf({}), static_cast<const Typeface*>(System().get()), SystemEast()})
		if (face && face->Has(inCharacter))
			return *face;
	return inWished;
}
