#include "screens/profile/UiFacebookNotifyPopup.h"

#include "platform/core/Dates.h"
#include "platform/core/Service.h"
#include "platform/core/Text.h"
#include "platform/data/Preferences.h"
#include "platform/device/SocialNetwork.h"
#include "player/configuration/GSConfiguration.h"
#include "player/configuration/ServerTime.h"
#include "player/profile/LocalPlayerData.h"
#include "player/profile/UserData.h"
#include "services/friends/FacebookManager.h"
#include "ui/messages/UserNotifyManager.h"
#include "ui/panels/OpenScreen.h"

REGISTER(UiFacebookNotifyPopup)

namespace
{
	constexpr const char* cRules = "fb_notify_session_rules";
	constexpr const char* cShowTime = "fb_notify_show_time";
	constexpr const char* cSessionIndex = "fb_notify_show_session_index";

	struct Popup { Ref<UiFacebookNotifyPopup> mInstance; };

	int SessionOf(const std::string& inRule)						{ return static_cast<int>(ParseWhole(Trim(inRule)).value_or(0)); }
}

std::optional<std::vector<std::string>> UiFacebookNotifyPopup::GetRuleArray()
{
	const auto& common = GSConfiguration::mCatalog().common;
	if (!common || !common->contains(cRules))
		return {};
	return Split(common->at(cRules).attribute, ",");
}

int UiFacebookNotifyPopup::GetSessionIndex()						{ return static_cast<int>(Preferences::Whole(cSessionIndex, 0)); }

int UiFacebookNotifyPopup::GetSessionToShow()
{
	const auto rules = GetRuleArray();
	const int index = GetSessionIndex();
	return rules && index >= 0 && index < std::ssize(*rules) ? SessionOf((*rules)[static_cast<size_t>(index)]) : -1;
}

bool UiFacebookNotifyPopup::CanShow()
{
	const int session = UserData::mPlayer().GetSessionCount(), next = GetSessionToShow();
	if (!SocialNetwork::Get().pAvailable() || FacebookManager::pIsLoggedIn() || next < 0)
		return false;
	if (!Preferences::Has(cShowTime))
		return session == next;
	if (TimeSpan::Between(Dates::Parse(Preferences::Text(cShowTime)), ServerTime::pCurrentTime()).TotalHours() < 24.0)
		return false;
	const int last = SessionOf(GetRuleArray()->back());
	return session == next || (last > 0 && session > last);
}

void UiFacebookNotifyPopup::ShowPopup()
{
	if (const Ref<UiFacebookNotifyPopup> popup = State<Popup>().mInstance)
		return popup->Initialize();
	OpenScreen<UiFacebookNotifyPopup>("fbnotifypopup/Panel - PopupFB", GuiManager::Instance()._OverlayPanels, [](UiFacebookNotifyPopup& inPopup) {
		State<Popup>().mInstance = inPopup;
		inPopup.Initialize();
	});
}

void UiFacebookNotifyPopup::Initialize()
{
	Show(true);
	Preferences::SetText(cShowTime, Dates::Text(ServerTime::pCurrentTime()));
	IncrementSessionIndex();
}

void UiFacebookNotifyPopup::IncrementSessionIndex()
{
	Preferences::SetWhole(cSessionIndex, GetSessionIndex() + 1);
}

void UiFacebookNotifyPopup::OnClose()
{
	Hide(true);
	UserNotifyManager::DisableShowiningPopup();
}

void UiFacebookNotifyPopup::OnConnectClicked()
{
	FacebookManager::Instance().Login(CallbackTo<&UiFacebookNotifyPopup::OnLoginDone>(*this));
}

void UiFacebookNotifyPopup::OnLoginDone(bool inSuccess)
{
	if (inSuccess)
		OnClose();
}
