#include "platform/data/Xml.h"

#include "platform/core/Dates.h"
#include "platform/core/Text.h"
#include "platform/data/FieldReader.h"
#include "platform/data/Json.h"

#include <pugixml.hpp>

// Vectors, maps and other fields that XML has no form for are written as JSON inside their element.

namespace
{
	bool IsPlain(FieldKind inKind)
	{
		return inKind == FieldKind::Bool || inKind == FieldKind::Whole || inKind == FieldKind::Float || inKind == FieldKind::Text ||
			   inKind == FieldKind::Enum || inKind == FieldKind::Date || inKind == FieldKind::Asset;
	}

	class XmlReader
	{
	public:
		XmlReader(std::string_view inText, const std::string& inFile) : mText(inText), mFile(inFile)	{ }

		[[noreturn]] void Fail(const std::string& inMessage, ptrdiff_t inOffset) const
		{
			const auto before = mText.substr(0, std::min(static_cast<size_t>(inOffset), mText.size()));
			throw ReadError(inMessage, Join(mPath, "."), mPath.empty() ? "" : mPath.back(), mObject, mFile,
							1 + static_cast<int>(std::count(before.begin(), before.end(), '\n')));
		}

		void Record(const pugi::xml_node& inNode, const ClassInfo& inClass, void* outObject)
		{
			const std::string around = std::exchange(mObject, std::string(inClass.mName));
			mPath.push_back(inNode.name());
			for (const Member& member : inClass.mFields)
			{
				const std::string name(member.mName);
				const pugi::xml_node element = inNode.child(name.c_str());
				if (!element || !IsRead(member, {}))
					continue;
				void* field = member.In(outObject);
				if (!(member.mMarks & Member::cFlat))
				{
					Field(element, *member.mType, field);
					continue;
				}
				member.mType->mClear(field);
				for (const pugi::xml_node& each : inNode.children(name.c_str()))
					Field(each, *member.mType->mElement, member.mType->mAdd(field));
			}
			mPath.pop_back();
			mObject = around;
		}

	private:
		void Field(const pugi::xml_node& inNode, const FieldType& inType, void* outField)
		{
			if (inType.mKind == FieldKind::Record)
				return Record(inNode, inType.mClass(), outField);
			if (inType.mKind == FieldKind::Optional)
				return Field(inNode, *inType.mElement, inType.mAdd(outField));

			mPath.push_back(inNode.name());
			if (inType.mKind == FieldKind::List)
			{
				inType.mClear(outField);
				for (const pugi::xml_node& entry : inNode.children())
					if (entry.type() == pugi::node_element)
						Field(entry, *inType.mElement, inType.mAdd(outField));
			}
			else
				Put(inNode, inType, outField);
			mPath.pop_back();
		}

		void Put(const pugi::xml_node& inNode, const FieldType& inType, void* outField)
		{
			std::string problem;
			const std::string text = inNode.text().get();
			if (IsPlain(inType.mKind))
				problem = PutValue(text, inType, outField, {});
			else
			{
				ReadContext context;
				context.mOnError = [&](const ReadError& e) { problem = e.what(); };
				Json::Read(text, inType, outField, context);
			}
			if (!problem.empty())
				Fail(problem, inNode.offset_debug());
		}

		std::string_view mText;
		const std::string& mFile;
		std::vector<std::string> mPath;
		std::string mObject;
	};

	class XmlWriter
	{
	public:
		void Record(std::string_view inName, const ClassInfo& inClass, const void* inObject)
		{
			Line("<", inName, ">");
			++mDepth;
			for (const Member& member : inClass.mFields)
			{
				const auto write = [&](const void* inValue) {
					if ((member.mMarks & Member::cSkipUnset) && Fields::IsUnset(*member.mType, inValue))
						return;
					if (member.mMarks & Member::cFlat)
						Entries(*member.mType, inValue, member.mName);
					else
						Field(member.mName, *member.mType, inValue);
				};
				if (IsWritten(member) && member.mKind == Member::Kind::Computed)
					member.mCompute(inObject, write);
				else if (IsWritten(member))
					write(member.In(inObject));
			}
			--mDepth;
			Line("</", inName, ">");
		}

