#pragma once

#include "framework/core/BaseBehaviour.h"

class Label;
class MatchLogic;
class ScenarioLogic;
class Text3D;

// Points that show for a moment where the ball went in.

/// "x 40" in a match against others.
class PVPInGameScore : public BaseBehaviour
{
public:
	DESCRIBE(PVPInGameScore, BASE(BaseBehaviour), mLblScore, mMatchLogic)

protected:
	void	Created() override;

private:
	void	HandleOnGoal(ScenarioLogic& inScenario, float inMultiplier, Vec2 inBallPos, int inShields);
	Routine	ShowScore();

	Ref<Text3D> mLblScore;
	Ref<MatchLogic> mMatchLogic;
};

/// Multiplier, points and shields.
class ComboMultiplierAndShield : public BaseBehaviour
{
public:
	void	Init(Ref<MatchLogic> inMatchLogic);

	DESCRIBE(ComboMultiplierAndShield, BASE(BaseBehaviour), mTextMultiplier, mTextScore, mShields)

private:
	void	HandleOnGoal(ScenarioLogic& inScenario, float inMultiplier, Vec2 inBallPos, int inShields);

	Ref<Text3D> mTextMultiplier, mTextScore;
	std::vector<Ref<SceneObject>> mShields;
};

/// The score from which a won match brings all its balls.
class TargetScorePanel : public BaseBehaviour
{
public:
	DESCRIBE(TargetScorePanel, BASE(BaseBehaviour), targetScoreLabel)

protected:
	void	Enabled() override;

private:
	Ref<Label> targetScoreLabel;
	int _targetScore = 0;
};
