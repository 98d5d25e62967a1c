#pragma once

#include "framework/assets/ResourceTypes.h"
#include "gameplay/targets/Objective.h"
#include "modes/levels/LevelRoad.h"
#include "player/configuration/records/CollectibleType.h"
#include "player/reports/AdState.h"
#include "ui/messages/GameSignals.h"
#include "ui/panels/GuiPanel.h"

class Grid;
class Label;
class Widget;

/// One kick of the round in the HUD: what it must hit, and whether it has.
class SwazzleGamePlayGoalElement : public BaseBehaviour
{
public:
	void Init(Objective::ObjectiveType inObjective, CollectibleType inCollectible);
	void SetColor(Color inColor);									// of a colour target
	void onCompleted();

	Ref<SceneObject> goalIcon, targetIcon, ringIcon, ColorIcon;
	Ref<SceneObject> completedContainer;

	DESCRIBE(SwazzleGamePlayGoalElement, BASE(BaseBehaviour), goalIcon, targetIcon, ringIcon, ColorIcon, completedContainer)

private:
	bool mIsGoal = true;
};

/// The HUD of the level mode: this level and the next one, an element for each kick, and after some failures a way past the
/// level.
class SwazzleGamePlayHud : public GuiPanel
{
public:
	static void Initialize(int inCurrentLevel);						// loads it the first time
	static void Hide();
	static void OnGoal();											// the next kick counts
	static Event<>& OnObjectiveCompleted();

	void OnKick();
	void OnLevelFailed();
	void OnBtnSkipLevelClicked();

	DESCRIBE(SwazzleGamePlayHud, BASE(GuiPanel), gridContainer, goalSpriteObject, mlbCurrentLevel, mlbNextLevel, mSkipContainer, TAG(InjectSignal, _SigOnFTUEMsg), TAG(InjectSignal, mSigSendCustomEventPlumvane),
		METHOD(OnBtnSkipLevelClicked))

private:
	static void OnLoaded(ResourceEvent inEvent, const Asset& inPanel, int inCurrentLevel);
	void SetUp(int inCurrentLevel);
	void HandleOnStateChange();										// it belongs to the levels alone
	void CreateGoals(int inCount);
	void OnClaimSkipLevel(AdState inState);
	static Color GetObjectiveColor(int inIndex);

	Ref<Grid> gridContainer;
	Ref<SceneObject> goalSpriteObject;								// that the elements are copied from
	Ref<Label> mlbCurrentLevel, mlbNextLevel;
	Ref<SceneObject> mSkipContainer;
	Ref<SigOnFTUEMsg> _SigOnFTUEMsg;
	Ref<SigSendCustomEventPlumvane> mSigSendCustomEventPlumvane;

	std::vector<Ref<SwazzleGamePlayGoalElement>> goals;				// as many as any round had; the first ones are on show
	size_t mCount = 0;												// of this round
	size_t index = 0;												// that is ticked off next
	LevelRoad::Level mLevel;
	int mNumberOfTimeLevelFailed = 0;
};
