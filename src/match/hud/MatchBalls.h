#pragma once

#include "framework/core/BaseBehaviour.h"
#include "gameplay/powers/PowerupType.h"

class BallTemplate;
class Grid;
class LoudOutBallBadge;
class UIAbilityProgressTracker;
struct GameItem;

/// The balls of the loadout at the edge of a match in which they count. A tap puts another one on the spot; a tap on the one that lies there
/// lights its power for the next kick. Who has nothing to choose sees none of it.
class MatchBalls : public BaseBehaviour
{
public:
	DESCRIBE(MatchBalls, BASE(BaseBehaviour), _Strip, _Balls, _Badges, _Mana, _Uses, _Hint)

protected:
	void	Created() override;
	void	Frame() override;

private:
	void	HandleOnStageLoaded();
	void	HandleOnSelected(const GameItem& inBall, int inPlace);
	void	HandleOnKick();
	bool	CanLight(const GameItem& inBall) const;					// if there is mana
	void	PutOut();

	Ref<Grid> _Strip;
	std::vector<Ref<BallTemplate>> _Balls;							// each in a place of its own
	Ref<LoudOutBallBadge> _Badges;
	Ref<UIAbilityProgressTracker> _Mana;
	Ref<SceneObject> _Uses;											// how many powers there is mana for
	Ref<SceneObject> _Hint;
	bool mHasChoice = false, mHasPower = false;
	PowerupType mLit = PowerupType::Undefined;						// paid with mana, and no kick has had it yet
	float mManaBefore = 0.0f;										// the last kick and its power
};
