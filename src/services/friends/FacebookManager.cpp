#include "services/friends/FacebookManager.h"

#include "framework/assets/ProductSettings.h"
#include "framework/assets/ResourceManager.h"
#include "framework/device/ConnectivityMonitor.h"
#include "framework/device/GameDataConfig.h"
#include "framework/log/TDDebug.h"
#include "platform/core/Text.h"
#include "platform/core/Time.h"
#include "platform/data/Json.h"
#include "platform/data/Preferences.h"
#include "platform/ui/Localization.h"
#include "player/configuration/CommonData.h"
#include "player/energy/EnergySystem.h"
#include "player/profile/PlayerIOManager.h"
#include "player/profile/UserData.h"
#include "player/reports/TDAnalyticEventsData.h"
#include "player/reports/TDAnalyticsManager.h"
#include "services/friends/UIProfilePictureBase.h"
#include "ui/messages/UiLoadingCursor.h"
#include "ui/panels/GuiManager.h"

REGISTER(FacebookManager)

using User = FacebookManager::User;

static constexpr auto cTopic = TDDebug::Mask::Facebook;
static const std::vector<std::string> mFBPermissions{"public_profile", "email", "user_friends"};

static void Tell(const std::string& inMessage)						// a text or its key
{
	if (GuiManager::HasInstance() && GuiManager::Instance().popupPanel)
		GuiManager::Instance().popupPanel->ShowPanel(inMessage, false);
}

/// What can't be read is told to the player, and counts as a failure.
static bool Attempt(const std::function<void()>& inReading)
{
	try
	{
		inReading();
		return true;
	}
	catch (const std::exception& error)
	{
		Tell(error.what());
		return false;
	}
}

/// Listens for the time of one answer.
template <class... Args>
static void HearOnce(Event<Args...>& ioEvent, const Callback<Args...>& inCallback, const std::function<void()>& inAnswer)
{
	const Token once = inCallback ? ioEvent.Add(inCallback) : Token::None;
	inAnswer();
	ioEvent.Remove(once);
}

// Users --------------------------------------------------------------------------------------------------------------

int User::CompareTo(const User* inOther) const
{
	const auto own = ParseWhole(Score), other = inOther ? ParseWhole(inOther->Score) : std::nullopt;
	return !own || !other ? 1 : *own == *other ? 0 : *own > *other ? -1 : 1;
}

std::string User::ToString() const
{
	return Format("Name : {0}, email : {1}, ID : {2}", FirstName, EMail, ID);
}

bool FacebookManager::pIsLoggedIn()
{
	return ConnectivityMonitor::pIsInternetAvailable() && SocialNetwork::Get().pLoggedIn();
}

std::optional<User> FacebookManager::pCurrentUser()					{ return HasInstance() ? Instance().mCurrentUser : std::nullopt; }

std::string FacebookManager::GetPlayerName()
{
	const auto user = pIsLoggedIn() ? pCurrentUser() : std::nullopt;
	return user ? user->FirstName + " " + user->LastName : UserData::GetName();
}

bool FacebookManager::HavePublishActions()
{
	return pIsLoggedIn() && std::ranges::count(SocialNetwork::Get().pPermissions(), "publish_actions") > 0;
}

AssetOf<Texture> FacebookManager::GetProfilePicture() const
{
	return pIsLoggedIn() && mCurrentUser ? mCurrentUser->Picture : AssetOf<Texture>();
}

const User* FacebookManager::Find(const std::string& inId) const
{
	const auto found = std::ranges::find(mGameFriends, inId, &User::ID);
	return found != mGameFriends.end() ? &*found : mCurrentUser && mCurrentUser->ID == inId ? &*mCurrentUser : nullptr;
}

std::string FacebookManager::GetFBNameByID(const std::string& inId) const
{
	const User* user = Find(inId);
	return user ? user->FirstName : "";
}

std::string FacebookManager::GetFBFullNameByID(const std::string& inId) const
{
	const User* user = Find(inId);
	return user ? user->FirstName + " " + user->LastName : "";
}

std::vector<std::string> FacebookManager::GetGameFriendIDs(bool inAddSelf) const
{
	std::vector<std::string> ids;
	std::ranges::transform(mGameFriends, std::back_inserter(ids), &User::ID);
	if (inAddSelf)
		ids.push_back(mCurrentUser ? mCurrentUser->ID : SocialNetwork::Get().pUserId());
	return ids;
}

// Login --------------------------------------------------------------------------------------------------------------

