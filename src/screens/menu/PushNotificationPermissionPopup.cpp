#include "screens/menu/PushNotificationPermissionPopup.h"

#include "framework/core/ObjectUtilities.h"
#include "framework/device/GameDataConfig.h"
#include "framework/log/TDDebug.h"
#include "platform/core/Dates.h"
#include "platform/core/Service.h"
#include "platform/data/Json.h"
#include "platform/data/Preferences.h"
#include "player/configuration/ServerTime.h"
#include "ui/panels/GuiManager.h"

REGISTER(PushNotificationPermissionPopup)

namespace
{
	struct Popup
	{
		Ref<PushNotificationPermissionPopup> mInstance;
		bool mPopupShownForSession = false;							// once at least
	};

	void Fail(const std::string& inText)							{ TDDebug::LogError(inText, TDDebug::Mask::None, TDDebug::Priority::High); }

	/// Whether that many showings make a full round. 0: there are no rounds, -1: each is one.
	bool IsFull(int inShown, int inRound)
	{
		return inShown > 0 && inRound != 0 && inShown % inRound == 0;
	}
}

void PushNotificationPermissionPopup::OnPopupLoaded(ResourceEvent inEvent, const std::string& inPath, const Asset& inPopup)
{
	if (inEvent == ResourceEvent::ERROR)
		return Fail("Failed to load push notification pop up for path " + inPath);
	if (inEvent != ResourceEvent::COMPLETE)
		return;
	Ref<PushNotificationPermissionPopup>& popup = State<Popup>().mInstance;
	popup = Utilities::Instantiate<PushNotificationPermissionPopup>(inPopup, "Pf-PushNotificationPopup", GuiManager::Instance()._Root);
	if (popup)
		popup->ShowPopup();
}

bool PushNotificationPermissionPopup::CanShow()
{
	const Ref<PushNotificationPermissionPopup> popup = State<Popup>().mInstance;
	if (!popup || Preferences::Whole(_PushNotificationPermissionKey, -1) >= 0)
		return false;
	if (const Ref<GuiPanel> screen = dynamic_cast<GuiPanel*>(pCurrentExclusiveUI().Get()); screen && screen != Ref<GuiPanel>(*popup))
	{
		const auto showLater = CallbackTo<&PushNotificationPermissionPopup::ShowPopup>(*popup);
		screen->OnHide.Remove(Callback<>(showLater));
		screen->OnHide.Add(Callback<>(showLater));
		return false;
	}
	if (!popup->mLoaded)
		popup->LoadData();
	if (!Preferences::Has(_TotalPopupsShownKey))
		return true;
	PopupHistoryData& history = popup->mPopupData;
	if (TimeSpan::Between(history.mLastPopupShown, ServerTime::pCurrentTime()).TotalDays() < 1.0)
		return false;
	if (!State<Popup>().mPopupShownForSession)
		history.mTotalPopupsShownPerSession = 0;
	return history.mTotalPopupsShownPerSession == 0
		|| !IsFull(history.mTotalPopupsShownPerSession, GameDataConfig::GetInt("PushNotificationToShowPerSession", -1));
}

void PushNotificationPermissionPopup::ShowPopup()
{
	if (!CanShow())
		return Hide(false);
	Show(true);
	State<Popup>().mPopupShownForSession = true;
	++mPopupData.mTotalPopupsShownPerSession;
	if (IsFull(++mPopupData.mTotalPopupsShown, GameDataConfig::GetInt("PushNotificationToShowPerDay", 2)))
		mPopupData = {ServerTime::pCurrentTime(), 0, 0};
	SaveData();
}

void PushNotificationPermissionPopup::Answer(int inPermission)
{
	Preferences::SetWhole(_PushNotificationPermissionKey, inPermission);
	Hide(true);
}

void PushNotificationPermissionPopup::SaveData() const
{
	Preferences::SetText(_TotalPopupsShownKey, Json::Write(mPopupData));
}

void PushNotificationPermissionPopup::LoadData()
{
	const std::string text = Preferences::Text(_TotalPopupsShownKey);
	if (text.empty())
		return;
	const std::optional<PopupHistoryData> stored = Json::Read<PopupHistoryData>(text);
	if (!stored)
		return Fail("Failed to deserialize push notification popup data " + text);
	mPopupData = *stored;
	mLoaded = true;
}
