#include "modes/levels/UIAbilityProgressTracker.h"

#include "framework/log/TDDebug.h"
#include "gameplay/goal/Goal.h"
#include "gameplay/scenario/ScenarioLogic.h"
#include "match/MatchStateData.h"
#include "match/StageManager.h"
#include "modes/levels/CareerModeUtility.h"
#include "platform/core/Service.h"
#include "platform/ui/Label.h"
#include "platform/ui/ProgressBar.h"

REGISTER(UIAbilityProgressTracker)

namespace
{
	constexpr float cUse = 100.0f;									// mana that a use costs
	constexpr float cStep = 0.05f;									// of the way, in each frame

	struct Listeners { Event<bool, bool> mOnManaFullOrLow; };

	void Switch(const Component& inOn, bool inShow)					{ inOn.pObject().pActive(inShow); }
}

Event<bool, bool>& UIAbilityProgressTracker::OnManaFullOrLow()		{ return State<Listeners>().mOnManaFullOrLow; }

void UIAbilityProgressTracker::Created()
{
	BaseBehaviour::Created();
	Goal::OnGoal().Add(*this, &UIAbilityProgressTracker::Goal_OnGoal);
	ScenarioLogic::OnScenarioStart().Add(*this, &UIAbilityProgressTracker::OnScenarioStart);
	CareerModeUtility::OnMatchStarted().Add(*this, &UIAbilityProgressTracker::OnMatchStart);
	SetInitialPosition();
	CalculateAbilityProgress(true);
	if (mAbiltyProgressBar.size() != mAbilityProgress.size())
		TDDebug::LogError("UIAbilityProgressBar mAbiltyProgressBar.length and mAbilityProgress.length must match");
}

void UIAbilityProgressTracker::SetInitialPosition()
{
	for (size_t i = 0; i < mAbiltyProgressBar.size(); ++i)
		if (mAbiltyProgressBar[i])
		{
			mAbiltyProgressBar[i]->pValue(i == 1 ? 1.0f : 0.0f);
			Switch(*mAbiltyProgressBar[i], i == 1);
		}
}

void UIAbilityProgressTracker::OnMatchStart()
{
	mTotalMana = cUse;
	CalculateAbilityProgress(false);
	SetPowerBarStatus();
	SetInitialPosition();
}

void UIAbilityProgressTracker::OnMatchExtended()
{
	mTotalMana = mLastMana;
	CalculateAbilityProgress(false);
}

void UIAbilityProgressTracker::Goal_OnGoal(Ref<Body>)
{
	const float most = static_cast<float>(mAbilityProgress.size() - 1) * cUse;
	mTotalMana = std::clamp(mTotalMana + static_cast<float>(StageManager::matchStateData().GetLastShotScorePercentage()), 0.0f, most);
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
	float left = mTotalMana;
	for (float& segment : mAbilityProgress)
	{
		segment = std::min(left, cUse);
		left = std::max(left - cUse, 0.0f);
	}
	if (mTotalMana != mLastMana)
	{
		isReverse = mTotalMana < mLastMana;
		mCurrentTarget = isReverse ? static_cast<int>(mAbilityProgress.size()) - 1 : 1;
		mAnimTime = 0.0f;
		mLastMana = mTotalMana;
		if (inNeedAnimation)
			pEnabled(true);
	}
	OnManaFullOrLow()(mTotalMana >= cUse, mTotalMana >= 2.0f * cUse);
}

void UIAbilityProgressTracker::SetPowerBarStatus()
{
	OnManaUpdated(mTotalMana);
	const int uses = std::min(static_cast<int>(mTotalMana / cUse), 2);
	const std::array labels{mLbl0X, mLbl1X, mLbl2X};
	for (size_t i = 0; i < labels.size(); ++i)
		if (labels[i])
			Switch(*labels[i], static_cast<int>(i) == uses);
}

void UIAbilityProgressTracker::Frame()
{
	const size_t target = static_cast<size_t>(mCurrentTarget);
	if (mAnimTime > 1.0f || mCurrentTarget < 0 || target >= std::min(mAbiltyProgressBar.size(), mAbilityProgress.size()) || !mAbiltyProgressBar[target])
	{
		SetPowerBarStatus();
		return pEnabled(false);
	}
	ProgressBar& bar = *mAbiltyProgressBar[target];
	const float fill = mAbilityProgress[target] / cUse;
	Switch(bar, bar.pValue() != 0.0f || fill != 0.0f || mCurrentTarget == 0);
	if (bar.pValue() == fill)
	{
		mAnimTime = 0.0f;
		mCurrentTarget += isReverse ? -1 : 1;
		return;
	}
	const float value = Blend(bar.pValue(), fill, mAnimTime);
	bar.pValue(std::abs(value - fill) < 0.01f ? fill : value);
	mAnimTime += cStep;
}
