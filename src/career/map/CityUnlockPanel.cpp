#include "career/map/CityUnlockPanel.h"

#include "platform/core/Text.h"
#include "platform/core/Time.h"
#include "platform/ui/Localization.h"
#include "ui/panels/TDWidget.h"

REGISTER(CityUnlockPanel)

void CityUnlockPanel::OnShown()
{
	GuiPanel::OnShown();
	_TitleWidget->SetText(Localization::Text("unlockCityTitle"));
	_DescriptionWidget->SetText(Replace(Localization::Text("unlockCityText"), ";", ","));
	mLifeTime = Time::pGame();
	mIsShown = true;
}

void CityUnlockPanel::Frame()
{
	GuiPanel::Frame();
	if (mIsShown && Time::pGame() - mLifeTime > _LifeTime)
		OnClose();
}

void CityUnlockPanel::OnClose()
{
	mIsShown = false;
	OnCityUnlocked();
	Hide(true);
}
