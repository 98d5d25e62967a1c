#pragma once

#include "app/CampaignLevel.h"

class Anim3D;
class Grid;
class SceneObject;
class Sprite;
class TDWidget;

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

	DESCRIBE(RoundObjectives, _ParentContainer, _Container, _Grid, _Objective1, _Objective2, _Objective3, _Objective1_Filler, _Objective2_Filler, _Objective3_Filler,
		_Objective1_Completed, _Objective2_Completed, _Objective3_Completed, _RoundComplete, _RoundFailed, _ShootType, _TimerType)
};
