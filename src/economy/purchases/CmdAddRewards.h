#pragma once

#include "economy/purchases/RewardData.h"
#include "framework/ioc/Command.h"

/// Gives the player what a purchase or promotion brings, and stores it.
class CmdAddRewards : public Command
{
	DESCRIBE(CmdAddRewards, TAG(InjectParameter, mReward))

protected:
	void Execute() override;

private:
	RewardData::Reward mReward;
};
