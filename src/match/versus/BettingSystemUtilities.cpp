#include "match/versus/BettingSystemUtilities.h"

#include "player/configuration/GSConfiguration.h"

#include <cmath>

/// The entry of an arena, or an empty one.
template <class T>
static T Of(const OrderedMap<int, T>& inTable, int inArenaId)
{
	const auto found = inTable.find(inArenaId + 1);
	return found == inTable.end() ? T() : found->second;
}

static PVPBetting BettingOf(int inArenaId)							{ return Of(GSConfiguration::mCatalog().pvpBettings, inArenaId); }
static PVPMedalConfig MedalsOf(int inArenaId)						{ return Of(GSConfiguration::mCatalog().pvpMedals, inArenaId); }

int BettingSystemUtilities::GetBettingAmountForArena(int inArenaId)
{
	return GSConfiguration::mCatalog().pvpBettings.contains(inArenaId + 1) ? BettingOf(inArenaId).softCurrency : -1;
}

int BettingSystemUtilities::GetRewardAmountForArena(int inArenaId)
{
	const PVPBetting betting = BettingOf(inArenaId);
	return static_cast<int>(std::floor((1.0f - static_cast<float>(betting.rewardCutPercentage) / 100.0f) * 2.0f * static_cast<float>(betting.softCurrency)));
}

int			BettingSystemUtilities::GetMaxMedalForArena(int inArenaId)				{ return BettingOf(inArenaId).maxMedals; }
std::string	BettingSystemUtilities::GetRematchOfferIdForArena(int inArenaId)		{ return BettingOf(inArenaId).rematchOfferId; }
std::string	BettingSystemUtilities::GetMedalForWinningMatchInArena(int inArenaId)	{ return std::to_string(MedalsOf(inArenaId).victoryMedals); }
std::string	BettingSystemUtilities::GetMedalForLoosingMatchInArena(int inArenaId)	{ return "-" + std::to_string(MedalsOf(inArenaId).loseMedals); }
