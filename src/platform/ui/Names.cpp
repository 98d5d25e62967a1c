#include "platform/ui/Names.h"

#include "platform/core/Text.h"
#include "platform/ui/TextLayout.h"

static constexpr char32_t cNoBreak = 0x2060;						// takes no room
static constexpr char32_t cBlank = 0x00A0;							// no line breaks at it

/// Blanks of all widths, and what only joins its neighbours.
static bool IsUnseen(char32_t c)
{
	constexpr std::u32string_view others = U" \u00A0\u00AD\u034F\u115F\u1160\u1680\u3000\u3164\uFEFF\uFFA0";
	return (c >= 0x2000 && c <= 0x200F) || (c >= 0x2028 && c <= 0x202F) || (c >= 0x205F && c <= 0x206F) || others.find(c) != others.npos;
}

bool Names::CanBeRead(std::string_view inName)
{
	const Typeface* standard = FaceOf({});
	bool isSeen = false;
	for (size_t i = 0; i < inName.size();)
	{
		const char32_t letter = NextCharacter(inName, i);
		if (IsUnseen(letter))
			continue;
		if (standard && !FaceFor(letter, *standard).Has(letter))
			return false;
		isSeen = true;
	}
	return isSeen;
}

std::string Names::AsWritten(std::string_view inName)
{
	std::string name;
	for (size_t i = 0; i < inName.size(); ++i)
	{
		if (inName[i] == ' ')
			AddCharacter(name, cBlank);
		else
			name += inName[i];
		if (inName[i] == '-' || IsColorCode(inName, i))
			AddCharacter(name, cNoBreak);
	}
	return name;
}
