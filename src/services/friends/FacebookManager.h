#pragma once

#include "framework/core/Singleton.h"
#include "framework/device/WebServiceEvent.h"
#include "platform/device/SocialNetwork.h"
#include "platform/render/Texture.h"

#include <optional>

/// The player and his friends in the social network. There is one; everything else asks it, and no other part talks to the
/// network itself. Answers come through the events.
class FacebookManager : public Singleton<FacebookManager>
{
public:
	/// Somebody in the network.
	struct User
	{
		std::string ID;
		std::string FirstName;										// of friends who can be invited the whole name
		std::string LastName;
		std::string EMail;											// empty for friends
		std::string UrlToPicture;									// a small one
		std::string Gender;
		int YearOfBirth = 0;										// 0: unknown
		std::string Score = "loading...";
		AssetOf<Texture> Picture;									// none until it has arrived

		/// Below 0 when this one comes first: the higher score does. Who has no score comes last.
		int			CompareTo(const User* inOther) const;
		std::string	ToString() const;
	};

	// Who the player is. Without a manager or login: nobody.
	static bool			pIsLoggedIn();								// and there is a connection
	static std::optional<User> pCurrentUser();
	static std::string	GetPlayerName();							// or the one in the profile
	static bool			HavePublishActions();
	AssetOf<Texture>	GetProfilePicture() const;
	bool				pLoginCancelled() const						{ return mLoginCancelled; }		// by the player

	// Friends, once they have been asked for.
	const std::vector<User>& GameFriends() const					{ return mGameFriends; }		// who play the game, by first name
	const std::vector<User>& NonGameFriends() const					{ return mNonGameFriends; }
	std::vector<User>&	InvitableFriends()							{ return mInvitableFriends; }	// without those who were invited lately
	std::string			GetFBNameByID(const std::string& inId) const;		// first name of a friend or the player, or empty
	std::string			GetFBFullNameByID(const std::string& inId) const;
	std::vector<std::string> GetGameFriendIDs(bool inAddSelf) const;

	// Requests. A given callback hears the event that answers this one.
	void				Login(Callback<bool> inCallback = {});
	void				Logout();
	void				GetUserData(Callback<std::optional<User>> inCallback = {});
	void				GetFriends(Callback<bool> inCallback = {});
	void				GetInvitableFriends();
	void				InviteFriends(const std::vector<User>& inRecipients);
	static void			ShareLink(int inLevel, int inScore, const std::string& inDescription);
	static void			ShareLink(const std::string& inTitle, const std::string& inDescription);
	static void			GetAppLink();
	void				SendAppInviteToFriends();					// only logs what would be shared

	Event<bool>			OnLogin, OnShare, OnGetInvitableFriends, OnGetFriends;		// whether it went well
	Event<>				OnLogout;
	Event<int>			OnInviteFriends;							// how many were invited by the network's own dialog
	Event<bool, int>	OnInviteFriend;								// the same by `InviteFriends`
	Event<std::optional<User>> OnGetUserData;						// nobody when the request failed
	Event<const AssetOf<Texture>&> OnUserPictureLoaded;

	// Prices in the player's currency. It isn't known yet: they stay in US dollars, without a sign.
	static double		GetAdjustedCurrency(double inPriceInDollars);
	static std::string	GetAdjustedCurrencyWithSymbol(double inPriceInDollars);
	OrderedMap<std::string, Value> mCurrencyInfo;					// "usd_exchange_inverse": local units for a dollar; "user_currency": its code

	// Answers to requests that no screen sends yet.
	void				HandleRequestGiftResult(const SocialReply& inReply);
	void				OnInviteCallback(const SocialReply& inReply);
	void				OnSendGiftsEvent(WebServiceEvent inEvent, const std::string& inData);
	void				OnGetCareerLevelProgress(bool inSuccess);

	static constexpr const char* mRecentInvitedFriendsKey = "RecentInvitedFriends";

	DESCRIBE(FacebookManager, BASE(BaseBehaviour))

protected:
	void				Created() override;

private:
	void				OnLoginCallback(const SocialReply& inReply);
	void				OnLoginToFBComplete();
	void				OnGetUserCallback(const SocialReply& inReply);
	void				LoadPictures();
	void				OnGetFriendsCallback(const SocialReply& inReply);
	void				RequestInvitableFriends();
	void				OnGetInvitableFriendsCallback(const SocialReply& inReply);
	void				OnInviteFriendCallback(const SocialReply& inReply);
	void				HandleResult(const SocialReply& inReply);
	static void			OnGetAppLink(const SocialReply& inReply);
	void				RemoveRecentlyInvitedFriends();
	static void			AddToInvitedFriendList(const std::vector<User>& inUsers);
	static void			UnLinkFBAccount(const std::string& inError);
	const User*			Find(const std::string& inId) const;

	std::vector<User> mGameFriends, mNonGameFriends, mInvitableFriends;
	std::optional<User> mCurrentUser;
	std::vector<User> tempList;										// to whom an invitation is on its way
	bool mLoginCancelled = false;
	bool mIsLoadingProfile = false;									// right after the login, behind the loading cursor
};
