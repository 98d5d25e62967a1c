#pragma once

#include "player/configuration/records/CampaignLevel.h"

class Anim3D;
class Grid;
class SceneObject;
class Sprite;
class TDWidget;
struct RoundData;

std::string GoalsInWords(int inGoals);								// "2 goals"
std::string PointsInWords(int inPoints);							// "1,250 points"

/// Pictures for what a round may ask for; items have their own.
struct ObjectiveIcons
{
	std::string mGoals, mScore, mStars;
};

/// One thing that a round asks for, and how much of it the player has reached.
struct RoundObjective
{
	int mRequired = 0, mReached = 0;
	std::string mIcon;
	bool mIsScore = false;											// shown without what was reached
	std::string mWords;												// what is required, if a number would not do
};

/// In the order in which screens show them: goals, score, stars, items.
std::vector<RoundObjective> ObjectivesOf(const RoundData& inRound, const ObjectiveIcons& inIcons);

/// How a screen before or after a match shows one round's objectives.
struct RoundObjectives
{
	Ref<SceneObject> _ParentContainer;
	Ref<Anim3D> _Container;
	Ref<Grid> _Grid;
	Ref<TDWidget> _Objective1, _Objective2, _Objective3;
	Ref<Sprite> _Objective1_Filler, _Objective2_Filler, _Objective3_Filler;
	Ref<TDWidget> _Objective1_Completed, _Objective2_Completed, _Objective3_Completed;
	Ref<TDWidget> _RoundComplete, _RoundFailed;
	Ref<TDWidget> _ShootType, _TimerType;							// of the limit: kicks or time

	void	Deactivate();
	void	SetTypeWidget(Quest_Type inType, const std::string& inText);
	void	Show(const RoundData& inRound, const ObjectiveIcons& inIcons, bool inWithResult);		// the first three objectives

	/// A level of one round uses the first block, longer ones those after it.
	static void ShowAll(std::vector<RoundObjectives>& ioBlocks, const std::vector<RoundData>& inRounds, const ObjectiveIcons& inIcons, bool inWithResult);

	DESCRIBE(RoundObjectives, _ParentContainer, _Container, _Grid, _Objective1, _Objective2, _Objective3, _Objective1_Filler, _Objective2_Filler, _Objective3_Filler,
		_Objective1_Completed, _Objective2_Completed, _Objective3_Completed, _RoundComplete, _RoundFailed, _ShootType, _TimerType)
};
