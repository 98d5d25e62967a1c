#include "modes/league/UiTournamentRewards.h"

#include "app/profile/PlayerIOManager.h"
#include "app/profile/UserData.h"
#include "framework/assets/ResourceManager.h"
#include "framework/device/ConnectivityMonitor.h"
#include "framework/log/TDDebug.h"
#include "framework/util/Utilities.h"
#include "platform/data/Preferences.h"
#include "platform/ui/Button.h"
#include "platform/ui/Layout.h"
#include "platform/ui/Sprite.h"
#include "platform/ui/UiListener.h"
#include "ui/panels/GuiManager.h"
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
	if (!ConnectivityMonitor::pIsInternetAvailable())
		return GuiManager::Instance().ShowNoInternetPopUp({}, true, true);
	ResourceManager::Load("lastweekwinners.vantor3d/Panel - TournamentLastWinners", CallbackTo<&UiTournamentRewards::HandleOnWinnersLoaded>(*this));
}

void UiTournamentRewards::HandleOnWinnersLoaded(ResourceEvent inEvent, const std::string&, const Asset& inPanel)
{
	if (inEvent != ResourceEvent::COMPLETE || !inPanel)
		return;
	const Ref<GuiPanel> winners = Utilities::Instantiate<GuiPanel>(inPanel, "TournamentLastWinners", GuiManager::Instance()._OverlayPanels);
	if (!winners)
		return;
	winners->pTransform().pLocalPosition({});
	winners->pTransform().pLocalScale(Vec3::One());
	winners->Show(true);
	winners->pObject().Call("ShowLeaderboard");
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
	UserData::Save();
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
