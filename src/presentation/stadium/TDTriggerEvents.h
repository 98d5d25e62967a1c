#pragma once

#include "platform/scene/Component.h"

/// Switches objects on when something happens in the match.
class TDTriggerEvents : public Component
{
public:
	enum class EventType { GoalScored };
	struct Trigger
	{
		EventType _EventType = EventType::GoalScored;
		std::vector<Ref<SceneObject>> _Items;
		DESCRIBE(Trigger, AS_NAME(_EventType), _Items)
	};
	std::vector<Trigger> _Triggers;

	DESCRIBE(TDTriggerEvents, _Triggers)

protected:
	void Started() override;

private:
	void HandleOnGoal(class ScenarioLogic&, float, Vec2, int);
};
