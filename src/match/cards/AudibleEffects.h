#pragma once

#include "gameplay/scenario/AudibleType.h"
#include "platform/scene/Component.h"

#include <optional>

class ScenarioLogic;

/// The card in play, for as long as the ball flies: it may be wet, or soft.
class AudibleEffects : public Component
{
public:
	std::optional<AudibleType> mCard;

	DESCRIBE(AudibleEffects, mScenarioLogic)

protected:
	void	Step() override;

private:
	Ref<ScenarioLogic> mScenarioLogic;
};
