#pragma once

#include "player/configuration/records/CampaignLevel.h"
#include "ui/panels/GuiPanel.h"

class Anim3D;
class Body;
class Grid;
class Label;
class ProgressBar;
class ScenarioLogic;
class Sprite;
class TDWidget;
enum class MatchChangeType;

/// What a level asks for and what is still missing of it: up to three objectives, beside them the score.
class UiTargetObjective : public GuiPanel
{
public:
	/// One widget with label and icon for each objective, and its tick.
	struct Objectives
	{
		std::vector<Ref<TDWidget>> _Objectives;
		std::vector<Ref<Sprite>> _ObjectiveComplete;
		DESCRIBE(Objectives, _Objectives, _ObjectiveComplete)
	};

	/// Begins a round. What is 0 is no objective.
	void	SetObjectives(int inGoals, int inScores, int inStarsCollected, const std::vector<QuestCollectData>& inData);
	void	OnStarCollected(int inValue);
	void	OnCollect(CollectibleType inTypeCollected);
	Routine	OnStarsShown();											// lets the collected stars fly, one after the other
	int		mStarsCollected = 0;									// that still fly

	void	HandleOnClimaxActivated(bool inStatus);
	void	SetStreakBonusSprite();
	void	ResetShields();											// the balls of the score bar, before the first goal

	DESCRIBE(UiTargetObjective, BASE(GuiPanel), _ScenarioLogic, _PowerShotWidgetDelay, _TableObjectives, _ObjIncrementalStar, _IncrementalStarsDelay,
		_StreakBonusWidget, _RoundWiget, _GridObjective, _2xSpriteName, _3xSpriteName, _4xSpriteName, _5xSpriteName, _ComboSpritename, _ComboAnimName,
		_Score, _TitlePanel, _ObjectiveFiller1, _ObjectiveFiller2, _ObjectiveFiller3, _TitleText, _GoalSpriteName, _ScoreSpriteName, _StartsSpriteName, _Bar,
		_PowerShot, _FirstBallWidget, _SecondBall, _ThirdBall, _FirstBallCompletedWidget, _SecondBallCompleted, _ThirdBallCompleted, mBallScoreRange,
		_ScoreTimer, METHOD(OnStarCollected), METHOD(SetStreakBonusSprite), METHOD(ResetShields))

protected:
	void	Started() override;
	void	Enabled() override;
	void	Frame() override;
	void	OnShown() override;
	void	OnHidden() override;
	void	OnAnimDone(UiAnim& inAnim, const std::string& inAnimName) override;

private:
	enum class Kind { None, Goals, Score, Stars, Items };
	struct Slot
	{
		Kind mKind = Kind::None;
		CollectibleType mType{};
		int mTarget = 0;
		int mLeft = 0;												// counted down by what is seen to be collected
		bool mCompleted = false;									// has been celebrated
	};
	struct Progress { int mMissing = 0; float mPart = 0.0f; };

	Progress ProgressOf(const Slot& inSlot) const;
	int		StarsSlot() const;										// -1: there is none
	void	PlayCollectAnim(int inSlot);
	void	UpdateObjectives(bool inPlayAnims);
	void	UpdateUI(bool inPlayAnims);
	void	UpdateScoreBar();
	void	HandleGoal(Ref<Body> inBall);
	void	HandleOnScenarioComplete(ScenarioLogic& inScenario, bool inClimaxShot, bool inGoal);
	void	HandleOnStateChange(MatchChangeType inType);
	void	HandleOnStageLoaded();
	void	HandleOnDeinit();

	Ref<ScenarioLogic> _ScenarioLogic;
	float _PowerShotWidgetDelay = 0.5f;								// seconds
	Objectives _TableObjectives;
	std::vector<Ref<Anim3D>> _ObjIncrementalStar;					// copied for each star that flies
	float _IncrementalStarsDelay = 0.3f;							// seconds
	Ref<TDWidget> _StreakBonusWidget, _RoundWiget;
	Ref<Grid> _GridObjective;
	std::string _2xSpriteName, _3xSpriteName, _4xSpriteName, _5xSpriteName, _ComboSpritename, _ComboAnimName;
	Ref<Label> _Score, _TitlePanel;
	Ref<Sprite> _ObjectiveFiller1, _ObjectiveFiller2, _ObjectiveFiller3;
	std::string _TitleText = "target";
	std::string _GoalSpriteName = "PrizeSignedBallSmall", _ScoreSpriteName = "trophy", _StartsSpriteName = "3-yellowBallIcon-MEDIUM";
	Ref<ProgressBar> _Bar;											// three steps, one for each ball
	Ref<TDWidget> _PowerShot, _FirstBallWidget, _SecondBall, _ThirdBall, _FirstBallCompletedWidget, _SecondBallCompleted, _ThirdBallCompleted;
	std::vector<int> mBallScoreRange;								// scores of the three balls; without them there is no bar
	float _ScoreTimer = 1.0f;										// seconds in which the score counts up

	std::array<Slot, 3> mSlots;
	std::array<bool, 3> mBallReached{};
	int mCurrentScore = 0, mIncrementalScore = 0;					// the second is where it counts up from
	float mCountingSince = 0.0f;
};
