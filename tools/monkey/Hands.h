#pragma once

#include "monkey/Faults.h"
#include "monkey/Look.h"

#include "platform/core/Screen.h"
#include "platform/desktop/DesktopDevice.h"
#include "platform/input/Input.h"
#include "platform/render/Graphics.h"

#include <sstream>

/// The computer, with a plug that can be pulled. No page is really opened.
class MonkeysDevice : public DesktopDevice
{
public:
	static inline bool sOnline = true;
	bool pOnline() override											{ return sOnline; }

protected:
	bool Open(const std::string&) override							{ return true; }
};

/// Names that players type.
inline const std::vector<std::string>& Texts()
{
	static const std::vector<std::string> texts{
		"Ana", "a", "", " ", "[FF0000]red[-]", "[b][i][u]", "[", "]]]]", "[url=http://x]x[/url]", "{0} {1:X9} {", "%s%s%n%d", "<b>&amp;</b>", "'; DROP TABLE preferences; --",
		"../../../etc/passwd", "a\nb\tc", "\x01\x02\x7f", "\xff\xfe\xc0\x80", "\xe2\x80\xae" "drawkcab", "\xd8\xa7\xd9\x84\xd8\xb9\xd8\xb1\xd8\xa8\xd9\x8a\xd8\xa9",
		"\xf0\x9f\x91\xa9\xe2\x80\x8d\xf0\x9f\x91\xa9\xe2\x80\x8d\xf0\x9f\x91\xa7\xf0\x9f\x87\xaa\xf0\x9f\x87\xb8", std::string(10000, 'W'), std::string(3000, '\xe2')};
	return texts;
}
inline const int cTexts = static_cast<int>(Texts().size()) + 1;		// one more: Enter

/// One thing that a player, or the world around him, does.
struct Action
{
	int mWait = 1;													// frames before
	std::string mKind;
	std::vector<float> mNumbers;
	std::string mTarget;											// the rest of the line

	Action& Is(std::string inKind, std::vector<float> inNumbers = {})	{ return mKind = std::move(inKind), mNumbers = std::move(inNumbers), *this; }
	Action& On(std::string inTarget, std::string inKind, std::vector<float> inNumbers = {})
	{
		mTarget = std::move(inTarget);
		return Is(std::move(inKind), std::move(inNumbers));
	}

	std::string ToText() const
	{
		std::ostringstream text;
		text << mWait << " " << mKind;
		for (const float number : mNumbers)
			text << " " << number;
		if (!mTarget.empty())
			text << " @" << mTarget;
		return text.str();
	}
	static Action FromText(const std::string& inLine)
	{
		Action action;
		const size_t at = inLine.find(" @");
		if (at != std::string::npos)
			action.mTarget = inLine.substr(at + 2);
		std::istringstream in(inLine.substr(0, at));
		in >> action.mWait >> action.mKind;
		for (float number; in >> number;)
			action.mNumbers.push_back(number);
		return action;
	}
};

inline void PlayTouches(std::vector<ScriptedTouch> inTouches)
{
	Input::Script(std::move(inTouches));
	for (int i = 0; i < 200 && (i < 2 || Input::pScriptRuns()); ++i)
		Frames(1);
	Frames(2);
}

/// False when what it is about isn't there: then nothing happens.
inline bool Do(const Action& inAction, const Look&)
{
	Frames(inAction.mWait);
	const std::string& kind = inAction.mKind;
	const std::vector<float>& n = inAction.mNumbers;
	Vec2 place;
	if (kind == "picture")											// of the window, into the file behind the @
	{
		Graphics::SaveScreen(inAction.mTarget);
		Frames(2);
		return true;
	}
	if (!inAction.mTarget.empty())
	{
		const Look look = Look::Now();								// it may have moved while we waited
		const Look::Target* target = look.Find(inAction.mTarget);
		if (!target)
			return false;
		place = target->mPixels;
	}
	if (kind == "kick")												// straight at a point of the goal, in metres, as soon as swipes count
	{
		for (int i = 0; i < 1200 && !Look::Now().mCanKick; ++i)
			Frames(1);
		const Look look = Look::Now();
		if (!look.mCanKick)
			return false;
		PlayTouches({ScriptedTouch::Swipe({Screen::At(look.mBall), Screen::At(look.Aim({n[0], n[1]}))}, 0.2f)});
	}
	else if (kind == "tap")
		PlayTouches({ScriptedTouch::Tap(place)});
	else if (kind == "hammer")										// as fast as fingers are read
		for (int i = 0; i < static_cast<int>(n[0]); ++i)
		{
			Input::FeedPress(77, place);
			Frames(1);
			Input::FeedRelease(77, place);
			Frames(1);
		}
	else if (kind == "two")
		PlayTouches({ScriptedTouch::Tap(place), ScriptedTouch::Tap(Screen::At({n[0], n[1]}))});
	else if (kind == "drag")
		PlayTouches({ScriptedTouch::Swipe({place, place + Screen::At({n[0], n[1]})}, n[2])});
	else if (kind == "swipe")
		PlayTouches({ScriptedTouch::Swipe({Screen::At({n[0], n[1]}), Screen::At({n[2], n[3]}), Screen::At({n[4], n[5]})}, n[6])});
	else if (kind == "back")
	{
		Input::FeedKey(Key::Escape, true);
		Frames(2);
		Input::FeedKey(Key::Escape, false);
		Frames(2);
	}
	else if (kind == "away")										// as the window does it
	{
		Input::ReleaseAll();
		Scenes::TellFocused(false);
		Frames(static_cast<int>(n[0]));
		Scenes::TellFocused(true);
		Frames(1);
	}
	else if (kind == "network")
		MonkeysDevice::sOnline = n[0] > 0.0f;
	else if (kind == "later")										// the lid was closed so long
	{
		Clock::AdvanceVirtual(n[0]);
		Frames(1);
	}
	else if (kind == "slow")
		for (int i = 0; i < 30; ++i)
		{
			Clock::AdvanceVirtual(n[0]);
			Frames(1);
		}
	else if (kind == "size")
		Screen::pSize({n[0], n[1]});
	else if (kind == "erase")
		for (int i = 0; i < static_cast<int>(n[0]); ++i)
		{
			Input::FeedKey(Key::Backspace, true);
			Frames(1);
			Input::FeedKey(Key::Backspace, false);
			Frames(1);
		}
	else if (kind == "type")
	{
		const auto text = static_cast<size_t>(n[0]);
		if (text < Texts().size())
			Input::FeedText(Texts()[text]);
		else
			Input::FeedKey(Key::Enter, true);
		Frames(2);
		Input::FeedKey(Key::Enter, false);
	}
	return true;
}
