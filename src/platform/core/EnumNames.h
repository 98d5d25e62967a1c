#pragma once

#include <cstdint>
#include <optional>
#include <string>
#include <string_view>
#include <type_traits>
#include <utility>
#include <vector>

/// Names and values of one enumeration, read from what the compiler calls them. Made on first use.
/// Knows values from -2 to 127, single bits, and 1000.
class EnumNames
{
public:
	struct Entry { int64_t mValue; std::string mName; };

	EnumNames(std::string_view inCompilerText, size_t inSize, bool inIsSigned);		// size in bytes of the enumeration

	const std::vector<Entry>& Entries() const						{ return mEntries; }		// in order of value
	std::string Name(int64_t inValue) const;						// the digits when it has none
	std::optional<int64_t> Value(std::string_view inName) const;	// exact in case

private:
	std::vector<Entry> mEntries;
};

namespace EnumText
{
	template <class E, E... Values>
	constexpr std::string_view Text()								{ return __PRETTY_FUNCTION__; }

	template <class E, int64_t... Numbers>
	EnumNames Read(std::integer_sequence<int64_t, Numbers...>)
	{
		return EnumNames(Text<E, static_cast<E>(-2), static_cast<E>(-1), static_cast<E>(1000), static_cast<E>(Numbers)...,
							 static_cast<E>(1ll << 7), static_cast<E>(1ll << 8), static_cast<E>(1ll << 9), static_cast<E>(1ll << 10),
							 static_cast<E>(1ll << 11), static_cast<E>(1ll << 12), static_cast<E>(1ll << 13), static_cast<E>(1ll << 14),
							 static_cast<E>(1ll << 15), static_cast<E>(1ll << 16), static_cast<E>(1ll << 17), static_cast<E>(1ll << 18),
							 static_cast<E>(1ll << 19), static_cast<E>(1ll << 20), static_cast<E>(1ll << 21), static_cast<E>(1ll << 22),
							 static_cast<E>(1ll << 23), static_cast<E>(1ll << 24), static_cast<E>(1ll << 25), static_cast<E>(1ll << 26),
							 static_cast<E>(1ll << 27), static_cast<E>(1ll << 28), static_cast<E>(1ll << 29), static_cast<E>(1ll << 30)>(),
						 sizeof(E), std::is_signed_v<std::underlying_type_t<E>>);
	}
}

template <class E>
const EnumNames& NamesOf()
{
	static_assert(std::is_enum_v<E>);
	static const EnumNames names = EnumText::Read<E>(std::make_integer_sequence<int64_t, 128>());
	return names;
}

/// The name of a value, or its digits when it has none.
template <class E>
std::string EnumName(E inValue)										{ return NamesOf<E>().Name(static_cast<int64_t>(inValue)); }

/// The value of a name, exact in case.
template <class E>
std::optional<E> EnumValue(std::string_view inName)
{
	const auto value = NamesOf<E>().Value(inName);
	return value ? std::optional(static_cast<E>(*value)) : std::nullopt;
}
