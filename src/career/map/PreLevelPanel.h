#pragma once

#include "match/MatchData.h"
#include "match/quests/RoundObjectives.h"
#include "ui/panels/GuiPanel.h"

class Table;

/// Tells before a level what its rounds ask for and what it costs, and starts it.
class PreLevelPanel : public GuiPanel
{
public:
	Event<>	OnPlayPressed;											// the panel is gone, the level may begin
	Event<>	OnClosePressed;

	MatchInfo Info() const;											// what the player has reached in the level
	int		GetStage() const;
	void	OnClick(SceneObject& inButton);
	void	Play();													// when there is enough energy
	void	OnShopClose();											// it was off while the shop covered it

	DESCRIBE(PreLevelPanel, BASE(GuiPanel), _UiTable, _GoalSpriteName, _ScoreSpriteName, _StartsSpriteName, _PlayBtn, _CloseBtn, _LevelNumber, _LifeWidget,
		_UnlimitedEnergyIcon, _HighScore, _RoundUIData, _BallsObject, METHOD(OnShopClose))

protected:
	void	Started() override;
	void	OnShown() override;
	void	Destroyed() override;

private:
	void	HandleOnTweenOutComplete();

	Ref<Table> _UiTable;
	std::string _GoalSpriteName = "PrizeSignedBallSmall", _ScoreSpriteName = "trophy", _StartsSpriteName = "3-yellowBallIcon-MEDIUM";
	Ref<TDWidget> _PlayBtn, _CloseBtn, _LevelNumber;
	Ref<TDWidget> _LifeWidget, _HighScore;							// energy that it costs, best score
	Ref<SceneObject> _UnlimitedEnergyIcon;							// in the price's place
	std::vector<RoundObjectives> _RoundUIData;
	Ref<SceneObject> _BallsObject;									// beside the best score

	bool mClickedPlay = false;
};
