#include "match/hud/GoalScores.h"

#include "framework/core/TarrowFSM.h"
#include "gameplay/scenario/ScenarioLogic.h"
#include "match/MatchLogic.h"
#include "match/MatchStateData.h"
#include "match/StageManager.h"
#include "platform/core/Text.h"
#include "platform/physics/Body.h"
#include "platform/render/Text3D.h"
#include "platform/ui/Label.h"

REGISTER(PVPInGameScore)
REGISTER(ComboMultiplierAndShield)
REGISTER(TargetScorePanel)

namespace
{
	void PlaceAtBall(Component& ioPopup, const ScenarioLogic& inScenario)
	{
		if (inScenario._BallRigidbody)
			ioPopup.pTransform().pPosition(inScenario._BallRigidbody->pPosition());
	}

	void Write(const Ref<Text3D>& ioText, const std::string& inText)
	{
		if (ioText)
			ioText->pText(inText);
	}
}

void PVPInGameScore::Created()
{
	BaseBehaviour::Created();
	ScenarioLogic::OnGoal().Add(*this, &PVPInGameScore::HandleOnGoal);
	pObject().pActive(false);
}

void PVPInGameScore::HandleOnGoal(ScenarioLogic& inScenario, float, Vec2, int)
{
	if (TarrowFSM::pCurrentStateName() == States::PointCollectingMode)
		return;
	pObject().pActive(true);
	PlaceAtBall(*this, inScenario);
	Write(mLblScore, {});
	StartRoutine(ShowScore());
}

Routine PVPInGameScore::ShowScore()
{
	co_await NextFrame{};											// the match records the shot after the goal
	Write(mLblScore, Format("x {0}", StageManager::matchStateData().GetLastShotScore()));
	co_await Seconds{1.0f};
	pObject().pActive(false);
}

void ComboMultiplierAndShield::Init(Ref<MatchLogic>)
{
	ScenarioLogic::OnGoal().AddOnce(*this, &ComboMultiplierAndShield::HandleOnGoal);
	pObject().pActive(false);
}

void ComboMultiplierAndShield::HandleOnGoal(ScenarioLogic& inScenario, float inMultiplier, Vec2, int inShields)
{
	pObject().pActive(true);
	Write(mTextMultiplier, Format("{0}x", inMultiplier));
	Write(mTextScore, std::to_string(StageManager::matchStateData().GetLastShotScore()));
	for (size_t i = 0; i < mShields.size(); ++i)
		if (mShields[i])
			mShields[i]->pActive(static_cast<int>(i) < inShields);
	PlaceAtBall(*this, inScenario);
	CancelCalls();
	CallLater(0.75f, Callback<>(*this, [this] { pObject().pActive(false); }));
}

void TargetScorePanel::Enabled()
{
	_targetScore = static_cast<int>(std::lround(StageManager::GetScoreForAllBalls()));
	if (targetScoreLabel)
		targetScoreLabel->pText(Format("{0:0000}", _targetScore));
}
