#include "match/hud/UIAbilityProgressTracker.h"

#include "gameplay/scenario/Occasion.h"
#include "gameplay/scenario/ScenarioLogic.h"
#include "gameplay/scenario/ScenarioScoreRecord.h"
#include "platform/core/Time.h"
#include "platform/ui/ProgressBar.h"

REGISTER(UIAbilityProgressTracker)

void UIAbilityProgressTracker::Created()
{
	BaseBehaviour::Created();
	ScenarioLogic::OnGoal().Add(*this, [this](ScenarioLogic&, float, Vec2, int inZone) {
		if (!Occasion::Now().mRivalKicks)
			Fill(static_cast<float>(ScenarioScoreRecord::ZoneValue(std::max(inZone, 1)).mPercentage));		// a goal is a goal
	});
}

void UIAbilityProgressTracker::OnMatchStart(bool inIsNextRound)
{
	mTotalMana = inIsNextRound ? std::max(mTotalMana, cUse) : cUse;
}

void UIAbilityProgressTracker::Fill(float inMana)
{
	mTotalMana = std::min(mTotalMana + inMana, static_cast<float>(mAbiltyProgressBar.size()) * cUse);
}

bool UIAbilityProgressTracker::CanConsumeAbilityAndUse()
{
	if (!pHasUse())
		return false;
	mTotalMana -= cUse;
	return true;
}

void UIAbilityProgressTracker::Frame()
{
	constexpr float cSpeed = 120.0f;								// mana a second
	const float way = mTotalMana - mShownMana, step = cSpeed * Time::pStep();
	if (way == 0.0f)
		return;
	mShownMana += std::clamp(way, -step, step);
	float left = mShownMana;
	for (const Ref<ProgressBar>& bar : mAbiltyProgressBar)
	{
		bar->pValue(Clamp01(left / cUse));
		left -= cUse;
	}
}
