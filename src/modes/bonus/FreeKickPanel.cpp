#include "modes/bonus/FreeKickPanel.h"

#include "framework/log/TDDebug.h"
#include "platform/core/Dates.h"
#include "platform/core/Text.h"
#include "platform/ui/Layout.h"
#include "platform/ui/Localization.h"
#include "player/configuration/GSConfiguration.h"
#include "player/energy/EnergyManager.h"
#include "player/profile/UserData.h"
#include "ui/panels/ScreenParts.h"
#include "ui/panels/TDWidget.h"

REGISTER(FreeKickPanel)

using enum FreeKickState;

void FreeKickPanel::Created()
{
	GuiPanel::Created();
	FreeKickManager::OnFreeKickStateChange().Add(*this, &FreeKickPanel::HandleOnStateChange);
}

void FreeKickPanel::HandleOnStateChange(FreeKickState inState)
{
	if (FreeKickManager::pIsMiniGame())
		return;
	const Ref<FreeKickManager> manager = FreeKickManager::pInstance();
	manager->onFreeKickTimerUpdate.Remove(*this, &FreeKickPanel::HandleonFreeKickTimerUpdate);
	if (inState != NONE && inState != READY && inState != READY_TO_PLAY && inState != WON && inState != MISSED)
		return;
	ShowPart(_CenterObject, inState != NONE);
	ShowPart(_ReadyObject, inState == READY);
	ShowPart(_DetailObject, inState == READY || inState == READY_TO_PLAY);
	ShowPart(_ReadyToPlayObject, inState == READY_TO_PLAY);
	ShowPart(_WinObject, inState == WON);
	ShowPart(_LoseObject, inState == MISSED);
	ShowPart(_NextFreeKickObject, false);
	if (_CloseBtn)
		_CloseBtn->pObject().pActive(inState != WON);
	if (inState != WON)
		return;
	manager->onFreeKickTimerUpdate.Add(*this, &FreeKickPanel::HandleonFreeKickTimerUpdate);
	SetRewards();
}

void FreeKickPanel::SetDetailText(const std::string& inText)
{
	if (_PlayBtn)
		_PlayBtn->SetText(inText);
}

void FreeKickPanel::HandleonFreeKickTimerUpdate(double inSeconds)
{
	const TimeSpan left = TimeSpan::FromSeconds(std::max(inSeconds, 0.0));
	ShowPart(_NextKickTimer, inSeconds > 0.0);
	if (_NextKickTimer)
		_NextKickTimer->SetText(Localization::Text(_NextKickTimerText) + " " + Format("{0:00}:{1:00}:{2:00}", left.Hours(), left.Minutes(), left.Seconds()));
}

// The prize ----------------------------------------------------------------------------------------------------------

void FreeKickPanel::ShowReward(bool inIsCoin, const std::string& inSprite, const std::string& inAmount)
{
	if (!_CashCollectWidget || !_CoinCollectWidget)
		return;
	_CashCollectWidget->pObject().pActive(!inIsCoin);
	_CoinCollectWidget->pObject().pActive(inIsCoin);
	TDWidget& shown = inIsCoin ? *_CoinCollectWidget : *_CashCollectWidget;
	if (!inSprite.empty())
		shown.SetSprite(inSprite);
	shown.SetText(inAmount);
}

void FreeKickPanel::SetRewards()
{
	UserData& profile = *UserData::pInstance();
	for (const auto& [type, text] : FreeKickManager::pInstance()->GetRewards())
	{
		const int amount = static_cast<int>(ParseWhole(text).value_or(0));
		switch (type)
		{
			case ItemListType::CROWNS:
				ShowReward(true, _CrownIconSprite, text);
				profile.AddSoftCurrency(amount);
				profile.TotalSCWinningsMisc += amount;
				break;
			case ItemListType::CASH:
				ShowReward(false, _CashIconSprite, text);
				profile.AddHardCurrency(amount);
				break;
			case ItemListType::ENERGY:
				ShowReward(true, _LivesIconSprite, text);
				if (EnergyManager* energy = EnergyManager::GetInstance())
					energy->AddEnergy(amount, false);
				break;
			case ItemListType::EQUIPMENT:
			{
				const std::vector<std::string> ids = Split(text, "/");
				ShowReward(false, "", std::to_string(ids.size()));
				for (const std::string& id : ids)
					if (GSConfiguration::GetItem(id))
					{
						profile.AddToOwnedItems(id, 1);
						ShowReward(false, _EquipmentSprite, std::to_string(ids.size()));
					}
					else
						TDDebug::LogError("couldn't find the Equipment reward named : " + id, TDDebug::Mask::None, TDDebug::Priority::High);
				break;
			}
			default:
				break;
		}
	}
	if (!_Table)
		return;
	_Table->LayOutNow();
	StartRoutine(ResetTable());
}

/// Texts have their size only now.
Routine FreeKickPanel::ResetTable()
{
	co_await EndOfFrame{};
	co_await EndOfFrame{};
	_Table->LayOutNow();
}
