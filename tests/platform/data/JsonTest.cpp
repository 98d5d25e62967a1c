#include "platform/data/Json.h"

#include "platform/core/Dates.h"
#include "platform/core/Describe.h"
#include "platform/core/Engine.h"
#include "platform/core/Log.h"

#include <gtest/gtest.h>

#include <limits>

namespace
{
	enum class League { None, Bronze, Silver = 5 };

	struct Prize
	{
		std::string mItem = "ball";
		uint8_t mCount = 1;
		DESCRIBE(Prize, NAMED(mItem, "item"), NAMED(mCount, "count"))
	};

	struct Base
	{
		int64_t mId = 0;
		DESCRIBE(Base, mId)
	};

	struct Profile : Base
	{
		std::string mName = "Guest";
		League mLeague = League::None, mBest = League::Bronze;
		float mAccuracy = 0.1f;
		double mCash = 0.0;
		bool mSound = true;
		std::optional<int> mAge;
		std::optional<std::string> mTeam;
		std::vector<Prize> mPrizes;
		OrderedMap<League, std::vector<int>> mScores;
		OrderedMap<int, Prize> mByLevel;
		Vec3 mPlace{1, 2, 3};
		Quat mTurn;
		Color mColor;
		Curve mCurve;
		Value mMore;
		Date mSince;
		std::string mSecret = "s";
		int mOld = 0;
		std::function<void()> mCallback;
		std::vector<std::function<void()>> mCallbacks{nullptr};

		int Doubled() const { return static_cast<int>(mCash) * 2; }

		DESCRIBE(Profile, BASE(Base), mName, mLeague, AS_NAME(mBest), mAccuracy, mCash, mSound, mAge, SKIP_UNSET(mTeam), mPrizes, mScores, mByLevel,
				 mPlace, mTurn, mColor, mCurve, mMore, mSince, WRITE_ONLY(mSecret), READ_ONLY(mOld), GETTER("doubled", Doubled), mCallback, mCallbacks)
	};

	/// What the errors of one reading say.
	struct Errors
	{
		std::vector<std::string> mTexts;
		ReadContext mContext;
		Errors() { mContext.mOnError = [this](const ReadError& e) { mTexts.push_back(e.what()); }; }
	};
}

TEST(JsonTest, WrittenReadAndWrittenAgainIsTheSameText)
{
	Profile profile;
	profile.mId = std::numeric_limits<int64_t>::max();
	profile.mName = "Zoë \"9\"\n\x01";
	profile.mLeague = profile.mBest = League::Silver;
	profile.mCash = 12.0;
	profile.mTeam = "Ölçü";
	profile.mPrizes = {{"boots", 2}, {}};
	profile.mScores = {{League::Silver, {3, 1}}, {League::Bronze, {}}};
	profile.mByLevel[-7] = {"gloves", 255};
	profile.mTurn = Quat::FromEuler(0, 90, 0);
	profile.mCurve = Curve::Straight(0, 1, 2, 5);
	profile.mCurve.mKeys[1].mOut = std::numeric_limits<float>::infinity();
	profile.mMore = Json::Parse(R"({"b":[1,2.0,null,{"x":"y"}],"a":true})");
	profile.mSince = Dates::Make(2020, 3, 5, 14, 7, 9);

	const std::string text = Json::Write(profile);
	EXPECT_TRUE(text.starts_with(R"({"mId":9223372036854775807,"mName":"Zoë \"9\"\n\u0001","mLeague":5,"mBest":"Silver","mAccuracy":0.1,"mCash":12.0,)"
								 R"("mSound":true,"mAge":null,"mTeam":"Ölçü","mPrizes":[{"item":"boots","count":2},{"item":"ball","count":1}],)"
								 R"("mScores":{"Silver":[3,1],"Bronze":[]},"mByLevel":{"-7":{"item":"gloves","count":255}},"mPlace":[1.0,2.0,3.0],)")) << text;
	EXPECT_TRUE(text.ends_with(R"("mMore":{"b":[1,2.0,null,{"x":"y"}],"a":true},"mSince":"2020-03-05T14:07:09","mSecret":"s","doubled":24})")) << text;

	const auto again = Json::Read<Profile>(text);
	ASSERT_TRUE(again);
	EXPECT_EQ(Json::Write(*again), text);
	EXPECT_EQ(again->mCurve, profile.mCurve);
}

