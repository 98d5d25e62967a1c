#include "screens/arenas/UIArena.h"

#include "framework/util/TextExtensions.h"
#include "match/versus/ArenaStakes.h"
#include "match/versus/BettingSystemUtilities.h"
#include "platform/core/Random.h"
#include "platform/core/Text.h"
#include "platform/ui/Localization.h"
#include "platform/ui/ProgressBar.h"
#include "player/configuration/GSConfiguration.h"
#include "player/configuration/records/MatchTypes.h"
#include "player/profile/LocalPlayerData.h"
#include "player/profile/UserData.h"
#include "ui/panels/ScreenParts.h"

REGISTER(UIArena)

int UIArena::pWidth() const											{ return mWidget->pWidth(); }

/// With its name and sign; nothing where it's about nothing.
static void ShowMoney(const Ref<Label>& ioAmount, int inAmount)
{
	WriteText(ioAmount, Korvath::ToUSNumber(inAmount));
	if (ioAmount)
		ShowPart(ioAmount->pObject().pParent(), inAmount > 0);
}

void UIArena::UpdateUI(const std::string& inStadiumName, const std::string& inStadiumIconName, int inStageNumber)
{
	using namespace BettingSystemUtilities;
	ShowPicture("tierimages/" + inStadiumName, mStadiumBg);
	ShowPicture("stadiumtiericons/" + inStadiumIconName, mStadiumIcon);
	WriteText(mStadiumName, Localization::Text(EnumName(static_cast<Stage>(inStageNumber))));
	WriteText(mStadiumNumber, std::to_string(inStageNumber + 1));
	ShowMoney(mEntryFees, GetBettingAmountForArena(inStageNumber));
	ShowMoney(mRewardOnWin, GetRewardAmountForArena(inStageNumber));
	ShowPart(mForMedalsOnly, GetBettingAmountForArena(inStageNumber) <= 0);
	if (inStageNumber >= 0 && inStageNumber < std::ssize(mOnlinePlayersPerArenaFakeValue))
	{
		const Range& range = mOnlinePlayersPerArenaFakeValue[static_cast<size_t>(inStageNumber)];
		WriteText(mOnlinePlayers, std::to_string(Random::Whole(range.Min, range.Max)));
	}
	WriteText(mLossCountInArena, GetMedalForLoosingMatchInArena(inStageNumber));
	ShowProgress(inStageNumber, GetMaxMedalForArena(inStageNumber));
	if (_IsVsFriendMode)
		DoSetUpForVsMode();
	else
		LockArenaIfNotUnlocked(inStageNumber);
}

void UIArena::ShowProgress(int inStageNumber, int inMostMedals)
{
	const auto& progress = UserData::mPlayer().ArenaWiseProgress;
	const auto own = std::ranges::find(progress, inStageNumber, &LocalPlayerData::ArenaProgress::ArenaTier);
	const int count = own == progress.end() ? 0 : own->MedalCount;
	const int win = std::min(ArenaStakes::MedalsFor(inStageNumber, MultiplayerMatchResult::Won), inMostMedals - count);		// the last ones may be fewer
	WriteText(mWinCountInArena, win > 0 ? "+" + std::to_string(win) : Localization::Text("arena_full"));
	WriteText(mMedalInArena, Korvath::ToUSNumber(count) + "/" + Korvath::ToUSNumber(inMostMedals));
	if (mProgressBarInArena)
		mProgressBarInArena->pValue(inMostMedals > 0 ? static_cast<float>(count) / static_cast<float>(inMostMedals) : 0.0f);
}

void UIArena::DoSetUpForVsMode()
{
	ShowPart(mOnlinePlayersContainer, false);
	ShowPart(mContainerLocked, false);
}

/// The arena that was reached last keeps its lock until that has been celebrated.
bool UIArena::IsLocked(int inArenaNumber, int inArenaTier, bool inIsNewArenaUnlocked)
{
	return inArenaNumber >= inArenaTier || (inIsNewArenaUnlocked && inArenaTier == inArenaNumber + 1);
}

void UIArena::LockArenaIfNotUnlocked(int inArenaNumber)
{
	const LocalPlayerData& player = UserData::mPlayer();
	const bool isLocked = IsLocked(inArenaNumber, player.arenaTier, player._NewArenaUnlocked);
	ShowPart(mContainerLocked, isLocked);
	if (!isLocked)
		return;
	const auto& medals = GSConfiguration::mCatalog().pvpMedals;
	const auto arena = medals.find(inArenaNumber + 1);
	const int missing = (arena == medals.end() ? 0 : arena->second.promoteMedals) - player.medals;
	WriteText(mRequiredMedalsToUnlockArena, std::to_string(std::max(missing, 0)));
}
