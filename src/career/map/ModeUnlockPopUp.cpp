#include "career/map/ModeUnlockPopUp.h"

#include "framework/core/TarrowFSM.h"
#include "platform/ui/Label.h"
#include "platform/ui/Localization.h"
#include "platform/ui/Sprite.h"
#include "player/energy/EnergyManager.h"
#include "ui/panels/TDWidget.h"

REGISTER(ModeUnlockPopUp)

void ModeUnlockPopUp::ShowModeUnlocked(const std::string& inMode)
{
	const auto data = std::ranges::find(_ModeUnlockData, inMode, &UnlockData::_Mode);
	if (data == _ModeUnlockData.end())
		return;
	_Title->pText(Localization::Text(data->_TitleText));
	_Descriptin->pText(Localization::Text(data->_DescriptionText));
	_Glow->pColor(data->_GlowColor);
	_ModeIcon->pName(data->_IconSprite);
	_Mode->pText(data->_Mode);
	const auto energy = EnergyManager::GetInstance();
	if (inMode == States::CareerMap && _RewardData && energy)
		_RewardData->SetText(std::to_string(energy->_RemainingEnergy()));
	Show(true);
}

void ModeUnlockPopUp::HandleOnOpenBagClosed(const std::string&)
{
	if (!mCurrentlyShowingFor.empty())
		ShowModeUnlocked(mCurrentlyShowingFor);
}
