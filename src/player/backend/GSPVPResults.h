#pragma once

#include "platform/core/Event.h"
#include "platform/core/Service.h"
#include "player/configuration/records/Rewards.h"

/// What the backend does with results of matches against others. There is none yet: nothing is sent, and nobody answers.
class GSPVPResults
{
public:
	using PVPRewards = ::PVPRewards;

	static bool&	_IsResultSentToBackend()						{ return State<Results>().mIsSent; }		// the last one
	static Event<>&	OnProfileDataUpdated()							{ return State<Results>().mUpdated; }		// after a result

	static void PostResult(int inTotalShots, int inMyScore, int inOpponentScore, std::optional<bool> inWon, int inTotalGoalsBlocked, bool inIsFTUE, int inArenaTier,
		bool inIsVsFriends, const std::vector<std::string>& inAbilitiesUsed, const Callback<const Rewards&>&)		{ }

private:
	struct Results
	{
		bool mIsSent = false;
		Event<> mUpdated;
	};
};
