#include "framework/ContentFolder.h"
#include "platform/core/Log.h"
#include "platform/data/Hashes.h"
#include "services/web/WebRequest.h"

#include <gtest/gtest.h>

namespace
{
	struct WebRequestTest : testing::Test
	{
		WebRequestTest()
		{
			mContent.WriteBuiltin({{"ProductSettings", AssetKind::Data, ContentFolder::Text(R"({"class": "ProductSettings", "_AppName": "Free Kick", "_SecretKey": "secret",
				"Products": [{"Platform": "Android", "Version": "1.12"}]})")}});
			Web::Script([this](const Web::Sent& inSent) {
				mSent.push_back(inSent);
				return mAnswer;
			});
		}

		WebServiceEventHandler Note()
		{
			return WebServiceEventHandler::Free([this](WebServiceEvent inEvent, const std::string& inData) { mHeard += EnumName(inEvent) + " " + inData + "|"; });
		}

		ContentFolder mContent;
		Web::Answer mAnswer{.mContent = R"({"code": 200, "data": {"rank": 3}})"};
		std::vector<Web::Sent> mSent;
		std::string mHeard;
	};
}

TEST_F(WebRequestTest, CallsSayWhoSendsThemAndAreSigned)
{
	const auto post = WebRequest::Make("https://api/score", Note());
	post->AddUUID("ada");
	post->AddParam("Zone", "north");
	post->AddData("");																// keeps the default
	post->Execute(WebRequestType::POST);
	WebRequest::Make("https://api/award", {})->Execute(WebRequestType::GET);
	Engine::Advance(5);

	ASSERT_EQ(mSent.size(), 2u);
	auto& headers = mSent[0].mHeaders;
	const std::string timer = headers["Tand-Timer"];
	EXPECT_EQ(headers["Tand-Secure"], Hashes::Hex(Hashes::Md5("adasecret" + timer)));
	EXPECT_EQ(headers["Tand-GameID"] + headers["Tand-Platform"] + headers["Tand-AppVer"] + headers["Tand-UUID"] + headers["Zone"], "Free KickAndroid1.12adanorth");
	EXPECT_EQ(mSent[0].mFields["data"], "{}");
	EXPECT_EQ(std::stoll(mSent[1].mHeaders["Tand-Timer"]), std::stoll(timer) + 1);
	EXPECT_FALSE(mSent[1].mIsPost || mSent[1].mHeaders.contains("Tand-Secure"));
	EXPECT_EQ(mHeard, "COMPLETE {\"rank\":3}|");
}

TEST_F(WebRequestTest, TheAnswerDecidesWhatTheCallerHears)
{
	for (const auto& [answer, heard] : {std::pair{Web::Answer{.mContent = R"({"code": 508, "message": "busy"})"}, "ERROR busy|"},
			{Web::Answer{.mContent = R"({"code": 501, "message": "no"})"}, "ERROR no|"}, {Web::Answer{.mContent = ""}, "ERROR Empty response|"},
			{Web::Answer{.mContent = "<html>"}, "ERROR Empty response|"}, {Web::Answer{.mContent = "[1]"}, "ERROR Empty response|"}})
	{
		mHeard.clear();
		mAnswer = answer;
		WebRequest::Make("https://api", Note())->Execute(WebRequestType::GET);
		Engine::Advance(5);
		EXPECT_EQ(mHeard, heard) << answer.mContent;
	}
}

TEST_F(WebRequestTest, AFailedCallIsRepeatedTwiceUnderNewSignatures)
{
	mAnswer = {.mStatus = 0, .mError = "no network"};
	const auto request = WebRequest::Make("https://api", Note());
	request->AddUUID("ada");
	request->Execute(WebRequestType::POST);
	Engine::Advance(20);

	ASSERT_EQ(mSent.size(), 3u);
	EXPECT_NE(mSent[0].mHeaders["Tand-Secure"], mSent[2].mHeaders["Tand-Secure"]);
	EXPECT_TRUE(mSent[2].mIsPost);
	EXPECT_EQ(mHeard, "ERROR no network|");
}

TEST_F(WebRequestTest, NobodyWhoIsGoneOrHasKilledTheCallHears)
{
	auto gone = std::make_unique<Tracked>();
	const auto request = WebRequest::Make("https://api", {*gone, [](WebServiceEvent, const std::string&) { FAIL(); }});
	request->AddHandler(Note());
	request->Execute(WebRequestType::GET);
	gone.reset();
	Engine::Advance(5);
	EXPECT_EQ(mHeard, "COMPLETE {\"rank\":3}|");

	const auto killed = WebRequest::Make("https://api", Note());
	killed->Execute(WebRequestType::GET);
	EXPECT_TRUE(killed->Kill());
	Engine::Advance(5);
	EXPECT_EQ(mHeard, "COMPLETE {\"rank\":3}|");
}
