#pragma once

#include "platform/data/Asset.h"

/// The letters of a typeface. As an asset it is a font file (TrueType or OpenType).
///
/// Characters that it lacks are taken from the fall-back fonts, one after the other.
class Font : public AssetObject
{
public:
	/// Throws when the bytes are no font.
	static AssetOf<Font> FromBytes(std::string inName, Bytes inBytes);

	/// For labels that name no font. Until one is set: Noto Sans Bold of the system.
	static AssetOf<Font> pStandard();
	static void		pStandard(AssetOf<Font> inFont);
	/// Asked for whatever the label's font lacks, before those of the system.
	static void		AddFallback(AssetOf<Font> inFont);

	/// Whether it can show a character itself; for checks of texts against fonts.
	virtual bool	Has(char32_t inCharacter) const = 0;
};
