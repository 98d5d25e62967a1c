#pragma once

#include "framework/core/BaseBehaviour.h"

class MatchLogic;

/// Counts the player's shots, goals and matches, and keeps them with the profile, for his `PlayerCard`.
class PlayerStatistics : public BaseBehaviour
{
	DESCRIBE(PlayerStatistics, BASE(BaseBehaviour), mMatchLogic)

protected:
	void		Created() override;
	void		Started() override;

private:
	void		HandleOnVersusEnded();

	Ref<MatchLogic> mMatchLogic;
};
