#include "platform/input/Input.h"

#include "platform/core/Engine.h"
#include "platform/core/Log.h"
#include "platform/core/Service.h"
#include "platform/core/Time.h"

#include <bitset>
#include <optional>

namespace
{
	constexpr size_t cMostTouches = 6;
	using Keys = std::bitset<static_cast<size_t>(Key::Count)>;

	enum class FingerMove { Press, Move, Release };

	struct FingerEvent
	{
		int64_t mFinger;
		FingerMove mMove;
		Vec2 mPosition;
	};

	struct KeyEvent
	{
		Key mKey;
		bool mDown;
	};

	struct LiveTouch
	{
		int64_t mFinger;
		Touch mTouch;
		bool mHidden;
	};

	struct RunningScript
	{
		ScriptedTouch mScript;
		int64_t mFinger;
		double mElapsed = 0.0;
		bool mDown = false;
		bool mAtEnd = false;
	};

	struct InputState
	{
		// What the frame sees
		std::vector<Touch> mTouches, mHiddenTouches;
		Vec2 mPointer;
		bool mPointerDown = false, mPointerUp = false;
		float mScroll = 0.0f;
		Keys mDown, mTyped, mHeld;
		std::string mText;
		float mDotsPerInch = 72.0f;

		std::vector<LiveTouch> mLive;								// in the order of pressing
		std::optional<int64_t> mPrimary;							// finger that is the pointer
		std::function<Input::Target(const Touch&)> mTargeting;

		// What came since the last frame
		std::vector<FingerEvent> mFingerEvents;
		std::vector<KeyEvent> mKeyEvents;
		float mNewScroll = 0.0f;
		std::string mNewText;

		std::vector<RunningScript> mScripts;
		int64_t mLastScriptFinger = -1000;								// out of the way of real ones
	};

	InputState& Now()			{ return State<InputState>(); }

	LiveTouch* FindTouch(int64_t inFinger)
	{
		for (LiveTouch& live : Now().mLive)
			if (live.mFinger == inFinger)
				return &live;
		return nullptr;
	}

	int FreeId()
	{
		int id = 0;
		while (std::any_of(Now().mLive.begin(), Now().mLive.end(), [&](const LiveTouch& l) { return l.mTouch.mId == id; }))
			++id;
		return id;
	}

	void Press(int64_t inFinger, Vec2 inPosition)
	{
		InputState& now = Now();
		if (now.mLive.size() == cMostTouches)
			return;													// this finger stays unseen until it comes down again

		LiveTouch live{inFinger};
		live.mTouch.mId = FreeId();
		live.mTouch.mStart = live.mTouch.mPosition = inPosition;
		Input::Target target;
		if (now.mTargeting)
			Guarded("Touch", [&] { target = now.mTargeting(live.mTouch); });
		live.mTouch.mOwner = target.mOwner;
		live.mTouch.mOnWidget = target.mOnWidget;
		live.mHidden = target.mHidden;

		const bool othersHeld = std::any_of(now.mLive.begin(), now.mLive.end(), [](const LiveTouch& l) {
			return !l.mHidden && l.mTouch.mPhase != TouchPhase::Ended;
		});
		if (!live.mHidden && !othersHeld)
		{
			now.mPrimary = inFinger;
			now.mPointerDown = true;
		}
		now.mLive.push_back(live);
	}

	void Move(LiveTouch& ioLive, Vec2 inPosition)
	{
		Touch& touch = ioLive.mTouch;
		touch.mDelta += inPosition - touch.mPosition;
		touch.mPosition = inPosition;
		touch.mPhase = touch.mDelta == Vec2{} ? TouchPhase::Held : TouchPhase::Moved;
	}

	void Release(LiveTouch& ioLive, Vec2 inPosition)
	{
		Move(ioLive, inPosition);
		ioLive.mTouch.mPhase = TouchPhase::Ended;
		if (Now().mPrimary == ioLive.mFinger)
			Now().mPointerUp = true;
	}

