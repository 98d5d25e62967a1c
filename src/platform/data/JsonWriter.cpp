#include "platform/core/Dates.h"
#include "platform/core/Text.h"
#include "platform/data/FieldReader.h"
#include "platform/data/Json.h"

#include <charconv>
#include <cmath>

namespace
{
	class JsonWriter
	{
	public:
		std::string mText;

		void Record(const ClassInfo& inClass, const void* inObject);
		void Field(const FieldType& inType, const void* inField, bool inAsName);
		void Tree(const Value& inValue);

	private:
		void Separate()												// between members and entries
		{
			if (mText.back() != '{' && mText.back() != '[')
				mText += ',';
		}
		void Text(std::string_view inText);
		void Whole(int64_t inNumber);
		template <class F> void Number(F inNumber);
		void Floats(const float* inNumbers, size_t inCount);
		void Keys(const Curve& inCurve);
	};

	void JsonWriter::Text(std::string_view inText)
	{
		mText += '"';
		for (size_t at = 0; at < inText.size();)
		{
			const char c = inText[at];
			if (static_cast<unsigned char>(c) >= 0x80)				// half a character would make the whole text unreadable
			{
				AddCharacter(mText, NextCharacter(inText, at));
				continue;
			}
			++at;
			switch (c)
			{
				case '"':	mText += "\\\""; break;
				case '\\':	mText += "\\\\"; break;
				case '\n':	mText += "\\n"; break;
				case '\r':	mText += "\\r"; break;
				case '\t':	mText += "\\t"; break;
				default:
					if (c >= 0x20)
						mText += c;
					else
					{
						constexpr char digits[] = "0123456789abcdef";
						(mText += "\\u00") += {digits[c >> 4], digits[c & 15]};
					}
			}
		}
		mText += '"';
	}

	void JsonWriter::Whole(int64_t inNumber)
	{
		char text[24];
		mText.append(text, std::to_chars(text, text + sizeof text, inNumber).ptr);
	}

	/// With a point or an exponent, so that it is read as no whole number. JSON has no word for what isn't finite.
	template <class F>
	void JsonWriter::Number(F inNumber)
	{
		if (!std::isfinite(inNumber))
		{
			mText += "null";
			return;
		}
		char text[64];
		const std::string_view digits(text, static_cast<size_t>(std::to_chars(text, text + sizeof text, inNumber).ptr - text));
		mText += digits;
		if (digits.find_first_of(".e") == std::string_view::npos)
			mText += ".0";
	}

	void JsonWriter::Floats(const float* inNumbers, size_t inCount)
	{
		mText += '[';
		for (size_t i = 0; i < inCount; ++i)
		{
			Separate();
			Number(inNumbers[i]);
		}
		mText += ']';
	}

	void JsonWriter::Keys(const Curve& inCurve)
	{
		mText += '[';
		for (const Curve::Key& key : inCurve.mKeys)
		{
			Separate();
			mText += '[';
			for (const float number : {key.mTime, key.mValue, key.mIn, key.mOut})
			{
				Separate();
				if (std::isinf(number))
					Text("step");
				else
					Number(number);
			}
			mText += ']';
		}
		mText += ']';
	}

	void JsonWriter::Tree(const Value& inValue)
	{
		switch (inValue.pKind())
		{
			case ValueKind::None:		mText += "null"; break;
			case ValueKind::Bool:		mText += inValue.GetBool() ? "true" : "false"; break;
			case ValueKind::Whole:		Whole(inValue.GetWhole()); break;
			case ValueKind::Double:		Number(inValue.GetDouble()); break;
			case ValueKind::Text:		Text(inValue.GetText()); break;
			case ValueKind::Date:		Text(Dates::StoredText(inValue.GetDate())); break;
			case ValueKind::List:
				mText += '[';
				for (const Value& entry : inValue.GetList())
				{
					Separate();
					Tree(entry);
				}
				mText += ']';
				break;
			case ValueKind::Map:
				mText += '{';
				for (const auto& [name, entry] : inValue.GetMap())
				{
					Separate();
					Text(name);
					mText += ':';
					Tree(entry);
				}
				mText += '}';
				break;
		}
	}

