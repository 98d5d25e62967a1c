#pragma once

#include "app/CampaignLevel.h"
#include "framework/core/BaseBehaviour.h"

/// What a level asks for, in the corner of the match.
class UiTargetObjective : public BaseBehaviour
{
public:
	void Show()														{ pObject().pActive(true); }
	void Hide()														{ pObject().pActive(false); }
	void SetObjectives(int, int, int, const std::vector<QuestCollectData>&) { }	// goals, score, stars, items
	void OnStarCollected(int)										{ }

	DESCRIBE(UiTargetObjective, BASE(BaseBehaviour))
};
