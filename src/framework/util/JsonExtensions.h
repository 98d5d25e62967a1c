#pragma once

#include "platform/data/Json.h"

/// Writes a record, list or map as one line of JSON.
template <class T>
std::string ToJson(const T& inObject)								{ return Json::Write(inObject); }

/// What `FromJson` reads with: each member that doesn't fit is an exception line and keeps its default.
ReadContext JsonSettings();

/// A new object from its JSON text; none when the text can't be read at all.
template <class T>
std::optional<T> FromJson(std::string_view inText)					{ return Json::Read<T>(inText, JsonSettings()); }

/// Reads objects whose class depends on what they hold. T has a virtual `GetClass`.
template <class T>
class JsonCreationConverter
{
public:
	virtual ~JsonCreationConverter() = default;

	/// None for a null, or when nobody knows the class.
	std::unique_ptr<T> ReadJson(const Value& inValue) const
	{
		auto object = inValue.IsNone() ? nullptr : Create(inValue);
		if (object)
			ReadMembers(inValue, object->GetClass(), dynamic_cast<void*>(object.get()), JsonSettings());
		return object;
	}
	static bool CanConvert(const ClassInfo& inClass)				{ return inClass.Is(T::StaticClass()); }

protected:
	/// A new, empty object of the class that fits these members.
	virtual std::unique_ptr<T> Create(const Value& inObject) const = 0;
};
