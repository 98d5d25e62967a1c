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
	if (!Occasion::Now().mRivalKicks)
		Fill(static_cast<float>(StageManager::matchStateData().GetLastShotScorePercentage()));
}

void UIAbilityProgressTracker::Fill(float inMana)
{
	mTotalMana = std::min(mTotalMana + inMana, static_cast<float>(mAbiltyProgressBar.size()) * cUse);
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
	if (!inNeedAnimation)
		mLastMana = mTotalMana;
	pEnabled(true);													// until the bars show it
	OnManaFullOrLow()(mTotalMana >= cUse, mTotalMana >= 2.0f * cUse);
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
	constexpr float cSpeed = 120.0f;								// mana a second
	const float step = cSpeed * Time::pStep();
	mLastMana += std::clamp(mTotalMana - mLastMana, -step, step);
	float left = mLastMana;
	for (const Ref<ProgressBar>& bar : mAbiltyProgressBar)
	{
		bar->pValue(Clamp01(left / cUse));
		left -= cUse;
	}
	if (mLastMana != mTotalMana)
		return;
	SetPowerBarStatus();
	pEnabled(false);
}
