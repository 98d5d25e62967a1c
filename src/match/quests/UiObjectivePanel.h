#pragma once

#include "ui/panels/GuiPanel.h"

class Label;
class ScenarioLogic;
class Sprite;
class TDWidget;

/// Tells at the beginning of a round what it asks for. It closes by itself; until then the player can't shoot.
class UiObjectivePanel : public GuiPanel
{
public:
	static Event<>& OnObjectiveUIClosed();

	void	Close();
	void	OnClickClose(SceneObject& inButton, bool inDown);
	static void SetEnabled(Ref<SceneObject> inObject, bool inEnabled);		// with all that its parent holds

	DESCRIBE(UiObjectivePanel, BASE(GuiPanel), _CloseButton, _ScenarioLogic, _LifeTime, _TitleLabel, _Objective_1_Label, _Objective_2_Label, _Objective_3_Label,
		_Objective_1_Sprite, _Objective_2_Sprite, _Objective_3_Sprite, _GoalSpriteName, _ScoreSpriteName, _StartsSpriteName, _RoundWidget, _InfoWidget, _Hint,
		_InfoUptoLevel)

protected:
	void	Started() override;
	void	Frame() override;
	void	OnShown() override;
	void	OnHidden() override;

private:
	void	CountAttempt() const;
	void	ShowRound() const;
	void	ShowObjectives();

	Ref<SceneObject> _CloseButton;
	Ref<ScenarioLogic> _ScenarioLogic;
	float _LifeTime = 3.0f;											// seconds; a film is over first
	Ref<Label> _TitleLabel, _Objective_1_Label, _Objective_2_Label, _Objective_3_Label;
	Ref<Sprite> _Objective_1_Sprite, _Objective_2_Sprite, _Objective_3_Sprite;
	std::string _GoalSpriteName = "PrizeSignedBallSmall", _ScoreSpriteName = "trophy", _StartsSpriteName = "3-yellowBallIcon-MEDIUM";
	Ref<TDWidget> _RoundWidget, _InfoWidget;
	Ref<SceneObject> _Hint;											// that a tap ends the film, which later rounds don't have
	int _InfoUptoLevel = 6;											// matches after which the explanation is no longer needed

	bool mIsShowing = false;
	float mLifeTime = 0.0f;											// seconds left
};
