#pragma once

#include "framework/core/BaseBehaviour.h"
#include "match/MatchData.h"

class Text3D;

/// The sign of a closed gate on the career map: says how many balls the stage asks for, and tells more when it is tapped.
class LevelRequirements : public BaseBehaviour
{
public:
	Event<bool>	OnSkip;												// opened without the balls
	Event<>		OnUnlockGate;

	void		SetStageData(Stage inStage, const StageData& inStageData);
	void		SetRequiredSheilds(int inBalls);
	void		SetRequiredText(const std::string& inText);
	void		ShowLevelRequirementsPanel();

	DESCRIBE(LevelRequirements, BASE(BaseBehaviour), _TextMeshes, _RequiredMeshes)

protected:
	void		Enabled() override;
	void		Disabled() override;

private:
	void		HandleOnTap();

	std::vector<Ref<Text3D>> _TextMeshes, _RequiredMeshes;			// the number, and a text beside it
	Stage mStage{};
	bool mLoadingUI = false;
};
