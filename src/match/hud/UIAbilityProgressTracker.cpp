#include "match/hud/UIAbilityProgressTracker.h"

#include "gameplay/goal/Goal.h"
#include "gameplay/scenario/Occasion.h"
#include "match/MatchStateData.h"
#include "match/StageManager.h"
#include "platform/core/Service.h"
#include "platform/core/Time.h"
#include "platform/ui/ProgressBar.h"
#include "ui/panels/ScreenParts.h"

REGISTER(UIAbilityProgressTracker)

Event<bool, bool>& UIAbilityProgressTracker::OnManaFullOrLow()
{
	struct Listeners { Event<bool, bool> mOnManaFullOrLow; };
	return State<Listeners>().mOnManaFullOrLow;
}

void UIAbilityProgressTracker::Created()
{
	BaseBehaviour::Created();
	Goal::OnGoal().Add(*this, &UIAbilityProgressTracker::Goal_OnGoal);
}

void UIAbilityProgressTracker::OnMatchStart()
{
	mTotalMana = cUse;
	CalculateAbilityProgress(false);
}

void UIAbilityProgressTracker::OnMatchExtended()
{
	mTotalMana = std::max(mTotalMana, cUse);
	CalculateAbilityProgress(false);
}

void UIAbilityProgressTracker::Goal_OnGoal(Ref<Body>)
{
	if (!Occasion::Now().mRivalKicks)								// others hear of the goal, too, and record it
		CallLater(0.0f, {*this, [this] { Fill(static_cast<float>(StageManager::matchStateData().GetLastShotScorePercentage())); }});
}

void UIAbilityProgressTracker::Fill(float inMana)
{
	mTotalMana = std::min(mTotalMana + inMana, cSegments * cUse);
	CalculateAbilityProgress(true);
}

bool UIAbilityProgressTracker::CanConsumeAbilityAndUse()
{
	if (mTotalMana < cUse)
		return false;
	mTotalMana -= cUse;
	CalculateAbilityProgress(true);
	return true;
}

void UIAbilityProgressTracker::CalculateAbilityProgress(bool inNeedAnimation)
{
	mRested = 0.0f;
	pEnabled(inNeedAnimation);										// until the bars have shown it
	if (!inNeedAnimation)
	{
		mLastMana = mTotalMana;
		ShowBars();
		SetPowerBarStatus();
	}
	OnManaFullOrLow()(mTotalMana >= cUse, mTotalMana >= 2.0f * cUse);
}

void UIAbilityProgressTracker::ShowBars()
{
	for (int i = 0; i < std::ssize(mAbiltyProgressBar); ++i)
		mAbiltyProgressBar[static_cast<size_t>(i)]->pValue(Clamp01(mLastMana / cUse - static_cast<float>(i % cSegments)));
}

void UIAbilityProgressTracker::SetPowerBarStatus()
{
	OnManaUpdated(mTotalMana);
	ShowPart(mLbl0X, mTotalMana < cUse);
	ShowPart(mLbl1X, mTotalMana >= cUse && mTotalMana < 2.0f * cUse);
	ShowPart(mLbl2X, mTotalMana >= 2.0f * cUse);
}

void UIAbilityProgressTracker::Frame()
{
	constexpr float cGain = 60.0f, cUsing = 300.0f;					// mana a second
	constexpr float cRest = 1.0f;									// seconds for which a goal's mana is seen
	if (mLastMana != mTotalMana)
	{
		mLastMana += std::clamp(mTotalMana - mLastMana, -cUsing * Time::pStep(), cGain * Time::pStep());
		ShowBars();
		if (mLastMana == mTotalMana)
			SetPowerBarStatus();
		return;
	}
	mRested += Time::pStep();
	pEnabled(mRested < cRest);
}
