#include "economy/bags/LevelUpRewardNotifier.h"

#include "economy/bags/UILevelUpPopup.h"
#include "framework/core/TarrowFSM.h"
#include "framework/log/TDDebug.h"
#include "platform/core/Service.h"
#include "player/configuration/GSConfiguration.h"
#include "player/profile/LocalPlayerData.h"
#include "player/profile/PlayerCard.h"
#include "player/profile/PlayerIOManager.h"
#include "player/profile/UserData.h"
#include "ui/messages/UserNotifyManager.h"

REGISTER(LevelUpRewardNotifier)

namespace
{
	constexpr const char* cSeenLevel = "LevelSeen";				// the last one that was rewarded
	constexpr const char* cUntold = "LevelRewardUntold";			// what the player hasn't been told of

	struct Notices { Event<int> OnNotifiedWithReward; };

	/// What the level brings; none when the table doesn't have it.
	std::optional<int> HardCurrencyFor(int inLevel)
	{
		const auto& levels = GSConfiguration::mCatalog().levelData;
		const auto level = levels.find(inLevel);
		return level == levels.end() ? std::nullopt : std::optional(level->second.hcAwarded);
	}
}

Event<int>& LevelUpRewardNotifier::OnNotifiedWithReward()			{ return State<Notices>().OnNotifiedWithReward; }

void LevelUpRewardNotifier::Started()
{
	PlayerCard::FillRecord();
	mCurrentLevel = UserData::GetInt(cSeenLevel, UserData::mPlayer().level);
	UserData::AddData(cSeenLevel, *mCurrentLevel);					// levels of this run are paid in the next one, if need be
	TarrowFSM::AddOnCreateListener({*this, [this](TarrowFSM& ioMachine) { ioMachine.OnStateChange.AddOnce(*this, &LevelUpRewardNotifier::OnStateChanged); }});
	UserData::OnFacebookLinkedWithBackend().Add(*this, &LevelUpRewardNotifier::OnFBSyncWithGameSparks);
	if (const Ref<MenuStrip> menu = MenuStrip::Instance())
		menu->OnScreenChanged.Add(*this, &LevelUpRewardNotifier::HandleScreenChange);
}

int LevelUpRewardNotifier::pCurrentLevel()
{
	if (!mCurrentLevel)
		mCurrentLevel = UserData::mPlayer().level;
	return *mCurrentLevel;
}

void LevelUpRewardNotifier::HandleScreenChange(MainScreenType inType)
{
	if (inType == MainScreenType::MAINMENU)
		OnStateChanged();
}

void LevelUpRewardNotifier::OnStateChanged()
{
	if (TarrowFSM::pCurrentStateName() != States::MainMenu)
		return;
	PlayerCard::FillRecord();
	if (const int level = UserData::mPlayer().level; level > pCurrentLevel())
	{
		int reward = 0;
		for (int reached = pCurrentLevel() + 1; reached <= level; ++reached)
			reward += HardCurrencyFor(reached).value_or(0);
		mCurrentLevel = level;										// seen, whether it brings something or not
		UserData::AddData(cSeenLevel, level);
		PlayerIOManager::UserData().AddHardCurrency(reward);		// the popup only tells of it
		UserData::AddData(cUntold, UserData::GetInt(cUntold, 0) + reward);
	}
	if (UserData::GetInt(cUntold, 0) > 0)
		UserNotifyManager::AddUserNotifyActionList(CallbackTo<&LevelUpRewardNotifier::ShowRewardPopup>(*this), UserNotifyManager::PriorityOf("Level_Up"));
}

/// Levels that come with a linked account are none that were just reached.
void LevelUpRewardNotifier::OnFBSyncWithGameSparks()
{
	UserData::OnFacebookLinkedWithBackend().Remove(*this, &LevelUpRewardNotifier::OnFBSyncWithGameSparks);
	mCurrentLevel = UserData::mPlayer().level;
}

void LevelUpRewardNotifier::ShowRewardPopup()
{
	const int level = UserData::mPlayer().level;
	if (!HardCurrencyFor(level))
		TDDebug::LogException("Failed to show level up pop up for level, missing level data for level " + std::to_string(level));
	else if (levelUpPopup)
	{
		levelUpPopup->ShowPopUp(CallbackTo<&LevelUpRewardNotifier::OnCollectingReward>(*this), UserData::GetInt(cUntold, 0));
		UserData::AddData(cUntold, 0);
	}
}

void LevelUpRewardNotifier::Notify()
{
	OnNotifiedWithReward()(UserData::mPlayer().level);
}
