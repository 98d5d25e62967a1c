#pragma once

#include "platform/data/Asset.h"

/// The letters of a typeface. As an asset it is a font file (TrueType or OpenType).
///
/// Characters that it lacks are taken from the standard font, then from those of the system.
class Font : public AssetObject
{
public:
	/// Throws when the bytes are no font.
	static AssetOf<Font> FromBytes(std::string inName, Bytes inBytes);

	/// For labels that name no font. Until one is set: Lato Black of the system, or Noto Sans Bold.
	static AssetOf<Font> pStandard();
	static void		pStandard(AssetOf<Font> inFont);

	/// Whether it can show a character itself; for checks of texts against fonts.
	virtual bool	Has(char32_t inCharacter) const = 0;
};
