#include "common/Source.h"

#include <fmt/format.h>

#include <charconv>
#include <fstream>
#include <sstream>

/// Reads strict JSON and notes the line of each value.
class SourceParser
{
public:
	SourceParser(const std::string& inText, const std::string& inFile) : mText(inText), mFile(std::make_shared<const std::string>(inFile)) { }

	Source Document()
	{
		Source value = Any();
		if (Next() != '\0')
			Fail("nothing more was expected");
		return value;
	}

private:
	[[noreturn]] void Fail(const std::string& inWhat) const			{ throw SourceError(fmt::format("{}:{}: {}", *mFile, mLine, inWhat)); }

	char Next()														// past blanks; 0 at the end
	{
		for (; mAt < mText.size() && (mText[mAt] == ' ' || mText[mAt] == '\t' || mText[mAt] == '\r' || mText[mAt] == '\n'); ++mAt)
			mLine += mText[mAt] == '\n';
		return mAt < mText.size() ? mText[mAt] : '\0';
	}

	void Take(char inMark)
	{
		if (Next() != inMark)
			Fail(fmt::format("expected '{}'", inMark));
		++mAt;
	}

	bool TakeWord(std::string_view inWord)
	{
		if (mText.compare(mAt, inWord.size(), inWord) != 0)
			return false;
		mAt += inWord.size();
		return true;
	}

	Source Any()
	{
		const char next = Next();
		Source value;
		value.mLine = mLine;
		value.mFile = mFile;
		if (next == '{' || next == '[')
			Entries(value, next == '{' ? '}' : ']');
		else if (next == '"')
			value.mKind = Source::Kind::Text, value.mText = Text();
		else if (TakeWord("true"))
			value.mKind = Source::Kind::Bool, value.mNumber = 1.0;
		else if (TakeWord("false"))
			value.mKind = Source::Kind::Bool;
		else if (!TakeWord("null"))
			Number(value);
		return value;
	}

	void Entries(Source& outValue, char inEnd)
	{
		outValue.mKind = inEnd == '}' ? Source::Kind::Map : Source::Kind::List;
		++mAt;
		if (Next() == inEnd)
		{
			++mAt;
			return;
		}
		for (;;)
		{
			if (inEnd == '}')
			{
				if (Next() != '"')
					Fail("expected a name in quotes");
				std::string key = Text();
				if (outValue.Find(key))
					Fail(fmt::format("\"{}\" stands here twice", key));
				outValue.mKeys.push_back(std::move(key));
				Take(':');
			}
			outValue.mEntries.push_back(Any());
			if (Next() != ',')
				break;
			++mAt;
		}
		Take(inEnd);
	}

	void Number(Source& outValue)
	{
		const size_t end = std::min(mText.find_first_not_of("+-.0123456789eE", mAt), mText.size());
		outValue.mKind = Source::Kind::Number;
		outValue.mText = mText.substr(mAt, end - mAt);
		const auto [stop, error] = std::from_chars(outValue.mText.data(), outValue.mText.data() + outValue.mText.size(), outValue.mNumber);
		if (outValue.mText.empty() || error != std::errc{} || stop != outValue.mText.data() + outValue.mText.size())
			Fail("expected a value");
		mAt = end;
	}

	unsigned HexDigits()
	{
		unsigned value = 0;
		const char* const start = mText.data() + mAt;
		if (mAt + 4 > mText.size() || std::from_chars(start, start + 4, value, 16).ptr != start + 4)
			Fail("expected four hexadecimal digits after \\u");
		mAt += 4;
		return value;
	}

	void AddCharacter(std::string& outText, unsigned inCode)
	{
		if (inCode < 0x80)
			outText += static_cast<char>(inCode);
		else if (inCode < 0x800)
			outText += {static_cast<char>(0xC0 | inCode >> 6), static_cast<char>(0x80 | (inCode & 63))};
		else if (inCode < 0x10000)
			outText += {static_cast<char>(0xE0 | inCode >> 12), static_cast<char>(0x80 | (inCode >> 6 & 63)), static_cast<char>(0x80 | (inCode & 63))};
		else
			outText += {static_cast<char>(0xF0 | inCode >> 18), static_cast<char>(0x80 | (inCode >> 12 & 63)),
						static_cast<char>(0x80 | (inCode >> 6 & 63)), static_cast<char>(0x80 | (inCode & 63))};
	}

	std::string Text()
	{
		std::string text;
		for (++mAt;; ++mAt)
		{
			if (mAt >= mText.size() || mText[mAt] == '\n')
				Fail("the text has no end in its line");
			if (mText[mAt] == '"')
				break;
			if (mText[mAt] != '\\')
			{
				text += mText[mAt];
				continue;
			}
			static constexpr std::string_view cMarks = "\"\\/bfnrt", cMeant = "\"\\/\b\f\n\r\t";
			const char mark = ++mAt < mText.size() ? mText[mAt] : '\0';
			if (const size_t known = cMarks.find(mark); known != std::string_view::npos)
				text += cMeant[known];
			else if (mark == 'u')
			{
				++mAt;
				unsigned code = HexDigits();
				if (code >= 0xD800 && code < 0xDC00 && TakeWord("\\u"))	// two halves of one character
					code = 0x10000 + ((code - 0xD800) << 10) + (HexDigits() - 0xDC00);
				AddCharacter(text, code);
				--mAt;
			}
			else
				Fail("unknown character after \\");
		}
		++mAt;
		return text;
	}

	const std::string& mText;
	std::shared_ptr<const std::string> mFile;
	size_t mAt = 0;
	int mLine = 1;
};

Source Source::Parse(const std::string& inText, const std::string& inFileName)
{
	return SourceParser(inText, inFileName).Document();
}