	/// A press and a release each take a frame of their own, so that nobody misses a short tap:
	/// what the finger did after them waits for the next frame.
	void ReadFingers()
	{
		InputState& now = Now();
		std::erase_if(now.mLive, [&](const LiveTouch& l) {
			if (l.mTouch.mPhase == TouchPhase::Ended && now.mPrimary == l.mFinger)
				now.mPrimary.reset();
			return l.mTouch.mPhase == TouchPhase::Ended;
		});
		for (LiveTouch& live : now.mLive)
		{
			live.mTouch.mDelta = {};
			live.mTouch.mPhase = TouchPhase::Held;
		}
		now.mPointerDown = now.mPointerUp = false;

		std::vector<int64_t> busy;
		std::vector<FingerEvent> later;
		for (const FingerEvent& event : std::exchange(now.mFingerEvents, {}))
		{
			if (std::find(busy.begin(), busy.end(), event.mFinger) != busy.end())
			{
				later.push_back(event);
				continue;
			}
			LiveTouch* live = FindTouch(event.mFinger);
			if (event.mMove == FingerMove::Press)
			{
				if (live)											// its release was never told
				{
					Release(*live, live->mTouch.mPosition);
					later.push_back(event);
				}
				else
					Press(event.mFinger, event.mPosition);
				busy.push_back(event.mFinger);
			}
			else if (live && event.mMove == FingerMove::Release)
			{
				Release(*live, event.mPosition);
				busy.push_back(event.mFinger);
			}
			else if (live)
				Move(*live, event.mPosition);

			if (now.mPrimary ? now.mPrimary == event.mFinger : event.mFinger == Input::cMouse)
				now.mPointer = event.mPosition;
		}
		now.mFingerEvents.insert(now.mFingerEvents.begin(), later.begin(), later.end());

		now.mTouches.clear();
		now.mHiddenTouches.clear();
		for (const LiveTouch& live : now.mLive)
			(live.mHidden ? now.mHiddenTouches : now.mTouches).push_back(live.mTouch);
	}

	void ReadKeys()
	{
		InputState& now = Now();
		now.mDown.reset();
		now.mTyped.reset();
		for (const KeyEvent& event : std::exchange(now.mKeyEvents, {}))
		{
			const auto key = static_cast<size_t>(event.mKey);
			if (event.mDown)
			{
				if (!now.mHeld[key])
					now.mDown.set(key);
				now.mTyped.set(key);
			}
			now.mHeld.set(key, event.mDown);
		}
		now.mText = std::exchange(now.mNewText, {});
		now.mScroll = std::exchange(now.mNewScroll, 0.0f);
	}

	Vec2 PositionAt(const ScriptedTouch& inScript, double inSeconds)
	{
		const auto& path = inScript.mPath;
		for (size_t i = 1; i < path.size(); ++i)
			if (inSeconds < path[i].mSeconds)
			{
				const auto& from = path[i - 1];
				const double part = (inSeconds - from.mSeconds) / (path[i].mSeconds - from.mSeconds);
				return Blend(from.mPosition, path[i].mPosition, static_cast<float>(part));
			}
		return path.back().mPosition;
	}

	void MoveScripts()
	{
		constexpr double cRounding = 1e-6;
		InputState& now = Now();
		const double step = Time::pFixedFrame() > 0.0f ? Time::pFixedFrame() : Time::pRealStep();
		for (RunningScript& script : now.mScripts)
		{
			const auto& path = script.mScript.mPath;
			const double time = script.mElapsed + cRounding;
			const Vec2 position = PositionAt(script.mScript, time);
			script.mElapsed += step;
			if (time < path.front().mSeconds)
				continue;
			if (script.mAtEnd)
			{
				Input::FeedRelease(script.mFinger, position);
				script.mScript.mPath.clear();
				continue;
			}
			if (script.mDown)
				Input::FeedMove(script.mFinger, position);
			else
				Input::FeedPress(script.mFinger, path.front().mPosition);
			script.mDown = true;
			script.mAtEnd = time >= path.back().mSeconds;
		}
		std::erase_if(now.mScripts, [](const RunningScript& s) { return s.mScript.mPath.empty(); });
	}
}

