#pragma once

#include "framework/core/BaseBehaviour.h"
#include "gameplay/targets/CareerModeRoundData.h"
#include "platform/core/OrderedMap.h"

class Grid;
class Label;
class Sprite;
class TextureWidget;

/// What a round of a career level asks for, and how much of it has been reached.
class UICareerModeRound : public BaseBehaviour
{
public:
	struct ObjectiveData
	{
		Ref<TextureWidget> _TexObjective;							// its icon
		Ref<Label> _LblTarget;
		Ref<SceneObject> _Container;
		Ref<Sprite> _PercentCompleted;								// may be absent
		Objective::ObjectiveType objectiveType{};
		DESCRIBE(ObjectiveData, _TexObjective, _LblTarget, _Container, _PercentCompleted)
	};
	using Progress = OrderedMap<Objective::ObjectiveType, float>;	// 0 to 1

	void	SetData(const CareerModeRoundData& inRoundData, int inRound);	// counted from 1
	/// Real progress, or the same for all objectives.
	void	SetProgress(const Progress& inObjectiveProgress, bool inIsFake, int inFakeFillValue);

	DESCRIBE(UICareerModeRound, BASE(BaseBehaviour), mlblRoundBadge, mlblRoundBasedKickOrTime, mObjectiveGrid, mObjectiveData)

private:
	static std::string IconPath(const CareerModeRoundData& inRoundData, Objective::ObjectiveType inType);

	Ref<Label> mlblRoundBadge;										// may be absent
	Ref<Label> mlblRoundBasedKickOrTime;
	Ref<Grid> mObjectiveGrid;
	std::vector<ObjectiveData> mObjectiveData;						// a place for each objective
};

/// Lays out the rounds of a level.
namespace CareerModeRoundHelper
{
	/// A level of one round has a widget of its own; for others the template is copied below the grid. Rounds before the current
	/// one (counted from 0) are full, those after it empty; -1 leaves all empty.
	void	SetRoundData(const Ref<UICareerModeRound>& inSingle, const Ref<UICareerModeRound>& inTemplate, const Ref<Grid>& inGrid,
				const std::vector<CareerModeRoundData>& inRounds, int inCurrentRound, const UICareerModeRound::Progress& inObjectiveProgress);
}