Source Source::Read(const std::filesystem::path& inFile)
{
	std::ifstream file(inFile, std::ios::binary);
	if (!file)
		throw SourceError(fmt::format("{}:1: no such file", inFile.string()));
	std::ostringstream text;
	text << file.rdbuf();
	return Parse(text.str(), inFile.string());
}

const Source* Source::Find(std::string_view inKey) const
{
	const auto found = std::find(mKeys.begin(), mKeys.end(), inKey);
	const size_t index = static_cast<size_t>(found - mKeys.begin());
	return index < mEntries.size() && found != mKeys.end() ? &mEntries[index] : nullptr;
}

void Source::Fail(const std::string& inWhat) const
{
	throw SourceError(fmt::format("{}:{}: {}", mFile ? *mFile : std::string("?"), mLine, inWhat));
}

void Source::Want(Kind inKind, const char* inExpected) const
{
	static constexpr const char* cNames[] = {"nothing", "a flag", "a number", "a text", "a list", "a map"};
	if (mKind != inKind)
		Fail(fmt::format("expected {}, found {}", inExpected, cNames[static_cast<int>(mKind)]));
}

void Source::Into(void* outObject, const ClassInfo& inClass) const
{
	Want(Kind::Map, "a map of fields");
	for (size_t i = 0; i < Size(); ++i)
	{
		const Member* member = inClass.Field(mKeys[i]);
		if (!member)
			mEntries[i].Fail(fmt::format("{} has no field \"{}\"", inClass.mName, mKeys[i]));
		mEntries[i].IntoField(member->In(outObject), *member->mType);
	}
}

void Source::IntoField(void* outField, const FieldType& inType) const
{
	switch (inType.mKind)
	{
	case FieldKind::Bool:
		Want(Kind::Bool, "true or false");
		*static_cast<bool*>(outField) = mNumber != 0.0;
		return;
	case FieldKind::Whole:
		Want(Kind::Number, "a whole number");
		if (mNumber != std::floor(mNumber) || mNumber < static_cast<double>(inType.mLowest) || mNumber > static_cast<double>(inType.mHighest))
			Fail(fmt::format("expected a whole number from {} to {}, found {}", inType.mLowest, inType.mHighest, mText));
		inType.mSetWhole(outField, static_cast<int64_t>(mNumber));
		return;
	case FieldKind::Float:
		Want(Kind::Number, "a number");
		inType.mSetFloat(outField, mNumber);
		return;
	case FieldKind::Text:
		Want(Kind::Text, "a text");
		*static_cast<std::string*>(outField) = mText;
		return;
	case FieldKind::Enum:
	{
		Want(Kind::Text, "a name");
		const auto value = inType.mNames().Value(mText);
		if (!value)
		{
			std::string names;
			for (const auto& entry : inType.mNames().Entries())
				names += (names.empty() ? "" : ", ") + entry.mName;
			Fail(fmt::format("expected one of {}; found \"{}\"", names, mText));
		}
		inType.mSetWhole(outField, *value);
		return;
	}
	case FieldKind::Color:
		if (mKind == Kind::Text)
		{
			try { *static_cast<Color*>(outField) = Palette::Find(mText); }
			catch (const std::exception& error) { Fail(error.what()); }
			return;
		}
		[[fallthrough]];
	case FieldKind::Vec2: case FieldKind::Vec3: case FieldKind::Vec4: case FieldKind::Quat: case FieldKind::Rect:
		Want(Kind::List, "a list of numbers");
		if (Size() != inType.mFloats)
			Fail(fmt::format("expected {} numbers, found {}", inType.mFloats, Size()));
		for (size_t i = 0; i < Size(); ++i)
		{
			mEntries[i].Want(Kind::Number, "a number");
			static_cast<float*>(outField)[i] = static_cast<float>(mEntries[i].mNumber);
		}
		return;
	case FieldKind::Record:
		Into(outField, inType.mClass());
		return;
	case FieldKind::Optional:
		inType.mClear(outField);
		if (mKind != Kind::None)
			IntoField(inType.mAdd(outField), *inType.mElement);
		return;
	case FieldKind::List:
		Want(Kind::List, "a list");
		inType.mClear(outField);
		for (const Source& entry : mEntries)
			entry.IntoField(inType.mAdd(outField), *inType.mElement);
		return;
	default:
		Fail("a field of this kind can't stand in a recipe");
	}
}

namespace
{
	std::vector<std::pair<std::string, Color>>& Colors()
	{
		static std::vector<std::pair<std::string, Color>> colors;
		return colors;
	}

	std::optional<Color> FromDigits(std::string_view inText)
	{
		uint32_t value = 0;
		const char* const end = inText.data() + inText.size();
		if (inText.size() != 6 || std::from_chars(inText.data(), end, value, 16).ptr != end)
			return std::nullopt;
		return Color::FromHex(value);
	}
}

void Palette::Read(const std::filesystem::path& inFile)
{
	const Source colors = Source::Read(inFile);
	Colors().clear();
	for (size_t i = 0; i < colors.Size(); ++i)
	{
		const std::optional<Color> color = FromDigits(colors[i].pText());
		if (!color)
			colors[i].Fail(fmt::format("expected a colour such as \"5CB340\", found \"{}\"", colors[i].pText()));
		Colors().emplace_back(colors.Key(i), *color);
	}
}

Color Palette::Find(std::string_view inName)
{
	for (const auto& [name, color] : Colors())
		if (name == inName)
			return color;
	if (const auto color = FromDigits(inName))
		return *color;
	throw std::runtime_error(fmt::format("the palette has no colour \"{}\"", inName));
}
