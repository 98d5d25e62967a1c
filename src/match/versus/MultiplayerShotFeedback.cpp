#include "match/versus/MultiplayerShotFeedback.h"

#include "framework/util/Utilities.h"
#include "match/MatchStateData.h"
#include "match/StageManager.h"
#include "match/hud/ScoreParticles3D.h"
#include "platform/animation/Tween.h"
#include "platform/ui/Label.h"
#include "platform/ui/Localization.h"
#include "ui/motion/UiAnim.h"

#include <algorithm>

REGISTER(MultiplayerShotFeedback)

void MultiplayerShotFeedback::Started()
{
	if (successObject)
	{
		successAnims = Tween::On(*successObject);
		successObject->pActive(false);
	}
	if (missLabel)
	{
		missAnims = Tween::On(missLabel->pObject());
		missLabel->pObject().pActive(false);
	}
	if (_StreakObject)
		_StreakObject->pActive(false);
	if (_ScoreAnim)
	{
		_ScoreAnim->pObject().pActive(false);
		_ScoreAnim->_OnAnimationDone.Add(*this, [](UiAnim& inAnim, const std::string&) { inAnim.pObject().pActive(false); });
	}
}

void MultiplayerShotFeedback::OnShown()
{
	GuiPanel::OnShown();
	mStreak = 0;
}

void MultiplayerShotFeedback::Destroyed()
{
	GuiPanel::Destroyed();
	if (mScoreParticles)
		mScoreParticles->pObject().Destroy();
}

std::string MultiplayerShotFeedback::GetStreakText(int inGoalStreak)
{
	return ShotFeedbackPanel::GetStreakText(std::clamp(inGoalStreak - 1, 0, 9) % 9);
}

void MultiplayerShotFeedback::HandleOnGoal(int inMultiplier, int inScore, bool inShowGoalText)
{
	if (inShowGoalText)
	{
		if (inScore > 0)
		{
			++mStreak;
			const std::string praise = Localization::Text(GetStreakText(mStreak));
			if (goalLabel)
				goalLabel->pText(praise.empty() ? "GOAL!" : praise);
		}
		if (successObject)
			successObject->pActive(true);
		const int streak = StageManager::matchStateData().goalStreak();
		const bool showsStreak = _DisplayInARow.empty() ? streak > 1 : std::ranges::find(_DisplayInARow, streak) != _DisplayInARow.end();
		if (_StreakObject)
			_StreakObject->pActive(showsStreak);
		if (inScore > 0)											// each goal: between two of its runs the banner can't be read
			ShotFeedbackPanel::Replay(successAnims);
		if (streakCountLabel)
			streakCountLabel->pText(std::to_string(streak));
	}
	if (inScore > 0 && pObject().pActiveInTree())
		StartRoutine(ShowScore(inMultiplier, inScore));
}

Routine MultiplayerShotFeedback::ShowScore(int inMultiplier, int inScore)
{
	for (int frame = 0; frame < 3; ++frame)
		co_await EndOfFrame{};
	if (!_Particles)
		co_return;
	if (!mScoreParticles)
		mScoreParticles = Utilities::Instantiate<ScoreParticles3D>(_Particles, "ScoreParticles");
	if (!mScoreParticles)
		co_return;
	mScoreParticles->pTransform().pPose({ShotFeedbackPanel::pParticlePosition(), {}});
	mScoreParticles->pObject().pActive(true);
	mScoreParticles->SetValues(inMultiplier == 0 ? 0 : inScore / inMultiplier, inMultiplier, "Baloon", {}, false, 0, false);
}

void MultiplayerShotFeedback::HandleOnMiss(const std::string& inKey)
{
	mStreak = 0;
	HandleOnSuccessAnimFinished();
	if (missLabel)
	{
		missLabel->pObject().pActive(true);
		missLabel->pText(Localization::Text(inKey));
	}
	ShotFeedbackPanel::Replay(missAnims);
}

void MultiplayerShotFeedback::HandleOnMissAnimFinished()
{
	if (missLabel)
		missLabel->pObject().pActive(false);
}

void MultiplayerShotFeedback::HandleOnSuccessAnimFinished()
{
	if (successObject)
		successObject->pActive(false);
}

void MultiplayerShotFeedback::DeInit()
{
	if (missLabel)
		missLabel->pAlpha(0.0f);
	for (const Ref<Tween>& tween : missAnims)
		if (tween)
			tween->pEnabled(false);
}
