#include "career/map/CityUnlockPanel.h"

#include "modes/levels/ChapterProgress.h"
#include "platform/core/Text.h"
#include "platform/core/Time.h"
#include "platform/ui/Localization.h"
#include "player/profile/UserData.h"
#include "ui/messages/UserNotifyManager.h"
#include "ui/panels/OpenScreen.h"
#include "ui/panels/TDWidget.h"

REGISTER(CityUnlockPanel)

static constexpr const char* cAnnounced = "AnnouncedChapter";

void CityUnlockPanel::Announce()
{
	if (ChapterProgress::OpenChapters() > UserData::GetInt(cAnnounced, 1))
		UserNotifyManager::AddUserNotifyActionList(Callback<>::Free(&CityUnlockPanel::ShowNewCity), UserNotifyManager::PriorityOf("City_Unlocked"));
}

void CityUnlockPanel::ShowNewCity()
{
	UserData::AddData(cAnnounced, ChapterProgress::OpenChapters());
	UserData::Save();
	OpenScreen<CityUnlockPanel>("stageselection/Panel - CityUnlock", GuiManager::Instance()._StatePanels, [](CityUnlockPanel& inPanel) {
		inPanel.OnCityUnlocked.Add(Callback<>::Free(&UserNotifyManager::DisableShowiningPopup));
		inPanel.Show(true);
	}, Callback<>::Free(&UserNotifyManager::DisableShowiningPopup));
}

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
