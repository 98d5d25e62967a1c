#pragma once

#include "monkey/Hands.h"
#include "monkey/Look.h"

#include "platform/core/Random.h"
#include "platform/ui/TextInput.h"

#include <cmath>

/// The first of these that can be touched, by the ends of their paths, or none.
inline const Look::Target* FirstOf(std::initializer_list<const char*> inWishes, const Look& inLook)
{
	for (const char* wish : inWishes)
		for (const Look::Target& target : inLook.mTargets)
			if (("/" + target.mName).ends_with(std::string("/") + wish))
				return &target;
	return nullptr;
}

/// Which touch a player would make next: rather one that he hasn't tried yet, often at the ball, sometimes nonsense. Now and
/// then it wants to win, here or in another mode, and hardly does anything but kick.
class Monkey
{
public:
	explicit Monkey(uint64_t inSeed) : mChance(inSeed)			{ }

	Action Next(const Look& inLook)
	{
		Action action;
		action.mWait = mChance.Value() < 0.2f ? 1 : mChance.Whole(2, 60);
		const float dice = mChance.Value();
		if (TextInput::pFocused() && dice < 0.6f)
			return action.Is("type", {static_cast<float>(mChance.Whole(0, cTexts))});
		if (mKeen == 0 && inLook.mCanKick && mChance.Value() < 0.1f)
		{
			mKeen = mChance.Whole(20, 100);
			mMode = cModes[mChance.Whole(0, static_cast<int>(std::size(cModes)))];
		}
		if (mKeen > 0)
		{
			--mKeen;
			if (const Look::Target* way = mMode ? FirstOf({mMode, "MainScreen/Menu/Button"}, inLook) : nullptr)
			{
				if (way->mName.ends_with(mMode))
					mMode = nullptr;
				return action.On(way->mName, "tap");
			}
			if (inLook.mCanKick)
				return action.Is("kick", {mChance.Value() < 0.5f ? -2.9f : 2.9f, mChance.Between(0.8f, 1.6f)});
			if (const Look::Target* next = FirstOf({"Anywhere", "Continue", "Collect", "Next", "Again", "Frame/Play", "Okay"}, inLook))
				return action.On(next->mName, "tap");
			if (MatchLogic::pIsMatchOngoing() && dice < 0.9f)
				return action.Is("wait");
		}
		if (inLook.mCanKick && dice < 0.35f)
			return action.Is("swipe", Kick(inLook));
		if (dice < 0.78f && !inLook.mTargets.empty())
			return action.On(Pick(inLook), "tap");
		if (dice < 0.82f && !inLook.mTargets.empty())
			return action.On(Pick(inLook), "hammer", {static_cast<float>(mChance.Whole(2, 9))});
		if (dice < 0.86f && !inLook.mTargets.empty())
			return action.On(Pick(inLook), "drag", {mChance.Between(-0.5f, 0.5f), mChance.Between(-0.5f, 0.5f), mChance.Between(0.02f, 0.6f)});
		if (dice < 0.89f)
			return action.Is("swipe", {mChance.Value(), mChance.Value(), mChance.Value(), mChance.Value(), mChance.Value(), mChance.Value(), mChance.Between(0.02f, 1.0f)});
		if (dice < 0.935f)
			return action.Is("back");
		if (dice < 0.955f)
			return action.Is("away", {static_cast<float>(mChance.Whole(1, 200))});
		if (dice < 0.965f)
			return action.Is("network", {mChance.Value() < 0.35f ? 0.0f : 1.0f});
		if (dice < 0.972f)
			return action.Is("later", {std::exp(mChance.Between(0.0f, 13.5f))});		// seconds, up to eight days
		if (dice < 0.98f)
			return action.Is("slow", {mChance.Between(0.02f, 0.5f)});
		if (dice < 0.983f)
		{
			const float height = mChance.Between(400.0f, 1600.0f);		// narrower than any phone, close buttons lie outside
			return action.Is("size", {std::round(height * mChance.Between(0.42f, 1.8f)), std::round(height)});
		}
		if (!inLook.mTargets.empty())
			return action.On(Pick(inLook), "two", {mChance.Value(), mChance.Value()});
		return action.Is("back");
	}

private:
	static constexpr const char* cModes[]{nullptr, nullptr, nullptr, "MainMenu/Career", "MainMenu/Career", "MainMenu/Versus", "MainMenu/Versus", "MainMenu/Chapters", "MainMenu/Rush",
		"MainMenu/FreeKick", "MainMenu/Cards", "MainMenu/Points"};