void FacebookManager::Created()
{
	if (HasInstance() && &Instance() != this)
		return pObject().Destroy();
	BaseBehaviour::Created();
	RegisterSingleton(*this);
	pObject().pPersistent(true);
	if (!SocialNetwork::Get().pReady())
		SocialNetwork::Get().SetUp({*this, [] {
			TDDebug::Log(std::string("FB init called. FB Is logged In : ") + (SocialNetwork::Get().pLoggedIn() ? "True" : "False"), cTopic);
		}});
}

void FacebookManager::Login(Callback<bool> inCallback)
{
	SocialNetwork::Get().LogIn(mFBPermissions, {*this, [this, inCallback](const SocialReply& inReply) {
		HearOnce(OnLogin, inCallback, [&] { OnLoginCallback(inReply); });
	}});
}

void FacebookManager::OnLoginCallback(const SocialReply& inReply)
{
	UiLoadingCursor::Show(false);
	mLoginCancelled = inReply.mCancelled;
	if (!inReply.mError.empty())
	{
		TDDebug::LogError("OnLoginCallback Failed, error: " + inReply.mError, cTopic);
		Tell(inReply.mError);
		UnLinkFBAccount(inReply.mError);
	}
	else if (SocialNetwork::Get().pLoggedIn())
	{
		TDDebug::Log("OnLoginCallback succeeded", cTopic);
		OnLogin(true);
		return OnLoginToFBComplete();
	}
	else if (!mLoginCancelled)
		Tell("facebook_login_failed");
	OnLogin(false);
}

void FacebookManager::OnLoginToFBComplete()
{
	UiLoadingCursor::Show(true);
	mIsLoadingProfile = true;
	PlayerIOManager::UserData().FBID = SocialNetwork::Get().pUserId();
	GetUserData();
	TDAnalyticsManager::SendCustomEvent(TDAnalyticEventsData::pInstance().FacebookConnect, {});
}

void FacebookManager::Logout()
{
	SocialNetwork::Get().LogOut();
	OnLogout();
}

/// An error 400 means that the network no longer accepts the login.
void FacebookManager::UnLinkFBAccount(const std::string& inError)
{
	if (inError.find("400") == std::string::npos)
		return;
	SocialNetwork::Get().LogOut();
	Preferences::Delete("FB_Linked");
}

// The player ---------------------------------------------------------------------------------------------------------

void FacebookManager::GetUserData(Callback<std::optional<User>> inCallback)
{
	SocialNetwork::Get().Query("me?fields=id,email,first_name,last_name,picture,birthday,gender", {*this, [this, inCallback](const SocialReply& inReply) {
		HearOnce(OnGetUserData, inCallback, [&] { OnGetUserCallback(inReply); });
	}});
}

void FacebookManager::OnGetUserCallback(const SocialReply& inReply)
{
	if (std::exchange(mIsLoadingProfile, false))
		UiLoadingCursor::Show(false);
	if (!inReply.mError.empty())
	{
		TDDebug::LogError("OnGetUser error: " + inReply.mError, cTopic);
		Tell(inReply.mError);
		UnLinkFBAccount(inReply.mError);
		return OnGetUserData({});									// whoever waits for it goes on
	}
	Attempt([&] {
		const Value reply = Json::Parse(inReply.mText);
		User user;
		user.ID = reply["id"].AsText();
		user.EMail = reply["email"].AsText();
		user.FirstName = reply["first_name"].AsText();
		user.LastName = reply["last_name"].AsText();
		user.Gender = reply["gender"].AsText();
		for (const std::string& part : Split(reply["birthday"].AsText(), "/"))
			if (part.size() == 4 && user.YearOfBirth == 0)
				user.YearOfBirth = static_cast<int>(ParseWhole(part).value_or(0));
		mCurrentUser = std::move(user);
		LoadPictures();
		TDDebug::Log(mCurrentUser->ToString(), cTopic);
	});
	OnGetUserData(mCurrentUser);
	GetFriends();
}

void FacebookManager::LoadPictures()
{
	using Facebook = UIProfilePictureBase::Facebook;
	ResourceManager::LoadURL(Facebook::GetQuery(mCurrentUser->ID, Facebook::PictureType::large), {*this, [this](ResourceEvent inEvent, const std::string&, const Asset& inPicture) {
		if (inEvent != ResourceEvent::COMPLETE || !mCurrentUser)
			return;
		mCurrentUser->Picture = inPicture && inPicture.As<Texture>() ? AssetOf<Texture>(inPicture) : AssetOf<Texture>();
		OnUserPictureLoaded(mCurrentUser->Picture);
	}});
	ResourceManager::LoadURL(Facebook::GetQuery(mCurrentUser->ID, Facebook::PictureType::normal), {});		// only to have it
}

