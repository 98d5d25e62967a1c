/*
 * Feeds raw presses, moves, releases, keys and text into Input and checks what the following
 * frames show of them. Events wait for Engine::Advance, and a press and its release are spread
 * over two frames, so a quick tap isn't lost between them. Next() advances one frame and turns the
 * touch list into lines of text to compare. A touch is named there by the place it holds in Input,
 * not by the number its device gave it.
 */
#include "platform/input/Input.h"

#include "platform/core/Engine.h"
#include "platform/core/EnumNames.h"
#include "platform/core/Screen.h"
#include "platform/core/Time.h"

#include <gtest/gtest.h>

namespace
{
	struct InputTest : testing::Test
	{
		InputTest()										{ Clock::UseVirtual({}); Input::Install(); }
		// Input is reached through static calls, so without the reset its state would pass into
		// the next test.
		~InputTest() override							{ Engine::Reset(); }

		/// The touches of the next frame: "0 Began 10,20".
		static std::vector<std::string> Next()
		{
			Engine::Advance();
			std::vector<std::string> lines;
			for (const Touch& touch : Input::pTouches())
				lines.push_back(std::to_string(touch.mId) + " " + std::string(EnumName(touch.mPhase)) + " " +
					std::to_string(static_cast<int>(touch.mPosition.x)) + "," + std::to_string(static_cast<int>(touch.mPosition.y)));
			return lines;
		}
	};
	using Lines = std::vector<std::string>;
}

TEST_F(InputTest, ATapBetweenTwoFramesIsSeenForTwo)
{
	Input::FeedPress(7, {10, 20});
	Input::FeedMove(7, {12, 20});
	Input::FeedRelease(7, {12, 25});
	Input::FeedPress(7, {50, 50});									// the second tap of a quick pair

	EXPECT_EQ(Next(), Lines{"0 Began 10,20"});
	EXPECT_TRUE(Input::PointerDown() && Input::PointerHeld() && !Input::PointerUp());
	EXPECT_EQ(Next(), Lines{"0 Ended 12,25"});
	// The move to 12,20 got no frame of its own, so the delta covers the whole way: 12 - 10 and 25
	// - 20.
	EXPECT_EQ(Input::pTouches()[0].mDelta, (Vec2{2, 5}));
	EXPECT_EQ(Input::pTouches()[0].mStart, (Vec2{10, 20}));
	EXPECT_TRUE(!Input::PointerDown() && !Input::PointerHeld() && Input::PointerUp());
	// The second tap uses the same finger number, so it waits until the first has ended, and then
	// gets place 0 again.
	EXPECT_EQ(Next(), Lines{"0 Began 50,50"});
	Input::FeedRelease(7, {50, 50});
	EXPECT_EQ(Next(), Lines{"0 Ended 50,50"});
	EXPECT_EQ(Next(), Lines{});
}

TEST_F(InputTest, FingersKeepTheirPlaceAndThePointerStaysWithTheFirst)
{
	Input::FeedPress(1, {10, 10});
	Input::FeedPress(2, {20, 20});
	EXPECT_EQ(Next(), (Lines{"0 Began 10,10", "1 Began 20,20"}));
	Input::FeedMove(2, {25, 20});
	EXPECT_EQ(Next(), (Lines{"0 Held 10,10", "1 Moved 25,20"}));
	EXPECT_EQ(Input::pPointer(), (Vec2{10, 10}));

	Input::FeedRelease(1, {10, 10});
	EXPECT_EQ(Next(), (Lines{"0 Ended 10,10", "1 Held 25,20"}));
	Input::FeedMove(2, {30, 20});
	EXPECT_EQ(Next(), Lines{"1 Moved 30,20"});
	EXPECT_FALSE(Input::PointerDown() || Input::PointerHeld());		// the second finger doesn't take over
	EXPECT_EQ(Input::pPointer(), (Vec2{10, 10}));

	// Finger 2 is still down, so ten fingers are pressed now, but the list stops at six.
	for (int finger = 3; finger < 12; ++finger)
		Input::FeedPress(finger, {});
	EXPECT_EQ(Next().size(), 6u);
}

