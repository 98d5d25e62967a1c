#pragma once

#include <array>
#include <cstdint>
#include <optional>
#include <string>
#include <string_view>
#include <type_traits>
#include <utility>
#include <vector>

/// Names and values of one enumeration, read from what the compiler calls them. Made on first use.
/// Knows the values in `EnumText::cValues`.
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
	/// From -2 to 127, single bits, and those of some enumerations. Any other value needs a place here: without one it has no
	/// name, neither in files nor in the log, and nothing tells.
	constexpr auto cValues = [] {
		std::array<int64_t, 156> values{-2, -1, 200, 1000};
		size_t count = 4;
		for (int64_t value = 0; value < 128; ++value)
			values[count++] = value;
		for (int bit = 7; bit <= 30; ++bit)
			values[count++] = 1ll << bit;
		return values;
	}();

	template <class E, E... Values>
	constexpr std::string_view Text()								{ return __PRETTY_FUNCTION__; }

	template <class E, size_t... Places>
	EnumNames Read(std::index_sequence<Places...>)
	{
		return EnumNames(Text<E, static_cast<E>(cValues[Places])...>(), sizeof(E), std::is_signed_v<std::underlying_type_t<E>>);
	}
}

template <class E>
const EnumNames& NamesOf()
{
	static_assert(std::is_enum_v<E>);
	static const EnumNames names = EnumText::Read<E>(std::make_index_sequence<EnumText::cValues.size()>());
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