// Friends ------------------------------------------------------------------------------------------------------------

void FacebookManager::GetFriends(Callback<bool> inCallback)
{
	const int most = CommonData::GetInt("fb_friends_to_fetch", 1000);
	SocialNetwork::Get().Query("me/friends?limit=" + std::to_string(most) + ",fields=id,first_name,last_name,picture,scores",
		{*this, [this, inCallback](const SocialReply& inReply) {
			HearOnce(OnGetFriends, inCallback, [&] { OnGetFriendsCallback(inReply); });
		}});
}

void FacebookManager::OnGetFriendsCallback(const SocialReply& inReply)
{
	bool isGood = false;
	if (!inReply.mError.empty())
	{
		TDDebug::LogError("OnGetFriends Failed! error : " + inReply.mError, cTopic);
		Tell(inReply.mError);
		UnLinkFBAccount(inReply.mError);
	}
	else if (!inReply.mCancelled)
		isGood = Attempt([&] {
			std::vector<User> friends;
			const Value reply = Json::Parse(inReply.mText);
			for (const Value& entry : reply["data"].GetList())
			{
				const auto names = Split(entry["name"].AsText(), " ");
				User user;
				user.ID = entry["id"].AsText();
				user.FirstName = names[0];
				user.LastName = names.size() > 1 ? names[1] : "";
				user.UrlToPicture = entry["picture"]["data"]["url"].AsText();
				friends.push_back(std::move(user));
			}
			std::ranges::sort(friends, {}, &User::FirstName);
			mGameFriends = std::move(friends);
			TDDebug::Log(Format("OnGetFriends result: {0} friends", mGameFriends.size()), cTopic);
		});
	OnGetFriends(isGood);
}

void FacebookManager::GetInvitableFriends()
{
	if (pIsLoggedIn())
		return RequestInvitableFriends();
	Login({*this, [this](bool inLoggedIn) {
		if (inLoggedIn)
			RequestInvitableFriends();
		else
			OnGetInvitableFriends(false);
	}});
}

void FacebookManager::RequestInvitableFriends()
{
	SocialNetwork::Get().Query("me/invitable_friends?limit=1000", CallbackTo<&FacebookManager::OnGetInvitableFriendsCallback>(*this));
}

void FacebookManager::OnGetInvitableFriendsCallback(const SocialReply& inReply)
{
	const std::string who = "OnGetInvitableFriendsCallback : ";
	bool isGood = false;
	if (!inReply.mError.empty())
		TDDebug::LogError(who + "Error, Error Respone : " + inReply.mError, cTopic);
	else if (inReply.mCancelled)
		TDDebug::LogError(who + "Cancelled, Cancelled Respone : " + inReply.mText, cTopic);
	else if (inReply.mText.empty())
		TDDebug::LogWarning(who + "Empty Response", cTopic);
	else
		isGood = Attempt([&] {
			const Value reply = Json::Parse(inReply.mText);
			mInvitableFriends.clear();
			mNonGameFriends.clear();
			for (const Value& entry : reply["data"].GetList())
			{
				User user;
				user.ID = entry["id"].AsText();
				user.FirstName = entry["name"].AsText();
				user.UrlToPicture = entry["picture"]["data"]["url"].AsText();
				mInvitableFriends.push_back(user);
			}
			mNonGameFriends = mInvitableFriends;
			RemoveRecentlyInvitedFriends();
			std::ranges::sort(mInvitableFriends, {}, &User::FirstName);
			TDDebug::Log(Format("{0}Total {1} invitable friends.", who, mInvitableFriends.size()), cTopic);
		});
	OnGetInvitableFriends(isGood);
}

// Invitations --------------------------------------------------------------------------------------------------------

/// The part of a picture's address that stays the same: the network gives friends who can be invited a new id each time.
/// Who has no such picture is known by his id.
static std::string PictureId(const User& inUser)
{
	constexpr std::string_view cSize = "p50x50", cEnd = ".jpg";
	const size_t size = inUser.UrlToPicture.find(cSize), from = size + cSize.size() + 1, end = inUser.UrlToPicture.find(cEnd, size == std::string::npos ? 0 : size);
	return size == std::string::npos || end == std::string::npos || end < from ? inUser.ID : inUser.UrlToPicture.substr(from, end - from);
}