TEST(JsonTest, OneWrongMemberIsSaidOnceAndTheRestIsRead)
{
	Engine::Reset();
	std::vector<std::string> lines;
	Log::AddListener([&](const std::string& inText, LogKind) { lines.push_back(inText); });
	const auto profile = Json::Read<Profile>(R"({"mCash": "many", "unknown": {"mId": [7]}, "mId": 7, "mSecret": "x", "doubled": 3, "mOld": 4})");
	ASSERT_TRUE(profile);
	EXPECT_EQ(profile->mId, 7);
	EXPECT_EQ(profile->mOld, 4);
	EXPECT_EQ(profile->mSecret, "s");
	EXPECT_EQ(lines, std::vector<std::string>{"mCash: expected a number, got \"many\""});
}

TEST(JsonTest, ErrorsNameFileLineAndPath)
{
	const struct { const char* mText; const char* mError; } cases[] = {
		{"{\n\"mPrizes\": [\n{},\n{\"count\": 256}]}", "x.json:4: mPrizes[1].count: expected a whole number from 0 to 255, got 256"},
		{"{\n\"mByLevel\": {\"5\": {\n\"item\": []}}}", "x.json:3: mByLevel.5.item: expected a text, got []"},
		{"{\"mByLevel\": {\n\"five\": {}}}", "x.json:2: mByLevel.five: expected a whole number from -2147483648 to 2147483647, got \"five\""},
		{"{\"mLeague\":\n\n\"Gold\"}", "x.json:3: mLeague: expected one of None, Bronze, Silver, got \"Gold\""},
		{"{\"mPlace\": [1, 2]}", "x.json:1: mPlace: expected a list of 3 numbers, got [1,2]"},
		{"{\"mPrizes\": {\"count\": 1}}", "x.json:1: mPrizes: expected a list, got {}"},
		{"{\"mSound\": null}", "x.json:1: mSound: expected true or false, got nothing"},
		{"{\"mAge\": [3]}", "x.json:1: mAge: expected a whole number from -2147483648 to 2147483647, got []"},
		{"{\"mId\": 1.5}", "x.json:1: mId: expected a whole number, got 1.5"},
	};
	for (const auto& [text, error] : cases)
	{
		Errors errors;
		errors.mContext.mFile = "x.json";
		const auto profile = Json::Read<Profile>(text, errors.mContext);
		EXPECT_TRUE(profile && !profile->mAge);
		EXPECT_EQ(errors.mTexts, std::vector<std::string>{error});
	}
}

TEST(JsonTest, NumbersFlagsAndTextsStandForEachOther)
{
	Errors errors;
	const auto profile = Json::Read<Profile>(
		R"({"mId": "12", "mCash": "2.5", "mSound": 0, "mName": 5, "mLeague": "Silver", "mBest": "1", "mAge": 3.0, "mTeam": null, "mPrizes": null,
			"mTurn": [0, 90, 0], "mColor": "#FF000080", "mCurve": [[0, 1], [2, 5]]})", errors.mContext);
	ASSERT_TRUE(profile);
	EXPECT_EQ(errors.mTexts, std::vector<std::string>{});
	EXPECT_EQ(profile->mId, 12);
	EXPECT_EQ(profile->mCash, 2.5);
	EXPECT_FALSE(profile->mSound);
	EXPECT_EQ(profile->mName, "5");
	EXPECT_EQ(profile->mLeague, League::Silver);
	EXPECT_EQ(profile->mBest, League::Bronze);
	EXPECT_EQ(profile->mAge, 3);
	EXPECT_EQ(profile->mTurn, Quat::FromEuler(0, 90, 0));
	EXPECT_EQ(profile->mColor, Color::FromHex(0xFF0000, 128 / 255.0f));
	EXPECT_FLOAT_EQ(profile->mCurve.At(0.5f), 2.0f);
}

