#pragma once

#include "monkey/Faults.h"

#include "gameplay/scenario/ScenarioLogic.h"
#include "platform/ui/Ui.h"
#include "player/levels/SwazzleManager.h"
#include "player/profile/UserData.h"
#include "ui/panels/Price.h"

#include <array>

/// Looks after each frame at what the player can spend: it falls only after a touch at a price, or with the first kick after it, and once for each.
class Purse
{
public:
	Purse() : mHas(Count())											// the game has started
	{
		Ui::OnAnswer().Add(Callback<SceneObject&>::Free([this](SceneObject& inObject) { Touched(inObject.pPath(), static_cast<bool>(inObject.Get<Price>())); }));
		ScenarioLogic::OnKick().Add(Callback<>::Free([this] { Touched("the kick", mIsOwed); mIsOwed = false; }));
	}
	void Check()
	{
		constexpr const char* cNames[]{"cash", "gems", "coins", "lives"};
		const Books before = std::exchange(mHas, Count());
		for (size_t i = 0; i < mHas.size(); ++i)
		{
			const int spent = before[i] - mHas[i];
			if (spent <= 0)
				continue;
			mIsOwed = false;
			const std::string what = std::to_string(spent) + " " + cNames[i] + " after " + mLastTouch;
			if (mSpent[i] == spent && Time::pReal() - mWhen[i] < 0.5)
				Faults::Note("PAID TWICE: " + what);
			if (!mIsPrice)
				Faults::Note("PAID UNASKED: " + what);
			mSpent[i] = spent;
			mWhen[i] = Time::pReal();
		}
	}

private:
	using Books = std::array<int, 4>;
	static Books Count()
	{
		const SwazzleUserData& levels = SwazzleManager::Instance().userData;
		return {UserData::GetSoftcurrency(), UserData::GetHardcurrency(), levels.TotalCurrency(), levels.Lives};
	}
	void Touched(const std::string& inWhat, bool inIsPrice)
	{
		const bool isSameMoment = std::exchange(mTouched, Time::pFrame()) == Time::pFrame();		// two fingers
		mLastTouch = inWhat;
		mIsPrice = inIsPrice || (isSameMoment && mIsPrice);
		mIsOwed |= inIsPrice;
	}

	Books mHas, mSpent{};
	std::array<double, 4> mWhen{};									// real time
	std::string mLastTouch = "nothing";
	int64_t mTouched = 0;											// the frame
	bool mIsPrice = false, mIsOwed = false;							// the last touch; one before, that nothing was paid for yet
};
