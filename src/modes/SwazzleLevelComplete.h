#pragma once

#include "modes/SwazzleData.h"
#include "services/AdLogic.h"
#include "ui/GuiPanel.h"

class Button;
class Label;

/// The screen after a won level: score and coins, three times the coins for a video, and on to the next level.
class SwazzleLevelComplete : public GuiPanel
{
public:
	static void Initialize();										// counts the level as completed, and shows the screen
	static int	CurrentLevel();										// that was completed

	// Buttons
	void OnNextClick();
	void OnHomeClick()												{ OnNextClick(); }
	void OnNoPlayFlowHomeClick()									{ OnNextClick(); }
	void OnRewardMultipled();

	DESCRIBE(SwazzleLevelComplete, BASE(GuiPanel), mlbLevelNo, mlbTotalScore, mlbAddedScore, mlbRewardAmount, mlbRewardMultiplier, mLblGameFact,
		mRewardMultiplier, mRewardClaimed, METHOD(OnNextClick), METHOD(OnHomeClick),
		METHOD(OnRewardMultipled))

private:
	static void Create(const AssetOf<SwazzleRewardData>& inRewards);
	void RefreshData();
	void ShowFact();
	Routine CountScore();
	void OnClaimReward(AdState inState);

	Ref<Label> mlbLevelNo, mlbTotalScore, mlbAddedScore, mlbRewardAmount, mlbRewardMultiplier, mLblGameFact;
	Ref<Button> mRewardMultiplier;
	Ref<SceneObject> mRewardClaimed;

	int mReward = 0;												// coins of this level
};