TEST(JsonTest, StrictReadingFailsAsAWhole)
{
	Errors errors;
	errors.mContext.mStrict = true;
	EXPECT_TRUE(Json::Read<Prize>(R"({"count": 2, "item": "x", "other": 1})", errors.mContext));
	EXPECT_FALSE(Json::Read<Prize>(R"({"item": "x"})", errors.mContext));
	EXPECT_FALSE(Json::Read<Prize>(R"({"count": "2", "item": "x"})", errors.mContext));
	EXPECT_EQ(errors.mTexts, (std::vector<std::string>{"count: the member is missing",
													   "count: expected a whole number from 0 to 255, got \"2\""}));
}

TEST(JsonTest, UnreadableTextGivesNone)
{
	const std::string deep(100000, '[');
	for (const std::string& text : {std::string("{\"mId\": 1,\n}"), std::string("{\"mId\": 1"), std::string(), std::string("hello"), deep,
									std::string("{\"mName\": \"\xFF\"}")})
	{
		Errors errors;
		EXPECT_FALSE(Json::Read<Profile>(text, errors.mContext));
		EXPECT_FALSE(Json::Read<Value>(text, errors.mContext));
		EXPECT_GE(errors.mTexts.size(), 2u);
	}
	try
	{
		Json::Parse("{\n\"a\": 1,\n}", "x.json");
		FAIL();
	}
	catch (const ReadError& error)
	{
		EXPECT_EQ(error.mLine, 3);
		EXPECT_TRUE(std::string(error.what()).starts_with("x.json:3: ")) << error.what();
	}
}

TEST(JsonTest, ATextCutThroughACharacterStaysReadable)
{
	EXPECT_EQ(Json::Read<std::string>(Json::Write(std::string("Zoë").substr(0, 3) + "!")), "Zo\uFFFD!");
}

TEST(JsonTest, TreesKeepOrderAndKindsOfNumbers)
{
	const Value tree = Json::Parse("\xEF\xBB\xBF{\"z\": 1, \"a\": 1.0, \"m\": [9007199254740993, -5, 1e3]}");
	EXPECT_EQ(Json::Write(tree), "{\"z\":1,\"a\":1.0,\"m\":[9007199254740993,-5,1000.0]}");
	EXPECT_EQ(tree["z"].pKind(), ValueKind::Whole);
	EXPECT_EQ(tree["a"].pKind(), ValueKind::Double);
	EXPECT_EQ(Json::Write(tree["m"][1]), "-5");
}

TEST(JsonTest, ValuesAreReadIntoSingleFields)
{
	const std::string text = "{\"objects\": [\n{\"prizes\":\n[{\"count\": 3}, {\"cuont\": 3}]}]}";
	const Value tree = Json::Parse(text);
	Errors errors;
	errors.mContext.mFile = "wall.scene.json";
	errors.mContext.mText = text;
	errors.mContext.mPath = "objects[0].prizes";
	errors.mContext.mKnownOnly = true;
	std::vector<Prize> prizes;
	EXPECT_FALSE(ReadValue(tree["objects"][0]["prizes"], cFieldType<std::vector<Prize>>, &prizes, errors.mContext));
	EXPECT_EQ(prizes.at(0).mCount, 3);
	EXPECT_EQ(errors.mTexts, std::vector<std::string>{"wall.scene.json:3: objects[0].prizes[1].cuont: Prize has no such member"});
}

TEST(JsonTest, LargeMapsTakeNoTime)
{
	std::string text = "{";
	for (int i = 0; i < 200'000; ++i)
		text += "\"key" + std::to_string(i) + "\":" + std::to_string(i) + ",";
	text.back() = '}';
	EXPECT_EQ((Json::Read<OrderedMap<std::string, int>>(text)->at("key199999")), 199'999);
	EXPECT_EQ(Json::Write(Json::Parse(text)), text);
}

TEST(JsonTest, TextsReadBackWhateverStandsInThem)
{
	const std::string text = "a\\b \"c\"\n\t\x01 \xC3\xA9";
	EXPECT_EQ(Json::Read<std::string>(Json::Write(text)), text);
}
