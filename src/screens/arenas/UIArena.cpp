#include "screens/arenas/UIArena.h"

#include "app/configuration/GSConfiguration.h"
#include "app/profile/UserData.h"
#include "match/MatchTypes.h"
#include "platform/core/Random.h"
#include "platform/core/Text.h"
#include "platform/ui/Localization.h"
#include "platform/ui/ProgressBar.h"
#include "ui/panels/ScreenParts.h"

REGISTER(UIArena)

int UIArena::pWidth() const											{ return mWidget->pWidth(); }

void UIArena::UpdateUI(const std::string& inStadiumName, const std::string& inStadiumIconName, int inStageNumber)
{
	const Catalog& catalog = GSConfiguration::mCatalog();
	const auto betting = catalog.pvpBettings.find(inStageNumber + 1);
	const auto medals = catalog.pvpMedals.find(inStageNumber + 1);
	ShowPicture("tierimages/" + inStadiumName, mStadiumBg);
	ShowPicture("stadiumtiericons/" + inStadiumIconName, mStadiumIcon);
	mStageNumber = inStageNumber;
	WriteText(mStadiumName, Localization::Text(EnumName(static_cast<Stage>(inStageNumber))));
	WriteText(mStadiumNumber, std::to_string(inStageNumber + 1));

	const int fee = betting == catalog.pvpBettings.end() ? -1 : betting->second.softCurrency;
	const int cut = betting == catalog.pvpBettings.end() ? 0 : betting->second.rewardCutPercentage;
	WriteText(mEntryFees, std::to_string(fee));
	WriteText(mRewardOnWin, std::to_string(static_cast<int>(std::floor((1.0 - cut / 100.0) * 2.0 * fee))));
	if (inStageNumber >= 0 && inStageNumber < std::ssize(mOnlinePlayersPerArenaFakeValue))
	{
		const Range& range = mOnlinePlayersPerArenaFakeValue[static_cast<size_t>(inStageNumber)];
		WriteText(mOnlinePlayers, std::to_string(Random::Whole(range.Min, range.Max)));
	}
	const bool hasMedals = medals != catalog.pvpMedals.end();
	WriteText(mWinCountInArena, std::to_string(hasMedals ? medals->second.victoryMedals : 0));
	WriteText(mLossCountInArena, "-" + std::to_string(hasMedals ? medals->second.loseMedals : 0));
	ShowProgress(inStageNumber, betting == catalog.pvpBettings.end() ? 0 : betting->second.maxMedals);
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
	WriteText(mMedalInArena, std::to_string(count) + "/" + std::to_string(inMostMedals));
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