		std::string mText;

	private:
		void Line(std::string_view inStart, std::string_view inName, std::string_view inEnd)
		{
			mText.append(static_cast<size_t>(mDepth) * 2, ' ');
			((mText += inStart) += inName) += inEnd;
			mText += '\n';
		}

		void Field(std::string_view inName, const FieldType& inType, const void* inField)
		{
			if (inType.mKind == FieldKind::Record)
				Record(inName, inType.mClass(), inField);
			else if (inType.mKind == FieldKind::Optional)
				Entries(inType, inField, inName);					// one or none
			else if (inType.mKind == FieldKind::List)
			{
				Line("<", inName, ">");
				++mDepth;
				Entries(inType, inField, EntryName(*inType.mElement));
				--mDepth;
				Line("</", inName, ">");
			}
			else
				Line("<" + std::string(inName) + ">", Escaped(Text(inType, inField)), "</" + std::string(inName) + ">");
		}

		void Entries(const FieldType& inList, const void* inField, std::string_view inName)
		{
			for (size_t i = 0; i < inList.mCount(inField); ++i)
				Field(inName, *inList.mElement, inList.mAt(const_cast<void*>(inField), i));
		}

		static std::string_view EntryName(const FieldType& inType)
		{
			switch (inType.mKind)
			{
				case FieldKind::Text:		return "string";
				case FieldKind::Bool:		return "boolean";
				case FieldKind::Whole:		return inType.mSize == 8 ? "long" : "int";
				case FieldKind::Float:		return inType.mSize == 8 ? "double" : "float";
				case FieldKind::Record:		return inType.mClass().mName;
				default:					return "item";
			}
		}

		static std::string Text(const FieldType& inType, const void* inField)
		{
			switch (inType.mKind)
			{
				case FieldKind::Text:		return *static_cast<const std::string*>(inField);
				case FieldKind::Enum:		return inType.mNames().Name(inType.mGetWhole(inField));
				case FieldKind::Date:		return Dates::StoredText(*static_cast<const Date*>(inField));
				case FieldKind::Asset:		return inType.mGetPath(inField);
				case FieldKind::Float:		return inType.mSize == sizeof(float) ? ToText(*static_cast<const float*>(inField)) : ToText(inType.mGetFloat(inField));
				default:					return Json::Write(inType, inField);
			}
		}

		static std::string Escaped(std::string_view inText)
		{
			std::string text;
			for (const char c : inText)
				if (c == '<' || c == '>' || c == '&')
					text += c == '<' ? "&lt;" : c == '>' ? "&gt;" : "&amp;";
				else if (static_cast<unsigned char>(c) < 0x20 && c != '\n' && c != '\t')
					text += Format("&#{0};", static_cast<int>(c));
				else
					text += c;
			return text;
		}

		int mDepth = 0;
	};
}

void Xml::Read(std::string_view inText, const ClassInfo& inClass, void* outObject, std::string_view inRoot, const std::string& inFile)
{
	XmlReader reader(inText, inFile);
	pugi::xml_document document;
	const auto result = document.load_buffer(inText.data(), inText.size(), pugi::parse_default | pugi::parse_ws_pcdata_single);
	if (!result)
		reader.Fail(result.description(), result.offset);
	const pugi::xml_node root = document.document_element();
	const std::string_view name = inRoot.empty() ? inClass.mName : inRoot;
	if (root.name() != name)
		reader.Fail("expected the element " + std::string(name) + ", got " + root.name(), root.offset_debug());
	reader.Record(root, inClass, outObject);
}

std::string Xml::Write(const ClassInfo& inClass, const void* inObject, std::string_view inEncoding, std::string_view inRoot)
{
	XmlWriter writer;
	writer.mText = Format("<?xml version=\"1.0\" encoding=\"{0}\"?>\n", inEncoding);
	writer.Record(inRoot.empty() ? inClass.mName : inRoot, inClass, inObject);
	return std::move(writer.mText);
}
