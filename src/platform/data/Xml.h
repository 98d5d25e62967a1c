#pragma once

#include "platform/data/ReadContext.h"

#include <string>
#include <string_view>

/// Records as XML: the root is named after the class, each field is an element, and there are no attributes.
///
/// A list is an element whose children are named `string`, `int`, `float` or after their record. One marked FLAT is a
/// run of elements without a wrapper. Enumerations are names, flags "true" and "false". Missing elements keep their value.
namespace Xml
{
	/// Throws a `ReadError`, also when the root has another name than the class or the one given.
	void Read(std::string_view inText, const ClassInfo& inClass, void* outObject, std::string_view inRoot = {}, const std::string& inFile = {});
	template <class T>
	T Read(std::string_view inText, std::string_view inRoot = {}, const std::string& inFile = {})
	{
		T object{};
		Read(inText, T::StaticClass(), &object, inRoot, inFile);
		return object;
	}

	/// The declaration names the encoding; the text itself is UTF-8 in any case.
	std::string Write(const ClassInfo& inClass, const void* inObject, std::string_view inEncoding = "utf-8", std::string_view inRoot = {});
	template <class T>
	std::string Write(const T& inObject, std::string_view inEncoding = "utf-8", std::string_view inRoot = {})
	{
		return Write(T::StaticClass(), &inObject, inEncoding, inRoot);
	}
}