	std::vector<float> Kick(const Look& inLook)
	{
		const Vec2 ball = inLook.mBall, aim = inLook.Aim({mChance.Between(-4.5f, 4.5f), mChance.Between(0.0f, 3.0f)});
		const Vec2 middle = (ball + aim) * 0.5f + Vec2{mChance.Value() < 0.5f ? 0.0f : mChance.Between(-0.2f, 0.2f), 0.0f};
		return {ball.x, ball.y, middle.x, middle.y, aim.x, aim.y, mChance.Between(0.04f, 0.5f)};
	}

	std::string Pick(const Look& inLook)
	{
		float all = 0.0f;
		for (const Look::Target& target : inLook.mTargets)
			all += Weight(target);
		float dice = mChance.Between(0.0f, all);
		for (const Look::Target& target : inLook.mTargets)
			if ((dice -= Weight(target)) <= 0.0f)
			{
				++mTaps[target.mKind];
				return target.mName;
			}
		return inLook.mTargets.back().mName;
	}
	float Weight(const Look::Target& inTarget)					{ return 0.002f + 1.0f / (1.0f + static_cast<float>(mTaps[inTarget.mKind])); }

	RandomGenerator mChance;
	std::map<std::string, int> mTaps;
	int mKeen = 0;													// so many more actions
	const char* mMode = nullptr;									// where it goes to kick, or nowhere
};

/// Touches whatever it has touched least: whoever can't get on with that is stuck.
class Sweep
{
public:
	Action Next(const Look& inLook)
	{
		Action action;
		action.mWait = 25;
		++mActions;
		if (inLook.mCanKick && mActions % 4 == 2)
		{
			const Vec2 aim = inLook.Aim({1.0f, 1.0f});
			return action.Is("swipe", {inLook.mBall.x, inLook.mBall.y, 0.5f, 0.5f, aim.x, aim.y, 0.2f});
		}
		const auto least = std::ranges::min_element(inLook.mTargets, {}, [&](const Look::Target& t) { return mTaps[t.mName]; });
		if (least == inLook.mTargets.end() || mActions % 7 == 0)
			return action.Is("back");
		++mTaps[least->mName];
		mIsThrough = std::ranges::all_of(mTaps, [](const auto& t) { return t.second > 3; });		// not only what covers a loading screen, again and again
		return action.On(least->mName, "tap");
	}
	bool pIsThrough(const Look& inLook) const					{ return !inLook.mMustWait && (mIsThrough || inLook.mTargets.empty()); }

private:
	std::map<std::string, int> mTaps;
	int mActions = 0;
	bool mIsThrough = false;
};

/// A player who wants to kick, wherever he is: he closes what is in his way, takes what he is offered, and plays.
class Homeward
{
public:
	static constexpr int cMostTouches = 6;

	/// Whether a kick can be taken after so few touches. `outTouched` tells them.
	static bool IsNear(std::string& outTouched)
	{
		for (int touches = 0;; ++touches)
		{
			const Look::Target* next = nullptr;
			Look look;
			for (int i = 0; i < 60 * 20 && !look.mCanKick && !next; i += 20)		// things come to rest, matches load
			{
				Frames(20);
				look = Look::Now();
				next = i < 60 ? nullptr : FirstOf(cWishes, look);
			}
			if (look.mCanKick)
				return true;
			if (!next || touches == cMostTouches)
				return false;
			outTouched += next->mName + "\n";
			Do(Action().On(next->mName, "tap"), look);
		}
	}

private:
	static constexpr std::initializer_list<const char*> cWishes{"Continue", "Collect", "Okay", "Ok", "Close", "Cancel", "Back", "MainMenu/Play", "Play", "Next", "Again", "No", "Home", "Leave",
		"GiveUp", "Blocker", "Dimmer", "Touch"};
};
