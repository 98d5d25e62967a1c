#pragma once

#include "match/hud/ShotFeedbackPanel.h"

class UiAnim;

/// Praises or consoles the player after his shot in a match against others. The praise grows with his streak.
class MultiplayerShotFeedback : public GuiPanel
{
public:
	void	HandleOnGoal(int inMultiplier, int inScore, bool inShowGoalText);
	void	HandleOnMiss(const std::string& inKey = GetMissText());
	void	HandleOnMissAnimFinished();								// by the end of its animations, so the next
	void	HandleOnSuccessAnimFinished();
	void	DeInit();

	static std::string GetStreakText(int inGoalStreak);				// a key, so the next
	static std::string GetMissText()								{ return ShotFeedbackPanel::GetMissText(); }

	DESCRIBE(MultiplayerShotFeedback, BASE(GuiPanel), streakCountLabel, goalLabel, successObject, _ScoreAnim, _StreakObject, _DisplayInARow, missLabel, _Particles,
		METHOD(HandleOnMissAnimFinished), METHOD(HandleOnSuccessAnimFinished))

protected:
	void	Started() override;
	void	OnShown() override;
	void	Destroyed() override;

private:
	Routine	ShowScore(int inMultiplier, int inScore);

	Ref<Label> streakCountLabel, goalLabel;
	Ref<SceneObject> successObject;
	Ref<UiAnim> _ScoreAnim;											// seen only while it plays
	Ref<SceneObject> _StreakObject;
	std::vector<int> _DisplayInARow{3, 5, 10};						// streaks that are shown; none: all above 1
	Ref<Label> missLabel;
	Ref<SceneObject> _Particles;									// template of the points
	ShotFeedbackPanel::Tweens successAnims, missAnims;
	int mStreak = 0;
	Ref<ScoreParticles3D> mScoreParticles;
};
