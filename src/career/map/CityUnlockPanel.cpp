#include "career/map/CityUnlockPanel.h"

#include "career/chapters/UIStageSelect.h"
#include "career/map/CareerMapLogic.h"
#include "match/NextLevel.h"
#include "modes/levels/LevelRoad.h"
#include "platform/core/Text.h"
#include "platform/core/Time.h"
#include "platform/ui/Localization.h"
#include "player/profile/UserData.h"
#include "ui/messages/UserNotifyManager.h"
#include "ui/panels/OpenScreen.h"
#include "ui/panels/TDWidget.h"

REGISTER(CityUnlockPanel)

static constexpr const char* cAnnounced = "AnnouncedChapter";

static bool IsNewCity()												{ return LevelRoad::OpenChapters() > UserData::GetInt(cAnnounced, 1); }

void CityUnlockPanel::Announce()
{
	if (IsNewCity())
		UserNotifyManager::AddUserNotifyActionList(Callback<>::Free(&CityUnlockPanel::ShowNewCity), UserNotifyManager::PriorityOf("City_Unlocked"));
}

void CityUnlockPanel::ShowNewCity()
{
	if (!IsNewCity())
		return UserNotifyManager::DisableShowiningPopup();
	UserData::AddData(cAnnounced, LevelRoad::OpenChapters());
	OpenScreen<CityUnlockPanel>("stageselection/Panel - CityUnlock", GuiManager::Instance()._OverlayPanels, [](CityUnlockPanel& inPanel) {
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

void CityUnlockPanel::OnOkay()
{
	OnClose();
	NextLevel::Get().mShowMenus(false);								// of the pitch
	CareerMapLogic::Leave();
	UIStageSelect::Initialize();
}

void CityUnlockPanel::OnClose()
{
	mIsShown = false;
	OnCityUnlocked();
	Hide(true);
}