static Value::Map StoredInvitations()
{
	const std::string text = Preferences::Text(FacebookManager::mRecentInvitedFriendsKey);
	const Value stored = Json::Read<Value>(text, {.mOnError = [](const ReadError&) { }}).value_or(Value());
	return stored.pKind() == ValueKind::Map ? stored.GetMap() : Value::Map();
}

static int64_t Now()												// Unix seconds, to the nearest one
{
	return Clock::pUtc().PlusSeconds(0.5).UnixSeconds();
}

void FacebookManager::RemoveRecentlyInvitedFriends()
{
	Value::Map invited = StoredInvitations();
	if (invited.empty())
		return;
	const int64_t wait = GameDataConfig::GetInt("InviteFriendWaitTime", 86400);		// seconds
	std::erase_if(mInvitableFriends, [&](const User& user) {
		const auto entry = invited.find(PictureId(user));
		if (entry == invited.end())
			return false;
		const int64_t elapsed = Now() - entry->second.AsWhole();
		if (elapsed > 0 && elapsed < wait)
		{
			TDDebug::Log("Skipping : " + user.FirstName, cTopic);
			return true;
		}
		invited.erase(PictureId(user));
		return false;
	});
	Preferences::SetText(mRecentInvitedFriendsKey, Json::Write(invited));
}

void FacebookManager::AddToInvitedFriendList(const std::vector<User>& inUsers)
{
	Value::Map invited = StoredInvitations();
	for (const User& user : inUsers)
		invited[PictureId(user)] = Now();
	Preferences::SetText(mRecentInvitedFriendsKey, Json::Write(invited));
}

void FacebookManager::InviteFriends(const std::vector<User>& inRecipients)
{
	SocialNetwork::Invitation invitation;
	invitation.mTitle = Localization::Text("invite_friends");
	invitation.mMessage = Localization::Text("fb_app_invite_desc");
	invitation.mData = "IF";
	invitation.mMostRecipients = 400;
	std::ranges::transform(inRecipients, std::back_inserter(invitation.mRecipients), &User::ID);
	tempList = inRecipients;
	SocialNetwork::Get().Invite(invitation, CallbackTo<&FacebookManager::OnInviteFriendCallback>(*this));
}

void FacebookManager::OnInviteFriendCallback(const SocialReply& inReply)
{
	const std::vector<User> invited = std::exchange(tempList, {});
	if (!inReply.mError.empty())
	{
		TDDebug::LogError("OnInviteCallback Failed, error: " + inReply.mError, cTopic);
		Tell(inReply.mError);
		UnLinkFBAccount(inReply.mError);
	}
	else if (inReply.mCancelled)
		TDDebug::Log("OnInviteCallback : Invite cancelled ", cTopic);
	else
		AddToInvitedFriendList(invited);
	OnInviteFriend(inReply.pGood(), inReply.pGood() ? static_cast<int>(invited.size()) : 0);
}

void FacebookManager::OnInviteCallback(const SocialReply& inReply)
{
	if (!inReply.mError.empty())
	{
		TDDebug::LogError("OnInviteCallback Failed, error: " + inReply.mError, cTopic);
		Tell(inReply.mError);
		return UnLinkFBAccount(inReply.mError);
	}
	int count = 0;
	Attempt([&] { count = static_cast<int>(Json::Parse(inReply.mText)["to"].GetList().size()); });
	OnInviteFriends(count);
}

// Sharing ------------------------------------------------------------------------------------------------------------

static std::string SharedAddress(const char* inKey, const std::string& inPath)
{
	const Ref<ProductSettings> product = ProductSettings::pInstance();
	return GameDataConfig::GetString(inKey, product && !product->_Publisher._WebAddress.empty() ? product->_Publisher._WebAddress + inPath : std::string());
}
static std::string ShareUrl()										{ return SharedAddress("FBShareUrl", ""); }
static std::string ShareIcon()										{ return SharedAddress("FBShareIcon", "/Pitchvale/FBIcons/Pitchvale_1200x630.jpg"); }

void FacebookManager::ShareLink(int inLevel, int inScore, const std::string& inDescription)
{
	const std::string text = Replace(Localization::Text("fb_Share_text"), "{LEVEL}", std::to_string(inLevel));
	ShareLink(Replace(text, "{SCORE}", std::to_string(inScore)), inDescription);
}

