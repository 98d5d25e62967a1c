#pragma once

#include "ui/panels/GuiPanel.h"

class Button;
class Grid;
class Sprite;

/// What the player has won in the week's tournament, and the way to last week's winners.
class UiTournamentRewards : public GuiPanel
{
public:
	void	SetReward(const std::string& inVal);					// "Coins|250" or "Cash|250"
	void	OnClickAllWinners();
	void	OnClickCollectRewards();

	DESCRIBE(UiTournamentRewards, BASE(GuiPanel), _LeaderboardItems, _CollectBtn, _CashIcon, _CoinsIcon, _Grid, _AllWinnersBtn, METHOD(OnClickAllWinners),
		METHOD(OnClickCollectRewards))

protected:
	void	Created() override;

private:
	void	HandleOnHidden(GuiPanel&);

	std::vector<Ref<SceneObject>> _LeaderboardItems;
	Ref<TDWidget> _CollectBtn;										// its text is the amount
	Ref<Sprite> _CashIcon, _CoinsIcon;
	Ref<Grid> _Grid;
	Ref<Button> _AllWinnersBtn;
	int mServerReward = 0;
	std::string mRewardType;										// "Coins" or "Cash"
};
