#include "modes/league/UiTournamentRewards.h"

#include "framework/assets/ResourceManager.h"
#include "framework/log/TDDebug.h"
#include "modes/league/LastWeeksWinnerPanel.h"
#include "platform/core/Text.h"
#include "platform/data/Preferences.h"
#include "platform/ui/Button.h"
#include "platform/ui/Sprite.h"
#include "platform/ui/UiListener.h"
#include "player/profile/PlayerIOManager.h"
#include "player/profile/UserData.h"
#include "ui/messages/Notices.h"
#include "ui/panels/ScreenParts.h"
#include "ui/panels/TDWidget.h"

REGISTER(UiTournamentRewards)

void UiTournamentRewards::Created()
{
	GuiPanel::Created();
	if (_AllWinnersBtn)
		UiListener::Of(*_AllWinnersBtn).OnPressBegan.Add(*this, [this](SceneObject&) { OnClickAllWinners(); });
	if (_CollectBtn)
		UiListener::Of(*_CollectBtn).OnPressBegan.Add(*this, [this](SceneObject&) { OnClickCollectRewards(); });
	OnDidHide.AddOnce(*this, &UiTournamentRewards::HandleOnHidden);
}

void UiTournamentRewards::SetReward(const std::string& inVal)
{
	const std::vector<std::string> parts = Split(inVal, "|");
	if (!_CollectBtn || parts.size() < 2)
		return;
	_CollectBtn->SetText(parts[1]);
	mRewardType = parts[0];
	if (mRewardType == "Coins" || mRewardType == "Cash")
	{
		ShowPart(_CoinsIcon, mRewardType == "Coins");
		ShowPart(_CashIcon, mRewardType == "Cash");
	}
	if (const std::optional<int64_t> amount = ParseWhole(parts[1]))
		mServerReward = static_cast<int>(*amount);
	else
		TDDebug::LogError("Rewards Parsing Error : \"" + parts[1] + "\" is no whole number", TDDebug::Mask::Tournament, TDDebug::Priority::High);
}

void UiTournamentRewards::OnClickAllWinners()
{
	if (CheckNetwork())
		LastWeeksWinnerPanel::LoadLeaderBoardPopUp();
}

void UiTournamentRewards::OnClickCollectRewards()
{
	if (mRewardType == "Coins" || mRewardType == "Cash")
	{
		UserData& profile = PlayerIOManager::UserData();
		if (mRewardType == "Coins" && mServerReward >= 0)
			profile.TotalSCWinningsMisc += mServerReward;
		profile.AddCurrency(mRewardType == "Coins" ? CurrencyType::SoftCurrency : CurrencyType::HardCurrency, mServerReward);
		TDDebug::LogException("Rewarded user with " + std::to_string(mServerReward) + " " + mRewardType + " \nThis is an info, Used by AdminTool", TDDebug::Priority::High);
	}
	mRewardType.clear();											// a second tap while the popup hides
	Preferences::Delete("LeaderboardAwards");
	Preferences::Delete("PlayerRankEntry");
	Hide(true);
}

void UiTournamentRewards::HandleOnHidden(GuiPanel&)
{
	OnDidHide.Remove(*this, &UiTournamentRewards::HandleOnHidden);
	pObject().Destroy();
	if (constexpr const char* path = "pftournamentreward.vantor3d/Panel - TournamentWeeklyRewards"; ResourceManager::IsAssetLoaded(path))
		ResourceManager::Unload(path);
}
