#include "ui/messages/UserNotifyManager.h"

#include "framework/log/TDDebug.h"
#include "framework/util/Utilities.h"
#include "platform/core/Service.h"
#include "platform/core/Time.h"
#include "platform/data/Preferences.h"
#include "player/configuration/GSConfiguration.h"
#include "player/profile/UserData.h"
#include "ui/panels/GuiManager.h"
#include "ui/panels/MenuStrip.h"

REGISTER(UserNotifyManager)

namespace
{
	struct Queue
	{
		Ref<UserNotifyManager> mInstance;
		std::vector<UserNotifyManager::UserNotifyData> mUserNotifyDataList;		// by priority
		bool mIsShowingPopup = false;
	};
	Queue& Waiting()												{ return State<Queue>(); }

	auto IsEntry(const Callback<>& inCallback, int inPriority)
	{
		return [&inCallback, inPriority](const UserNotifyManager::UserNotifyData& d) { return d._Priority == inPriority && d._Callback == inCallback; };
	}
}

Ref<UserNotifyManager> UserNotifyManager::pInstance()				{ return Waiting().mInstance; }
void UserNotifyManager::DisableShowiningPopup()						{ Waiting().mIsShowingPopup = false; }
bool UserNotifyManager::pIsShowingPopUp()							{ return Waiting().mIsShowingPopup; }

void UserNotifyManager::AddUserNotifyActionList(const Callback<>& inCallback, int inPriority)
{
	auto& list = Waiting().mUserNotifyDataList;
	if (std::ranges::none_of(list, IsEntry(inCallback, inPriority)))
		list.insert(std::ranges::upper_bound(list, inPriority, {}, &UserNotifyData::_Priority), {inCallback, inPriority});
}

void UserNotifyManager::RemoveUserNotifyActionList(const Callback<>& inCallback, int inPriority)
{
	if (std::erase_if(Waiting().mUserNotifyDataList, IsEntry(inCallback, inPriority)) > 0)
		TDDebug::Log("Removed from usernotify", TDDebug::Mask::None, TDDebug::Priority::High);
}

bool UserNotifyManager::UserNoifyListContainsPriority(int inPriority)
{
	return std::ranges::find(Waiting().mUserNotifyDataList, inPriority, &UserNotifyData::_Priority) != Waiting().mUserNotifyDataList.end();
}

int UserNotifyManager::PriorityOf(const std::string& inPopup)
{
	const auto& priorities = GSConfiguration::mCatalog().popupPriorityData;
	const auto entry = priorities.find(inPopup);
	return entry == priorities.end() ? 0 : entry->second.priority;
}

void UserNotifyManager::Created()
{
	BaseBehaviour::Created();
	if (!Waiting().mInstance)
		Waiting().mInstance = *this;
	mUserNotifyDelay = _UserNotifyDelay;
	_ShowAutoPopup = Utilities::GetPrefBool(cAutoPopupKey, _ShowAutoPopup);
}

void UserNotifyManager::Started()
{
	if (const Ref<MenuStrip> menu = MenuStrip::Instance())
		menu->OnShow.AddOnce(*this, &UserNotifyManager::OnMainMenuShown);
	UserData::OnFacebookLinkedWithBackend().AddOnce(*this, &UserNotifyManager::OnFacebookLinkedWithGamesparks);
}

/// What waits was meant for the player who was here before.
void UserNotifyManager::OnFacebookLinkedWithGamesparks()
{
	UserData::OnFacebookLinkedWithBackend().Remove(*this, &UserNotifyManager::OnFacebookLinkedWithGamesparks);
	Waiting().mUserNotifyDataList.clear();
}

void UserNotifyManager::ToggleAutoPopup()
{
	_ShowAutoPopup = !_ShowAutoPopup;
	Utilities::SetPrefBool(cAutoPopupKey, _ShowAutoPopup);
}

bool UserNotifyManager::IsMenuFree()
{
	const Ref<MenuStrip> menu = MenuStrip::Instance();
	return menu && menu->isShown && menu->pStartScreenType() == MainScreenType::MAINMENU && menu->pEndScreenType() == MainScreenType::MAINMENU
		&& GuiPanel::_ExclusiveCount() == 0 && !GuiManager::pProcessing();
}

void UserNotifyManager::Frame()
{
	Queue& queue = Waiting();
	if (!IsMenuFree())
	{
		mFreeTime = 0.0f;
		return;
	}
	mFreeTime += Time::pRealStep();
	if (queue.mIsShowingPopup && mFreeTime < _MainSreenWaitTime)
		return;
	queue.mIsShowingPopup = false;									// it never opened, or closed without a word
	mUserNotifyDelay -= Time::pRealStep();
	if (mUserNotifyDelay > 0.0f || !_ShowAutoPopup || queue.mUserNotifyDataList.empty())
		return;
	const UserNotifyData next = queue.mUserNotifyDataList.front();
	queue.mUserNotifyDataList.erase(queue.mUserNotifyDataList.begin());
	queue.mIsShowingPopup = true;
	mFreeTime = 0.0f;
	next._Callback();
}
