#include "gameplay/targets/TargetBoard.h"

#include "gameplay/scenario/ScenarioLogic.h"
#include "platform/physics/Physics.h"
#include "platform/scene/Scenes.h"

REGISTER(TargetBoard)
REGISTER(TargetBoardAnnouncer)

void TargetBoard::Created()
{
	Collectibles::Created();
	if (Layers::Exists("TargetBoard"))								// boards pass through each other
		Physics::SetMeet(Layers::Number("TargetBoard"), Layers::Number("TargetBoard"), false);
}

/// Hears of its zones too; they speak for themselves.
void TargetBoard::TriggerEntered(Collider& inOther, Collider& inOwn)
{
	const std::string& name = inOther.pObject().pName();
	if (&inOwn.pObject() == &pObject() && name.find("Post") != std::string::npos)
		OnCollidedWithPost(name);
}

/// After the verdict there is no goal left to multiply.
void TargetBoard::TargetCollected(int inMultiplier)
{
	if (mCollected || (mScenarioLogic && mScenarioLogic->GoalMissHappened()))
		return;
	mCollected = true;
	ScenarioLogic::OnScoreMultiplier(inMultiplier);
	OnCollect();
}

void TargetBoardAnnouncer::TriggerEntered(Collider& inOther, Collider&)
{
	if (const Ref<SceneObject> board = pObject().pParent(); board && inOther.pObject().pName().find("Ball") != std::string::npos)
		board->Call("TargetCollected", static_cast<int>(std::lround(_ScoreMultiplier)));
}
