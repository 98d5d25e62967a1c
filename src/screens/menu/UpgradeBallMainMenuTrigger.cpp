#include "screens/menu/UpgradeBallMainMenuTrigger.h"

#include "economy/balls/UIBallUpgradePopUp.h"
#include "gameplay/kick/BallSystemManager.h"
#include "match/room/Player.h"
#include "match/room/TDMatch.h"
#include "platform/core/Service.h"
#include "player/backend/GSUserData.h"
#include "player/configuration/CommonData.h"
#include "player/profile/BallProgress.h"
#include "player/profile/DailyResettableVariablesAsPerUserTimeZone.h"
#include "player/profile/LocalPlayerData.h"
#include "player/profile/UserData.h"
#include "ui/messages/UserNotifyManager.h"

using Today = DailyResettableVariablesAsPerUserTimeZone;

namespace
{
	constexpr const char* cInARow = "ConstantLooseCount";
	constexpr const char* cTotal = "TotalLooseCount";
	constexpr const char* cPrompts = "NumOfBallUpgradePopUpShownToday";
	constexpr const char* cWasShown = "IsBallUpgradePopUpShownAtLeastOnce";

	struct Trigger
	{
		int mConstantLooseCount = 0;								// in a row; only before the first prompt
		int mTotalLooseCount = 0;									// since the last prompt
		bool mIsLastMatchWon = false;
		bool mIsPopUpShownAtLeastOnce = false;
		bool mIsInialized = false;
	};
	Trigger& Counts()												{ return State<Trigger>(); }

	int  Stored(const char* inKey)									{ return static_cast<int>(ParseWhole(Today::Get(inKey, "0")).value_or(0)); }
	void Store(const char* inKey, int inCount)						{ Today::Set(inKey, std::to_string(inCount)); }

	float WorthOf(const GameItem::ItemLevel& inLevel)				{ return inLevel.speed + inLevel.curve; }

	/// Whether a ball can become better than the one that he plays with.
	bool CanOffer()
	{
		const GameItem::ItemLevel* own = BallSystemManager::LevelOf(BallSystemManager::GetEquippedBall());
		return std::ranges::any_of(BallSystemManager::pBalls(), [&](const GameItem* b) {
			return BallProgress::Of(b->_id).HasNextLevel() && (!own || WorthOf(b->levels.back()) > WorthOf(*own));
		});
	}

	void QueuePrompt()
	{
		UserNotifyManager::AddUserNotifyActionList(Callback<>::Free(&UpgradeBallMainMenuTrigger::ShowPopUp), UserNotifyManager::PriorityOf("Upgrade_ball"));
	}
}

void UpgradeBallMainMenuTrigger::Init()
{
	if (std::exchange(Counts().mIsInialized, true))
		return;
	if (const Ref<UiMainMenu> menu = UiMainMenu::Instance())
		menu->OnScreenLoaded.Add(Callback<MainScreenType>::Free(&UpgradeBallMainMenuTrigger::OnMainMenuShown));
	Counts().mConstantLooseCount = Stored(cInARow);
	Counts().mTotalLooseCount = Stored(cTotal);
	Counts().mIsPopUpShownAtLeastOnce = UserData::mPlayer().publicData.contains(cWasShown);
}

void UpgradeBallMainMenuTrigger::OnPostMatchScreen()
{
	const Ref<TDMatch> match = TDMatch::pCurrentMatch();
	const Ref<Player> winner = match ? match->GetWinner() : Ref<Player>();
	if (winner)
		CountResult(winner->IsLocal);
}

void UpgradeBallMainMenuTrigger::CountResult(bool inIsWon)
{
	Trigger& counts = Counts();
	counts.mIsLastMatchWon = inIsWon;
	if (!counts.mIsPopUpShownAtLeastOnce)
		counts.mConstantLooseCount = inIsWon ? 0 : counts.mConstantLooseCount + 1;
	if (!inIsWon)
		++counts.mTotalLooseCount;
	Store(cTotal, counts.mTotalLooseCount);
	Store(cInARow, counts.mConstantLooseCount);
	Today::Sync();
}

void UpgradeBallMainMenuTrigger::OnMainMenuShown(MainScreenType inScreenType)
{
	Trigger& counts = Counts();
	if (inScreenType != MainScreenType::MAINMENU || Stored(cPrompts) >= CommonData::GetInt("MaxBallUpgradePopUpPerDay", 3) || !CanOffer())
		return;
	const bool isFirst = !counts.mIsPopUpShownAtLeastOnce && counts.mConstantLooseCount >= CommonData::GetInt("PopUpOnConstantLooseCount", 2);
	if (!isFirst && (counts.mIsLastMatchWon || counts.mTotalLooseCount < CommonData::GetInt("PopUpOnTotalLooseCount", 4)))
		return;
	counts.mTotalLooseCount = 0;
	Store(cTotal, 0);
	if (isFirst)
	{
		counts.mConstantLooseCount = 0;
		Store(cInARow, 0);
	}
	QueuePrompt();
	Today::Sync();
}

void UpgradeBallMainMenuTrigger::ShowPopUp()
{
	if (!std::exchange(Counts().mIsPopUpShownAtLeastOnce, true))
		GSUserData::SavePlayerData({{cWasShown, true}});
	Store(cPrompts, Stored(cPrompts) + 1);
	Today::Sync();
	UIBallUpgradePopUp::ShowPopUp();
}
