#pragma once

#include "platform/data/ReadContext.h"

#include <optional>
#include <string>
#include <string_view>

/// Texts of JSON, read and written by the field lists of classes.
///
/// Members are found by name; what a text doesn't hold keeps its value. Numbers, flags and their texts stand for each
/// other. Enumerations are names or numbers, dates ISO 8601. Vectors are lists of numbers, [x, y, z]; so are rotations
/// (four numbers, or three angles in degrees), colours ([r, g, b] or [r, g, b, a], also "#RRGGBB" and "RRGGBBAA"),
/// rectangles [x, y, width, height] and curves (a list of keys [time, value] or [time, value, slope before, slope after]).
namespace Json
{
	/// Throws a `ReadError`. Numbers without point and exponent are whole ones.
	Value	Parse(std::string_view inText, const std::string& inFile = {});

	/// Fills a field. False when the text is no JSON, or strict reading failed; the error has been reported then.
	bool	Read(std::string_view inText, const FieldType& inType, void* outField, const ReadContext& inContext = {});

	/// A record, list, map or `Value`; none when it can't be read.
	template <class T>
	std::optional<T> Read(std::string_view inText, const ReadContext& inContext = {})
	{
		T object{};
		return Read(inText, cFieldType<T>, &object, inContext) ? std::optional<T>(std::move(object)) : std::nullopt;
	}

	/// One line, members in field order, computed ones too, absent ones as null.
	std::string Write(const FieldType& inType, const void* inField);
	std::string Write(const ClassInfo& inClass, const void* inObject);
	template <class T>
	std::string Write(const T& inObject)							{ return Write(cFieldType<T>, &inObject); }

	/// The line on which a value of a text begins; 0 when there is none.
	int		LineOf(std::string_view inText, std::string_view inPath);
}

/// Reads one value into one field. False when it didn't fit, which has been reported; the field keeps its value then.
bool ReadValue(const Value& inValue, const FieldType& inType, void* outField, const ReadContext& inContext);

/// Fills the members of a record from a map. False when one didn't fit.
bool ReadMembers(const Value& inMap, const ClassInfo& inClass, void* outObject, const ReadContext& inContext);
