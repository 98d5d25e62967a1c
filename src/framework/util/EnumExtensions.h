#pragma once

#include "framework/util/CollectionExtensions.h"
#include "platform/core/Text.h"

/// Texts for values of an enumeration: specialise `Of` where names aren't enough.
template <class E>
struct EnumDescription
{
	static std::string Of(E inValue)								{ return EnumName(inValue); }
};

template <class E>
std::string GetDescription(E inValue)								{ return EnumDescription<E>::Of(inValue); }

/// "KO Tournament" for `KOTournament`.
std::string SpacedName(const std::string& inName);
template <class E>
std::string Wodify(E inValue)										{ return SpacedName(EnumName(inValue)); }

namespace EnumUtilities
{
	/// All declared values; negative ones come last.
	template <class E>
	std::vector<E> GetAllValues()
	{
		std::vector<E> values;
		for (const EnumNames::Entry& entry : NamesOf<E>().Entries())
			values.push_back(static_cast<E>(entry.mValue));
		std::stable_partition(values.begin(), values.end(), [](E e) { return static_cast<int64_t>(e) >= 0; });
		return values;
	}

	template <class E> E GetRandomEnum()							{ return ArrayHelper::Random(GetAllValues<E>()); }
	template <class E> E GetRandomEnum(const std::vector<E>& inFrom) { return ArrayHelper::Random(inFrom); }
}

/// The value of a name, exact in case; the first one for an empty text. Throws when there is no such name.
template <class E>
E StringToEnum(std::string_view inName)
{
	if (inName.empty())
		return {};
	if (const auto value = EnumValue<E>(inName))
		return *value;
	throw std::invalid_argument("\"" + std::string(inName) + "\" is no " + std::string(TypeNameOf<E>()));
}

/// Several names with commas between them, for flags.
template <class E>
E StringToFlagsEnum(std::string_view inNames)
{
	int64_t flags = 0;
	for (const std::string& name : Split(inNames, ","))
		flags |= static_cast<int64_t>(StringToEnum<E>(Trim(name)));
	return static_cast<E>(flags);
}
