#pragma once

#include <string_view>

/// Name of a type with its namespaces, "Ui::Label"; also of types that are only declared.
template <class T>
constexpr std::string_view TypeNameOf()
{
	constexpr std::string_view text = __PRETTY_FUNCTION__;			// "... TypeNameOf() [T = Ui::Label]"
	constexpr size_t start = text.find("T = ") + 4;
	return text.substr(start, text.size() - start - 1);
}

/// The same without its namespaces, "Label".
constexpr std::string_view ShortName(std::string_view inTypeName)
{
	const size_t colon = inTypeName.substr(0, inTypeName.find('<')).rfind(':');
	return colon == std::string_view::npos ? inTypeName : inTypeName.substr(colon + 1);
}
