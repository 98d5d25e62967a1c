#include "common/Source.h"

#include "platform/data/TextWalker.h"

#include <fmt/format.h>
#include <nlohmann/json.hpp>

#include <charconv>
#include <fstream>
#include <sstream>

/// Takes the library's events and notes the line of each value.
class SourceParser : public nlohmann::json_sax<nlohmann::json>
{
public:
	SourceParser(const std::string& inText, const std::string& inFile)
		: mFile(std::make_shared<const std::string>(inFile)), mCounted(inText.data()), mReached(mCounted)
	{
		nlohmann::json::sax_parse(TextWalker{mCounted, &mReached}, TextWalker{mCounted + inText.size(), &mReached}, this);
	}

	bool null() override											{ return Add(Kind::None), true; }
	bool boolean(bool inValue) override								{ return Add(Kind::Bool, inValue), true; }
	bool number_integer(int64_t inValue) override					{ return Add(Kind::Number, static_cast<double>(inValue), std::to_string(inValue)), true; }
	bool number_unsigned(uint64_t inValue) override					{ return Add(Kind::Number, static_cast<double>(inValue), std::to_string(inValue)), true; }
	bool number_float(double inValue, const std::string& inText) override	{ return Add(Kind::Number, inValue, inText), true; }
	bool string(std::string& ioValue) override						{ return Add(Kind::Text, 0.0, std::move(ioValue)), true; }
	bool binary(binary_t&) override									{ return false; }
	bool start_object(size_t) override								{ return Open(Kind::Map); }
	bool start_array(size_t) override								{ return Open(Kind::List); }
	bool end_object() override										{ return Close(); }
	bool end_array() override										{ return Close(); }
	bool key(std::string& ioKey) override
	{
		if (mOpen.back()->Find(ioKey))
			Fail(fmt::format("\"{}\" stands here twice", ioKey));
		mOpen.back()->mKeys.push_back(std::move(ioKey));
		return true;
	}
	bool parse_error(size_t, const std::string&, const nlohmann::detail::exception& inError) override
	{
		const std::string_view text = inError.what();				// "[json.exception.parse_error.101] parse error at line 1, column 2: syntax error ..."
		Fail(std::string(text.substr(text.find(": ") + 2)));
	}

	Source mRoot;

private:
	using Kind = Source::Kind;

	[[noreturn]] void Fail(const std::string& inWhat)				{ throw SourceError(fmt::format("{}:{}: {}", *mFile, Line(), inWhat)); }

	int Line()
	{
		mLine += static_cast<int>(std::count(mCounted, mReached, '\n'));
		mCounted = mReached;
		return mLine;
	}
	Source& Add(Kind inKind, double inNumber = 0.0, std::string inText = {})
	{
		Source& value = mOpen.empty() ? mRoot : mOpen.back()->mEntries.emplace_back();
		value.mKind = inKind;
		value.mLine = Line();
		value.mFile = mFile;
		value.mNumber = inNumber;
		value.mText = std::move(inText);
		return value;
	}
	bool Open(Kind inKind)											{ mOpen.push_back(&Add(inKind)); return true; }
	bool Close()													{ mOpen.pop_back(); return true; }

	std::shared_ptr<const std::string> mFile;
	const char* mCounted;											// lines up to here
	const char* mReached;
	int mLine = 1;
	std::vector<Source*> mOpen;
};

Source Source::Parse(const std::string& inText, const std::string& inFileName)
{
	return SourceParser(inText, inFileName).mRoot;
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
