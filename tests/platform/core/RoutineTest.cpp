#include "platform/core/Engine.h"
#include "platform/core/Routine.h"
#include "platform/core/Time.h"

#include <gtest/gtest.h>

namespace
{
	struct Host : Tracked { };

	struct Held											// tells when a routine lets go of what it holds
	{
		explicit Held(bool& outHeld) : mHeld(outHeld)	{ mHeld = true; }
		Held(Held&& inOther) noexcept : mHeld(inOther.mHeld), mOwns(std::exchange(inOther.mOwns, false)) { }
		~Held()											{ if (mOwns) mHeld = false; }
		bool& mHeld;
		bool mOwns = true;
	};

	struct RoutineTest : testing::Test
	{
		RoutineTest()									{ Clock::UseVirtual({}); Time::pFrameRate(100); }
		~RoutineTest() override							{ Engine::Reset(); }
		Host mHost;
		std::string mLog;
	};

	Routine Say(std::string* outLog, std::string inText, float inAfter)
	{
		co_await Seconds{inAfter};
		*outLog += inText;
	}

	Routine Nested(std::string* outLog)
	{
		*outLog += "<";
		co_await Say(outLog, "in", 0.05f);
		*outLog += ">";
	}

	Routine StopsItsHost(const Tracked* inHost, std::string* outLog, Held inHeld)
	{
		co_await NextFrame{};
		Routines::StopRoutines(*inHost);
		*outLog += "goes on to its wait";
		co_await NextFrame{};
		*outLog += "never";
	}

	Routine StopsInItsTest(const Tracked* inHost, std::string* outLog, Held inHeld)
	{
		co_await Until{[&] { Routines::StopRoutines(*inHost); *outLog += inHeld.mHeld ? "held" : "freed"; return true; }};
		*outLog += "never";
	}

	Routine Fails()
	{
		co_await NextFrame{};
		throw std::runtime_error("on purpose");
	}

	Routine WaitsFor(RoutineHandle inOther, std::string* outLog)
	{
		co_await inOther;
		*outLog += "done";
	}
}

TEST_F(RoutineTest, EqualWaitsEndInOneFrameInStartOrder)
{
	Host other;
	Routines::Start(mHost, Say(&mLog, "a", 0.1f));
	Routines::CallLater(other, 0.1, Callback<>(other, [this] { mLog += "call"; }));
	Routines::Start(other, Say(&mLog, "b", 0.1f));
	Engine::Advance(9);
	EXPECT_EQ(mLog, "");
	Engine::Advance();
	EXPECT_EQ(mLog, "acallb");
}

TEST_F(RoutineTest, GameWaitsFollowTheTimeScaleAndRealOnesDoNot)
{
	struct Real { static Routine Wait(std::string* outLog) { co_await RealSeconds{0.1f}; *outLog += "real"; } };
	Time::pScale(0.0f);
	Routines::Start(mHost, Say(&mLog, "game", 0.1f));
	Routines::Start(mHost, Real::Wait(&mLog));
	Engine::Advance(30);
	EXPECT_EQ(mLog, "real");
	Time::pScale(0.75f);
	EXPECT_EQ(Time::pScale(), 0.75f);
	Engine::Advance(13);
	EXPECT_EQ(mLog, "real");
	Engine::Advance(1);
	EXPECT_EQ(mLog, "realgame");
}

TEST_F(RoutineTest, OneThatStopsItsHostRunsToItsNextWaitAndReleasesWhatItHolds)
{
	bool held = false;
	const RoutineHandle routine = Routines::Start(mHost, StopsItsHost(&mHost, &mLog, Held(held)));
	const RoutineHandle sibling = Routines::Start(mHost, Say(&mLog, "never", 0.0f));
	EXPECT_TRUE(held);
	Engine::Advance(3);
	EXPECT_EQ(mLog, "goes on to its wait");
	EXPECT_FALSE(held);
	EXPECT_FALSE(routine.pRunning() || sibling.pRunning());
	EXPECT_EQ(Routines::pWaiting(), 0);

	mLog.clear();
	Routines::Start(mHost, StopsInItsTest(&mHost, &mLog, Held(held)));
	Engine::Advance(2);
	EXPECT_EQ(mLog, "held");
	EXPECT_FALSE(held);
}

TEST_F(RoutineTest, WaitsForOthersEndHoweverTheseEnd)
{
	Routines::Start(mHost, Nested(&mLog));
	EXPECT_EQ(mLog, "<");
	Engine::Advance(5);
	EXPECT_EQ(mLog, "<in>");

	mLog.clear();
	Routines::Start(mHost, WaitsFor(Routines::Start(mHost, Fails()), &mLog));
	Engine::Advance(2);
	EXPECT_EQ(mLog, "done");
}

TEST_F(RoutineTest, EndsWithItsHost)
{
	bool held = false;
	{
		Host host;
		Routines::Start(host, StopsItsHost(&host, &mLog, Held(held)));
		Routines::CallLater(host, 0.0, Callback<>(host, [this] { mLog += "never"; }));
	}
	Engine::Advance();
	EXPECT_EQ(mLog, "");
	EXPECT_FALSE(held);
}
