#include "presentation/stadium/TDTriggerEvents.h"

#include "gameplay/scenario/ScenarioLogic.h"

REGISTER(TDTriggerEvents)

void TDTriggerEvents::Started()
{
	if (std::ranges::any_of(_Triggers, [](const Trigger& t) { return t._EventType == EventType::GoalScored; }))
		ScenarioLogic::OnGoal().Add(*this, &TDTriggerEvents::HandleOnGoal);
}

void TDTriggerEvents::HandleOnGoal(ScenarioLogic&, float, Vec2, int)
{
	for (const Trigger& trigger : _Triggers)
		if (trigger._EventType == EventType::GoalScored)
			for (const Ref<SceneObject>& item : trigger._Items)
				if (item)
				{
					item->pActive(false);							// it plays from its start
					item->pActive(true);
				}
}
