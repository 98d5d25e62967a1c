#pragma once

#include "match/MatchData.h"
#include "modes/bonus/OwnScoreState.h"

class Body;
class MatchLogic;
class Text3D;
class UIPointSystem;

/// The free kicks of the mode, and the score that ends it.
class PointCollectingModeMatchData : public DataAsset
{
public:
	AssetOf<MatchData> GetMatchData() const;						// a long random row of them, in the first stadium of the career

	std::vector<AssetOf<ScenarioData>> _Scenarios;
	int _ScoreTarget = 0;
	DESCRIBE(PointCollectingModeMatchData, _Scenarios, _ScoreTarget)
};

/// Adds up the areas of the goal that the ball has gone through. Each is a trigger with the tag "Point", and its name is its value.
class PointManager : public BaseBehaviour
{
public:
	int		TotalScore() const										{ return _TotalScore; }
	void	Reset(int);
	void	OnPointCollected(Collider& inArea);

	DESCRIBE(PointManager, BASE(BaseBehaviour), mTxtScore, mPointAnim)

protected:
	void	Created() override;

private:
	Ref<Text3D> mTxtScore;											// of the last area
	Ref<SceneObject> mPointAnim;
	int _TotalScore = 0;
};

/// A match that lasts until enough points are collected.
class PointCollectingModeMatch : public BaseBehaviour
{
public:
	static Event<>& OnPointCollectingModeMatchCompleted();

	void	Init();
	void	DeInit();
	void	StartMatch();
	void	UpdateScores();
	void	GoToMainMenu();

	DESCRIBE(PointCollectingModeMatch, BASE(BaseBehaviour), mMatchLogic, mPointCollectingModeMatchData, mPointManager, mUIPointSystem)

protected:
	void	Enabled() override;

private:
	Routine	WaitAndStartMatch(float inDelay);
	void	OnStageLoaded();
	void	OnScenarioStart(const std::string& inName, bool inClimaxShot);
	void	OnGoal(Ref<Body> inBall);
	void	OnAcceptingSwipes(bool inIsSwipeAllowed);

	Ref<MatchLogic> mMatchLogic;
	AssetOf<PointCollectingModeMatchData> mPointCollectingModeMatchData;
	Ref<PointManager> mPointManager;
	Ref<UIPointSystem> mUIPointSystem;
	AssetOf<MatchData> mCurrentMatchData;
};

/// The state in which points are collected: the goal counts by areas.
class PointCollectingModeStateLogic : public OwnScoreState
{
public:
	void	Init() override;
	void	DeInit() override;

	Ref<PointCollectingModeMatch> mPointCollectingModeMatch;
	Ref<SceneObject> mNormalGoalCollider, mPointSystemGoalCollider;

	DESCRIBE(PointCollectingModeStateLogic, BASE(OwnScoreState), mPointCollectingModeMatch, mNormalGoalCollider, mPointSystemGoalCollider)

protected:
	void	OnAwake() override;

private:
	void	CountByAreas(bool inByAreas);
};

/// Free kicks of a challenge.
class ChallengeMatch : public DataAsset
{
public:
	Stage _Stage{};
	bool _OverrideScenarioGoalieDifficulty = true;
	int _GoalieDifficulty = 1;
	std::vector<AssetOf<ScenarioData>> _Scenarios{8};
	DESCRIBE(ChallengeMatch, AS_NAME(_Stage), _OverrideScenarioGoalieDifficulty, _GoalieDifficulty, _Scenarios)
};
