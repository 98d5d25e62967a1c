#pragma once

#include "match/versus/ArenaStakes.h"
#include "ui/panels/GuiPanel.h"

class Button;
class Label;
class PlayerCardButton;

/// How a match against another has ended. It stays until the player leaves.
class TurnBasedResult : public GuiPanel
{
public:
	static void	Open(const MultiplayerScoreCard& inHome, const MultiplayerScoreCard& inAway, const ArenaStakes::Outcome& inOutcome, const Callback<>& inOnLeave);
	static void	ShowMessage(const std::string& inKey);				// below the scores
	static void	Close();

	DESCRIBE(TurnBasedResult, BASE(GuiPanel), _Title, _HomeName, _AwayName, _HomeScore, _AwayScore, _Message, _Reward, _RewardAmount, _Cup, _Medals, _Leave, _Rival)

private:
	Ref<Label> _Title, _HomeName, _AwayName, _HomeScore, _AwayScore, _Message, _RewardAmount, _Medals;
	Ref<SceneObject> _Reward, _Cup;									// of a win
	Ref<PlayerCardButton> _Rival;
	Ref<Button> _Leave;												// below that of the rematch, which goes after a while
};