TEST_F(InputTest, NothingStaysPressedWhenTheWindowLosesItsFocus)
{
	Input::FeedPress(Input::cMouse, {10, 10});
	Input::FeedKey(Key::Shift, true);
	Next();
	Input::FeedPress(3, {5, 5});									// not seen by any frame yet
	Input::ReleaseAll();
	// The mouse was already seen and ends at once. Finger 3 has to be shown as Began first, so its
	// end comes a frame later.
	EXPECT_EQ(Next(), (Lines{"0 Ended 10,10", "1 Began 5,5"}));
	EXPECT_EQ(Next(), (Lines{"1 Ended 5,5"}));
	EXPECT_EQ(Next(), Lines{});
	EXPECT_FALSE(Input::KeyHeld(Key::Shift));

	Input::FeedPress(3, {5, 5});									// a device that never told the release
	Next();
	Input::FeedPress(3, {8, 8});
	// The new press closes the old touch where it was, at 5,5, and begins its own a frame later.
	EXPECT_EQ(Next(), (Lines{"0 Ended 5,5"}));
	EXPECT_EQ(Next(), (Lines{"0 Began 8,8"}));
}

TEST_F(InputTest, AKeyIsDownForOneWholeFrame)
{
	Input::FeedKey(Key::Escape, true);
	Input::FeedKey(Key::Escape, false);
	EXPECT_FALSE(Input::KeyDown(Key::Escape));						// only frames change what is seen
	Next();
	EXPECT_TRUE(Input::KeyDown(Key::Escape));
	EXPECT_FALSE(Input::KeyHeld(Key::Escape));

	Input::FeedKey(Key::Backspace, true);
	Next();
	Input::FeedKey(Key::Backspace, true);							// held: it repeats
	Input::FeedText("é");
	Next();
	EXPECT_FALSE(Input::KeyDown(Key::Backspace));
	EXPECT_TRUE(Input::KeyTyped(Key::Backspace));
	EXPECT_EQ(Input::pText(), "é");
	Next();
	EXPECT_FALSE(Input::KeyTyped(Key::Backspace));
	EXPECT_EQ(Input::pText(), "");
}

TEST_F(InputTest, AScriptedSwipeMovesEvenlyInRealTime)
{
	Time::pScale(0.1f);
	const Vec2 from = Screen::At({0.5f, 0.1f}), to = Screen::At({0.5f, 0.6f});
	// The swipe ignores the time scale: 0.1 s scaled by 0.1 would take sixty frames instead of
	// six.
	Input::Script({ScriptedTouch::Swipe({from, to}, 0.1f)});		// six frames
	Engine::Advance();
	EXPECT_EQ(Input::pTouches()[0].mPhase, TouchPhase::Began);
	for (int frame = 1; frame <= 6; ++frame)
	{
		Engine::Advance();
		EXPECT_NEAR(Input::pTouches()[0].mPosition.y, Blend(from.y, to.y, frame / 6.0f), 0.1f);
		EXPECT_NE(Input::pTouches()[0].mPhase, TouchPhase::Ended);
	}
	// The finger has arrived but its release is still to come, so the script isn't over yet.
	EXPECT_TRUE(Input::pScriptRuns());
	Engine::Advance();
	EXPECT_EQ(Input::pTouches()[0].mPhase, TouchPhase::Ended);
	EXPECT_EQ(Input::pTouches()[0].mPosition, to);
	EXPECT_FALSE(Input::pScriptRuns());

	Input::Script({ScriptedTouch::Tap(from), ScriptedTouch::Tap(to)});
	// Both taps run side by side, each with one frame for Began and one for Ended.
	EXPECT_EQ(Next().size(), 2u);
	EXPECT_EQ(Next().size(), 2u);
	EXPECT_EQ(Next().size(), 0u);
}

TEST_F(InputTest, TheToolkitDecidesAtThePressWhoGetsATouch)
{
	Input::SetTargeting([](const Touch& inTouch) {
		return Input::Target{{}, inTouch.mPosition.x > 100, inTouch.mPosition.x > 200};
	});
	Input::FeedPress(1, {250, 0});									// a developer panel
	Input::FeedPress(2, {150, 0});
	Next();
	Input::FeedMove(1, {0, 0});
	Input::FeedMove(2, {0, 0});
	// Finger 1 was hidden at its press because 250 > 200, and stays so at 0,0, where a new press
	// would not be.
	EXPECT_EQ(Next(), Lines{"1 Moved 0,0"});
	EXPECT_TRUE(Input::pTouches()[0].mOnWidget);
	EXPECT_EQ(Input::pHiddenTouches().size(), 1u);
	EXPECT_TRUE(Input::PointerHeld());								// the pointer is the one that the game sees
}
