#pragma once

#include "platform/core/EnumNames.h"
#include "platform/core/Maths.h"
#include "platform/core/Value.h"

#include <cstdint>
#include <initializer_list>
#include <optional>
#include <string>
#include <string_view>
#include <variant>
#include <vector>

struct TimeSpan;

// Texts are UTF-8. Numbers and dates are written and read in English forms, whatever the device's language.

/// Something that has a text: what `Format` and `ToText` take.
class Printable
{
public:
	Printable(std::nullptr_t = nullptr)								{ }
	Printable(bool inValue) : mData(inValue)						{ }
	Printable(float inValue) : mData(inValue)						{ }
	Printable(double inValue) : mData(inValue)						{ }
	template <class N> requires std::is_integral_v<N>
	Printable(N inValue) : mData(static_cast<int64_t>(inValue))		{ }
	Printable(char inCharacter) : mData(std::string(1, inCharacter))	{ }
	template <class E> requires std::is_enum_v<E>
	Printable(E inValue) : mData(EnumName(inValue))					{ }
	Printable(const char* inText) : mData(std::string(inText ? inText : "")) { }
	Printable(std::string_view inText) : mData(std::string(inText))	{ }
	Printable(std::string inText) : mData(std::move(inText))		{ }
	Printable(Date inDate) : mData(inDate)							{ }
	Printable(TimeSpan inSpan);
	Printable(Vec2 inVector);
	Printable(Vec3 inVector);
	Printable(Quat inRotation);
	Printable(Color inColor);
	Printable(const Value& inValue);

	std::string Text(std::string_view inPattern = {}) const;

private:
	struct Span { int64_t mTicks; };
	std::variant<std::monostate, bool, int64_t, float, double, std::string, Date, Span> mData;
};

/// Puts values into a pattern: "{0}", "{0:00}", "{0:D2}", "{0:0.0}", "{0:n0}", "{0,-35}{1,25:F}"; "{{" is a brace.
/// A broken pattern stays as it is; nothing is ever thrown.
std::string Format(std::string_view inPattern, std::initializer_list<Printable> inValues);
template <class... Args>
std::string Format(std::string_view inPattern, const Args&... inArgs)	{ return Format(inPattern, {Printable(inArgs)...}); }

/// "2.5", "5", "True", "(1.00, 2.50, 0.00)", "3/5/2020 2:07:09 PM"; or by a pattern of its own: "0.##", "N0", "D2", "hh:mm tt".
inline std::string ToText(const Printable& inValue, std::string_view inPattern = {})	{ return inValue.Text(inPattern); }

// Reading. None when the whole text, but for blanks around it, is no such thing.
std::optional<int64_t>	ParseWhole(std::string_view inText);
std::optional<double>	ParseNumber(std::string_view inText);		// "12", "-2.5", "1,234.5", "1e3"
std::optional<bool>		ParseBool(std::string_view inText);			// "true" and "false" in any case

// Parts
std::vector<std::string> Split(std::string_view inText, std::string_view inSeparator);		// keeps empty parts
std::string			Join(const std::vector<std::string>& inParts, std::string_view inSeparator);
std::string			Replace(std::string_view inText, std::string_view inOld, std::string_view inNew);
std::string_view	Trim(std::string_view inText);					// blanks, tabs and line ends

// Letters of all languages
std::string	ToLower(std::string_view inText);
std::string	ToUpper(std::string_view inText);
std::string	ToTitle(std::string_view inText);						// "Left Foot"; words all in capitals stay
bool		EqualsIgnoringCase(std::string_view a, std::string_view b);

enum class LetterKind { None, Upper, Lower, Title, Modifier, Other };	// Other: letters without case, as in Chinese or Arabic
LetterKind	KindOfLetter(char32_t inCharacter);

/// The character that begins at a byte, which then moves past it. Bytes that are no UTF-8 give U+FFFD one by one.
char32_t	NextCharacter(std::string_view inText, size_t& ioAt);
void		AddCharacter(std::string& ioText, char32_t inCharacter);
size_t		CountCharacters(std::string_view inText);

// For code that counts or changes UTF-16 units. Half a pair becomes U+FFFD.
std::u16string	ToUtf16(std::string_view inText);
std::string		ToUtf8(std::u16string_view inText);

double	RoundHalfEven(double inValue);								// to whole numbers: 2.5 and 1.5 give 2
