// The friends among whom the player stands, and how they are invited.

#include "modes/league/UiLeaderboard.h"

#include "framework/log/TDDebug.h"
#include "framework/util/MobileUtilities.h"
#include "framework/util/TextExtensions.h"
#include "framework/util/Utilities.h"
#include "platform/device/SocialNetwork.h"
#include "platform/ui/Layout.h"
#include "platform/ui/Localization.h"
#include "player/levels/SwazzleManager.h"

#include <algorithm>

static constexpr const char* cBoard = "fb1";
static constexpr int cMostFriends = 100;

void UiLeaderboard::OnGlobalClick()
{
	if (!_Tabs)
		return;
	_Tabs->pActive(SocialNetwork::Get().pAvailable());					// nobody is asked to log in where that leads nowhere
	_Global->Show(true);
	_Friends->Show(false);
	_FacebookContainer->pActive(false);
}

void UiLeaderboard::OnFriendsClick()
{
	const bool loggedIn = SocialNetwork::Get().pLoggedIn();
	_Global->Show(false);
	_Friends->Show(loggedIn);
	_FacebookContainer->pActive(!loggedIn);
	if (loggedIn)
		LoadFriends();
}

void UiLeaderboard::OnFacebookClick()
{
	AccountManager::Login(SignInState::FACEBOOK, false, {*this, [this] { OnFBLogin(true); }}, {*this, [this] { OnFBLogin(false); }},
		{*this, [this] { mSigOnLoginMerge->Dispatch(); }});
}

void UiLeaderboard::OnFBLogin(bool inIsGood)
{
	_FacebookContainer->pActive(!inIsGood);
	_Friends->Show(inIsGood);
	if (inIsGood)
	{
		_FacebookFriendsPlayerTemplate->SetupFacebookTemplate("1", Korvath::ToUSNumber(SwazzleManager::Instance().userData.trophies));
		LoadFriends();
	}
	Tell(inIsGood ? "fb_connect_success" : "fb_connect_fail");
}

void UiLeaderboard::Tell(const char* inMessage, const char* inTitle) const
{
	mSigShowGenericPopup->Dispatch({.mMessage = inMessage, .mTitle = inTitle});
}

// The list -----------------------------------------------------------------------------------------------------------

void UiLeaderboard::LoadFriends()
{
	AccountManager::GetTopFriendScores(cBoard, cMostFriends, CallbackTo<&UiLeaderboard::ShowFriends>(*this), {*this, [this] {
		TDDebug::Log("Fail to receieve friends list. ");
		ShowFakeProfiles();
	}});
}

void UiLeaderboard::ClearFriends()
{
	for (const Ref<SceneObject>& row : std::exchange(friendProfiles, {}))
		if (row)
			row->DestroyNow();
}

void UiLeaderboard::ShowFriends(const AccountManager::Scores& inFriends)
{
	if (inFriends.size() < 2)										// only the player
		return ShowFakeProfiles();
	TDDebug::Log("Successfully receieved friends list. Friends count =  " + std::to_string(inFriends.size()));
	ClearFriends();
	AccountManager::Scores friends = inFriends;
	std::ranges::sort(friends, std::greater(), &LeaderboardUserScore::score);
	for (size_t i = 0; i < friends.size(); ++i)
	{
		const int rank = static_cast<int>(i) + 1;
		const auto row = Utilities::Instantiate<UiLeaderboardPlayerTemplate>(_FbFakeFriendProfileTemplate->pObject(), std::to_string(rank), _FbFakeProfileParent->pObject());
		row->pObject().pActive(true);
		row->SetupFriendsTemplate(friends[i], rank);
		friendProfiles.push_back(row->pObject());
		if (friends[i].userId == AccountManager::GetUserId())
		{
			SwazzleManager::Instance().userData.playerFbRank = rank;
			_FacebookFriendsPlayerTemplate->SetupFacebookTemplate(std::to_string(rank), Korvath::ToUSNumber(friends[i].score));
		}
	}
	_FbFakeProfileParent->LayOutLater();
}

void UiLeaderboard::ShowFakeProfiles()
{
	TDDebug::Log("setup fake profiles");
	ClearFriends();
	_FacebookFriendsPlayerTemplate->SetupFacebookTemplate("1", Korvath::ToUSNumber(SwazzleManager::Instance().userData.trophies));
	for (int i = 0; i < _FbFakeProfilesToShow; ++i)
	{
		const auto row = Utilities::Instantiate<UiLeaderboardPlayerTemplate>(_FbFakeFriendProfileTemplate->pObject(), std::to_string(i), _FbFakeProfileParent->pObject());
		row->pObject().pActive(true);
		row->SetupFakeFacebookProfile();
		friendProfiles.push_back(row->pObject());
	}
	_FbFakeProfileParent->LayOutLater();
}

void UiLeaderboard::OnPlayerInviteClicked()
{
	if (MobileUtilities::ShareOn(Localization::Text("invite_message"), Localization::Text("invite_title"), "") >= 0)
		Tell("fb_link_shared", "fb_shared");
}