const std::vector<Touch>& Input::pTouches()			{ return Now().mTouches; }
const std::vector<Touch>& Input::pHiddenTouches()	{ return Now().mHiddenTouches; }
Vec2	Input::pPointer()							{ return Now().mPointer; }
bool	Input::PointerDown()						{ return Now().mPointerDown; }
bool	Input::PointerUp()							{ return Now().mPointerUp; }
float	Input::pScroll()							{ return Now().mScroll; }
bool	Input::KeyDown(Key inKey)					{ return Now().mDown[static_cast<size_t>(inKey)]; }
bool	Input::KeyTyped(Key inKey)					{ return Now().mTyped[static_cast<size_t>(inKey)]; }
bool	Input::KeyHeld(Key inKey)					{ return Now().mHeld[static_cast<size_t>(inKey)]; }
const std::string& Input::pText()					{ return Now().mText; }
float	Input::pDotsPerInch()						{ return Now().mDotsPerInch; }
bool	Input::pScriptRuns()						{ return !Now().mScripts.empty(); }

bool Input::PointerHeld()
{
	const LiveTouch* pointer = Now().mPrimary ? FindTouch(*Now().mPrimary) : nullptr;
	return pointer && pointer->mTouch.mPhase != TouchPhase::Ended;
}

void Input::FeedPress(int64_t inFinger, Vec2 inPixels)		{ Now().mFingerEvents.push_back({inFinger, FingerMove::Press, inPixels}); }
void Input::FeedMove(int64_t inFinger, Vec2 inPixels)		{ Now().mFingerEvents.push_back({inFinger, FingerMove::Move, inPixels}); }
void Input::FeedRelease(int64_t inFinger, Vec2 inPixels)	{ Now().mFingerEvents.push_back({inFinger, FingerMove::Release, inPixels}); }
void Input::FeedScroll(float inSteps)						{ Now().mNewScroll += inSteps; }
void Input::FeedKey(Key inKey, bool inDown)					{ Now().mKeyEvents.push_back({inKey, inDown}); }
void Input::FeedText(std::string inText)					{ Now().mNewText += inText; }
void Input::FeedDotsPerInch(float inDots)					{ Now().mDotsPerInch = inDots > 0.0f ? inDots : 72.0f; }
void Input::SetTargeting(std::function<Target(const Touch&)> inFind)	{ Now().mTargeting = std::move(inFind); }

void Input::ReleaseAll()
{
	InputState& now = Now();
	std::vector<FingerEvent> fingers;								// each with its last position
	const auto note = [&](int64_t inFinger, Vec2 inPosition) {
		std::erase_if(fingers, [&](const FingerEvent& f) { return f.mFinger == inFinger; });
		fingers.push_back({inFinger, FingerMove::Release, inPosition});
	};
	for (LiveTouch& live : now.mLive)
	{
		live.mTouch.mIsLost = true;
		note(live.mFinger, live.mTouch.mPosition);
	}
	for (const FingerEvent& event : now.mFingerEvents)
		note(event.mFinger, event.mPosition);
	now.mFingerEvents.insert(now.mFingerEvents.end(), fingers.begin(), fingers.end());

	for (size_t key = 0; key < now.mHeld.size(); ++key)
		now.mKeyEvents.push_back({static_cast<Key>(key), false});
}

ScriptedTouch ScriptedTouch::Swipe(const std::vector<Vec2>& inPath, float inSeconds)
{
	float length = 0.0f;
	for (size_t i = 1; i < inPath.size(); ++i)
		length += Distance(inPath[i - 1], inPath[i]);

	ScriptedTouch touch;
	float done = 0.0f;
	for (size_t i = 0; i < inPath.size(); ++i)
	{
		done += i > 0 ? Distance(inPath[i - 1], inPath[i]) : 0.0f;
		const float part = length > 0.0f ? done / length : inPath.size() > 1 ? static_cast<float>(i) / (inPath.size() - 1) : 0.0f;
		touch.mPath.push_back({part * inSeconds, inPath[i]});
	}
	return touch;
}

void Input::Script(std::vector<ScriptedTouch> inTouches)
{
	for (ScriptedTouch& touch : inTouches)
		if (!touch.mPath.empty())
			Now().mScripts.push_back({std::move(touch), --Now().mLastScriptFinger});
}

void Input::Install()
{
	Engine::Do(Phase::Input, [] {
		MoveScripts();
		ReadFingers();
		ReadKeys();
	});
}
