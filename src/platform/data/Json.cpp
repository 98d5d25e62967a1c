#include "platform/data/Json.h"

#include "platform/data/FieldReader.h"
#include "platform/data/TextWalker.h"

#include <nlohmann/json.hpp>

namespace
{
	constexpr int cDeepest = 200;									// maps and lists within each other; data from outside must not use up the stack

	/// Hands the library's events on as values, maps and lists.
	template <class Receiver>
	struct Events : nlohmann::json_sax<nlohmann::json>
	{
		explicit Events(Receiver& outReceiver) : mReceiver(outReceiver)	{ }

		bool null() final											{ return Add(nullptr); }
		bool boolean(bool inValue) final							{ return Add(inValue); }
		bool number_integer(int64_t inValue) final					{ return Add(inValue); }
		bool number_unsigned(uint64_t inValue) final				{ return inValue > INT64_MAX ? Add(static_cast<double>(inValue)) : Add(inValue); }
		bool number_float(double inValue, const std::string&) final	{ return Add(inValue); }
		bool string(std::string& ioValue) final						{ return Add(std::move(ioValue)); }
		bool binary(binary_t&) final								{ return false; }
		bool key(std::string& ioKey) final							{ mReceiver.Key(ioKey); return true; }
		bool start_object(size_t) final								{ return Start(true); }
		bool start_array(size_t) final								{ return Start(false); }
		bool end_object() final										{ return End(); }
		bool end_array() final										{ return End(); }

		bool parse_error(size_t inPosition, const std::string&, const nlohmann::detail::exception& inError) final
		{
			mPosition = inPosition;
			const std::string_view text = inError.what();			// "[json.exception.parse_error.101] parse error at line 1, column 2: syntax error ..."
			const size_t place = text.find(", column ");
			const size_t start = text.find(": ", place == std::string_view::npos ? 0 : place);
			mProblem = start == std::string_view::npos ? text : text.substr(start + 2);
			return false;
		}

		bool Add(Value inValue)										{ mReceiver.Add(std::move(inValue)); return true; }
		bool Start(bool inIsMap)
		{
			if (++mDepth > cDeepest)
			{
				mProblem = "maps and lists lie too deep within each other";
				return false;
			}
			mReceiver.Start(inIsMap);
			return true;
		}
		bool End()													{ --mDepth; mReceiver.End(); return true; }

		Receiver& mReceiver;
		int mDepth = 0;
		size_t mPosition = 0;
		std::string mProblem;
	};

	/// Throws when the text is no JSON.
	template <class Receiver>
	void Parse(std::string_view inText, const std::string& inFile, Receiver& outReceiver)
	{
		if (inText.starts_with("\xEF\xBB\xBF"))
			inText.remove_prefix(3);
		Events<Receiver> events(outReceiver);
		if (nlohmann::json::sax_parse(inText.data(), inText.data() + inText.size(), &events))
			return;
		const auto before = inText.substr(0, std::min(events.mPosition, inText.size()));
		const int line = events.mPosition == 0 ? 0 : 1 + static_cast<int>(std::count(before.begin(), before.end(), '\n'));
		throw ReadError(events.mProblem, {}, {}, {}, inFile, line);
	}

	struct TreeReceiver : ValueBuilder
	{
		void Start(bool inIsMap)									{ ValueBuilder::Start(inIsMap ? Value(Value::Map()) : Value(Value::List())); }
		void Key(std::string& ioKey)								{ ValueBuilder::Key(std::move(ioKey)); }
	};

	/// Finds the value of a path and the place where it stands.
	struct PathFinder
	{
		struct Level
		{
			size_t mLength = 0;										// of the path up to here
			int mNext = -1;											// entry of a list; -1 in maps
		};

		void Add(const Value&)										{ Visit(); }
		void Start(bool inIsMap)									{ Visit(); mLevels.push_back({mPath.size(), inIsMap ? -1 : 0}); }
		void End()													{ mLevels.pop_back(); }
		void Key(const std::string& inKey)
		{
			mPath.resize(mLevels.back().mLength);
			(mPath += mPath.empty() ? "" : ".") += inKey;
		}
		void Visit()
		{
			if (!mLevels.empty() && mLevels.back().mNext >= 0)
			{
				mPath.resize(mLevels.back().mLength);
				mPath += "[" + std::to_string(mLevels.back().mNext++) + "]";
			}
			if (!mFound && mPath == mWanted)
				mFound = mReached;
		}

		std::string_view mWanted;
		const char* mReached = nullptr;
		const char* mFound = nullptr;
		std::string mPath;
		std::vector<Level> mLevels;
	};

	void Feed(const Value& inValue, FieldReader& outReader)
	{
		if (inValue.pKind() != ValueKind::List && inValue.pKind() != ValueKind::Map)
			return outReader.Add(inValue);
		outReader.Start(inValue.pKind() == ValueKind::Map);
		if (inValue.pKind() == ValueKind::List)
			for (const Value& entry : inValue.GetList())
				Feed(entry, outReader);
		else
			for (const auto& [name, entry] : inValue.GetMap())
			{
				std::string key = name;
				outReader.Key(key);
				Feed(entry, outReader);
			}
		outReader.End();
	}
}

Value Json::Parse(std::string_view inText, const std::string& inFile)
{
	TreeReceiver tree;
	::Parse(inText, inFile, tree);
	return tree.Take();
}

bool Json::Read(std::string_view inText, const FieldType& inType, void* outField, const ReadContext& inContext)
{
	ReadContext context = inContext;
	context.mText = inText;
	try
	{
		FieldReader reader(inType, outField, context);
		::Parse(inText, context.mFile, reader);
		return true;
	}
	catch (const ReadError& error)
	{
		context.Tell(error);
		return false;
	}
}

int Json::LineOf(std::string_view inText, std::string_view inPath)
{
	if (inPath.starts_with('.'))									// of something below a template's root
		inPath.remove_prefix(1);
	PathFinder finder;
	finder.mWanted = inPath;
	finder.mReached = inText.data();
	Events<PathFinder> events(finder);
	const char* end = inText.data() + inText.size();
	nlohmann::json::sax_parse(TextWalker{inText.data(), &finder.mReached}, TextWalker{end, &finder.mReached}, &events);
	if (finder.mFound)
		return 1 + static_cast<int>(std::count(inText.data(), finder.mFound, '\n'));
	const size_t parent = inPath.find_last_of(".[");				// a missing member: where its record begins
	return inText.empty() || inPath.empty() ? 0 : LineOf(inText, parent == std::string_view::npos ? std::string_view() : inPath.substr(0, parent));
}

static bool Read(const Value& inValue, FieldReader inReader, const ReadContext& inContext)
{
	try
	{
		Feed(inValue, inReader);
		return inReader.pAllFitted();
	}
	catch (const ReadError& error)
	{
		inContext.Tell(error);
		return false;
	}
}

bool ReadValue(const Value& inValue, const FieldType& inType, void* outField, const ReadContext& inContext)
{
	return Read(inValue, FieldReader(inType, outField, inContext), inContext);
}

bool ReadMembers(const Value& inMap, const ClassInfo& inClass, void* outObject, const ReadContext& inContext)
{
	return Read(inMap, FieldReader(inClass, outObject, inContext), inContext);
}