void FacebookManager::ShareLink(const std::string& inTitle, const std::string& inDescription)
{
	const SocialNetwork::Link link{ShareUrl(), inTitle, inDescription, ShareIcon()};
	TDDebug::Log("shareIcon : " + link.mPicture, cTopic);
	TDDebug::Log("shareURl : " + link.mAddress, cTopic);
	TDDebug::Log("Sharing : Link : " + link.mAddress + ", Desc : " + inDescription + ", Titile : " + inTitle, cTopic);
	SocialNetwork::Get().Share(link, CallbackTo<&FacebookManager::HandleResult>(Instance()));
}

void FacebookManager::HandleResult(const SocialReply& inReply)
{
	if (inReply.mCancelled)
		TDDebug::LogError("Cancelled, Cancelled Respone : " + inReply.mText, cTopic);
	else if (!inReply.mError.empty())
	{
		TDDebug::LogError("Error, Error Respone : " + inReply.mError, cTopic);
		Tell("fb_share_failed");
		UnLinkFBAccount(inReply.mError);
	}
	else if (inReply.mText.empty())
	{
		TDDebug::LogWarning("Empty Response", cTopic);
		Tell("fb_share_failed");
	}
	else
		TDDebug::Log("Success, Success Respone : " + inReply.mText, cTopic);
	OnShare(inReply.pGood() && !inReply.mText.empty());
}

void FacebookManager::GetAppLink()
{
	SocialNetwork::Get().GetAppLink(SocialAnswer::Free(&FacebookManager::OnGetAppLink));
}

void FacebookManager::OnGetAppLink(const SocialReply& inReply)
{
	if (inReply.mCancelled)
		TDDebug::LogError("Cancelled, Cancelled Respone : " + inReply.mText, cTopic);
	else if (!inReply.mError.empty())
	{
		TDDebug::LogError("Error, Error Respone : " + inReply.mError, cTopic);
		UnLinkFBAccount(inReply.mError);
	}
	else if (inReply.mText.empty())
		TDDebug::LogWarning("Empty Response", cTopic);
	else
		TDDebug::Log("Success Respone, URL : " + inReply.mText, cTopic);
}

void FacebookManager::SendAppInviteToFriends()
{
	TDDebug::Log("shareIcon : " + ShareIcon(), cTopic);
	TDDebug::Log("shareURl : " + ShareUrl(), cTopic);
}

// Answers that nobody asks for yet -----------------------------------------------------------------------------------

void FacebookManager::HandleRequestGiftResult(const SocialReply& inReply)
{
	if (!inReply.mError.empty())
	{
		TDDebug::LogError("handleRequestGiftResult" + inReply.mError, cTopic);
		Tell("gifts_request_failed");
		UnLinkFBAccount(inReply.mError);
	}
	else if (!inReply.mCancelled)
		Tell("gifts_requested");
}

void FacebookManager::OnSendGiftsEvent(WebServiceEvent inEvent, const std::string&)
{
	if (inEvent == WebServiceEvent::ERROR)
		TDDebug::LogError("OnSendGiftsEvent: Error Sending gifts", cTopic);
	else if (inEvent == WebServiceEvent::COMPLETE)
		TDDebug::Log("OnSendGiftsEvent : Sent gifts", cTopic);
}

void FacebookManager::OnGetCareerLevelProgress(bool inSuccess)
{
	UiLoadingCursor::Show(false);
	if (inSuccess)
		EnergySystem::Instance().HandleEnergyOnUserChange();
}

// Prices -------------------------------------------------------------------------------------------------------------

double FacebookManager::GetAdjustedCurrency(double inPriceInDollars)
{
	constexpr const char* cExchange = "usd_exchange_inverse";
	if (HasInstance() && Instance().mCurrencyInfo.contains(cExchange))
		return Instance().mCurrencyInfo[cExchange].AsDouble() * inPriceInDollars;
	TDDebug::LogWarning("Either instance or mCurrencyInfo is null, returning default value");
	return inPriceInDollars;
}

std::string FacebookManager::GetAdjustedCurrencyWithSymbol(double inPriceInDollars)
{
	std::string symbol;
	if (HasInstance() && Instance().mCurrencyInfo.contains("user_currency"))
	{
		symbol = Instance().mCurrencyInfo["user_currency"].AsText();
		for (const std::string& entry : Split(GameDataConfig::GetString("CurrencySymbols", "USD=$;INR=₹;EUR=€;GBP=£"), ";"))
			if (const size_t equals = entry.find('='); equals != std::string::npos && entry.find(symbol) != std::string::npos)
			{
				symbol = entry.substr(equals + 1);
				break;
			}
	}
	return symbol + ToText(GetAdjustedCurrency(inPriceInDollars), "00.00");
}