	void JsonWriter::Field(const FieldType& inType, const void* inField, bool inAsName)
	{
		void* field = const_cast<void*>(inField);					// `mAt` serves readers and writers
		switch (inType.mKind)
		{
			case FieldKind::Bool:		mText += *static_cast<const bool*>(inField) ? "true" : "false"; break;
			case FieldKind::Whole:		Whole(inType.mGetWhole(inField)); break;
			case FieldKind::Float:
				if (inType.mSize == sizeof(float))
					Number(*static_cast<const float*>(inField));
				else
					Number(inType.mGetFloat(inField));
				break;
			case FieldKind::Text:		Text(*static_cast<const std::string*>(inField)); break;
			case FieldKind::Enum:
				if (inAsName)
					Text(inType.mNames().Name(inType.mGetWhole(inField)));
				else
					Whole(inType.mGetWhole(inField));
				break;
			case FieldKind::Vec2: case FieldKind::Vec3: case FieldKind::Vec4: case FieldKind::Quat: case FieldKind::Color: case FieldKind::Rect:
				Floats(static_cast<const float*>(inField), inType.mFloats);
				break;
			case FieldKind::Curve:		Keys(*static_cast<const Curve*>(inField)); break;
			case FieldKind::Value:		Tree(*static_cast<const Value*>(inField)); break;
			case FieldKind::Date:		Text(Dates::StoredText(*static_cast<const Date*>(inField))); break;
			case FieldKind::Record:		Record(inType.mClass(), inField); break;
			case FieldKind::Optional:
				if (inType.mCount(inField) == 0)
					mText += "null";
				else
					Field(*inType.mElement, inType.mAt(field, 0), inAsName);
				break;
			case FieldKind::List:
				mText += '[';
				for (size_t i = 0; i < inType.mCount(inField); ++i)
				{
					Separate();
					Field(*inType.mElement, inType.mAt(field, i), inAsName);
				}
				mText += ']';
				break;
			case FieldKind::Map:
				mText += '{';
				for (size_t i = 0; i < inType.mCount(inField); ++i)
				{
					Separate();
					const void* key = inType.mKeyAt(inField, i);
					if (inType.mKey->mKind == FieldKind::Text)
						Text(*static_cast<const std::string*>(key));
					else if (inType.mKey->mKind == FieldKind::Enum)
						Text(inType.mKey->mNames().Name(inType.mKey->mGetWhole(key)));
					else
						Text(std::to_string(inType.mKey->mGetWhole(key)));
					mText += ':';
					Field(*inType.mElement, inType.mAt(field, i), inAsName);
				}
				mText += '}';
				break;
			case FieldKind::Asset:
				if (const std::string path = inType.mGetPath(inField); path.empty())
					mText += "null";
				else
					Text(path);
				break;
			default:
				mText += "null";									// references mean nothing outside their scene
		}
	}

	void JsonWriter::Record(const ClassInfo& inClass, const void* inObject)
	{
		mText += '{';
		for (const Member& member : inClass.mFields)
		{
			if (!IsWritten(member))
				continue;
			const auto write = [&](const void* inValue) {
				if ((member.mMarks & Member::cSkipUnset) && Fields::IsUnset(*member.mType, inValue))
					return;
				Separate();
				Text(member.mName);
				mText += ':';
				Field(*member.mType, inValue, member.mMarks & Member::cAsName);
			};
			if (member.mKind == Member::Kind::Computed)
				member.mCompute(inObject, write);
			else
				write(member.In(inObject));
		}
		mText += '}';
	}
}

std::string Json::Write(const FieldType& inType, const void* inField)
{
	JsonWriter writer;
	writer.Field(inType, inField, false);
	return std::move(writer.mText);
}

std::string Json::Write(const ClassInfo& inClass, const void* inObject)
{
	JsonWriter writer;
	writer.Record(inClass, inObject);
	return std::move(writer.mText);
}
