#include "match/versus/ArenaStakes.h"

#include "match/versus/BettingSystemUtilities.h"
#include "platform/core/Text.h"
#include "player/configuration/GSConfiguration.h"
#include "player/profile/LocalPlayerData.h"
#include "player/profile/PaidAhead.h"
#include "player/profile/PlayerIOManager.h"
#include "player/profile/UserData.h"

#include <algorithm>

using namespace BettingSystemUtilities;

int ArenaStakes::OwnArena()											{ return std::max(UserData::mPlayer().arenaTier, 1) - 1; }

bool ArenaStakes::IsFull(int inArena)
{
	const auto& arenas = UserData::mPlayer().ArenaWiseProgress;
	const auto own = std::ranges::find(arenas, inArena, &LocalPlayerData::ArenaProgress::ArenaTier);
	return own != arenas.end() && own->MedalCount >= GetMaxMedalForArena(inArena);
}

int ArenaStakes::MedalsFor(int inArena, MultiplayerMatchResult inResult)
{
	if (inResult == MultiplayerMatchResult::Tie)
		return 0;
	const bool won = inResult == MultiplayerMatchResult::Won;
	return static_cast<int>(ParseWhole(won ? GetMedalForWinningMatchInArena(inArena) : GetMedalForLoosingMatchInArena(inArena)).value_or(0));
}

bool ArenaStakes::CanPay(int inArena)
{
	const int stake = GetBettingAmountForArena(inArena);
	return stake >= 0 && UserData::GetSoftcurrency() >= stake;
}

bool ArenaStakes::Pay(int inArena)
{
	const int stake = GetBettingAmountForArena(inArena);
	if (stake == 0)
		return true;
	if (!CanPay(inArena) || !PlayerIOManager::UserData().SubtractSoftCurrency(stake))
		return false;
	PaidAhead{.cash = stake}.Note();
	return true;
}

/// Nobody wins a draw: each gets his own stake back.
ArenaStakes::Outcome ArenaStakes::Settle(int inArena, MultiplayerMatchResult inResult)
{
	PaidAhead::Spend();
	LocalPlayerData& player = UserData::mPlayer();
	auto& arenas = player.ArenaWiseProgress;
	auto own = std::ranges::find(arenas, inArena, &LocalPlayerData::ArenaProgress::ArenaTier);
	if (own == arenas.end())
		own = arenas.insert(own, LocalPlayerData::ArenaProgress{inArena});

	Outcome outcome;
	if (inResult == MultiplayerMatchResult::Tie)
		outcome.mCoins = GetBettingAmountForArena(inArena);
	else
	{
		const bool won = inResult == MultiplayerMatchResult::Won;
		outcome.mCoins = won ? GetRewardAmountForArena(inArena) : 0;
		outcome.mMedals = std::clamp(own->MedalCount + MedalsFor(inArena, inResult), 0, GetMaxMedalForArena(inArena)) - own->MedalCount;
		++(won ? own->Win : own->Loss);
	}
	own->MedalCount += outcome.mMedals;
	player.medals += outcome.mMedals;
	if (outcome.mCoins > 0)
		PlayerIOManager::UserData().AddSoftCurrency(outcome.mCoins);

	const auto& ranks = GSConfiguration::mCatalog().pvpMedals;
	if (const auto next = ranks.find(OwnArena() + 2); next != ranks.end() && player.medals >= next->second.promoteMedals)
	{
		player.SetArenaTier(OwnArena() + 2, true);
		UserData::AddData(cNewArena, true);
	}
	return outcome;
}
