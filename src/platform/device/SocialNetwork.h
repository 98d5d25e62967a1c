#pragma once

#include "platform/core/OrderedMap.h"
#include "platform/core/Value.h"
#include "platform/device/OutsideService.h"

#include <vector>

/// How the network answers anything.
struct SocialReply
{
	std::string mError;												// empty when it went well
	bool mCancelled = false;										// by the player
	std::string mText;												// the raw reply, JSON

	bool pGood() const												{ return mError.empty() && !mCancelled; }
};
using SocialAnswer = Callback<const SocialReply&>;

/// The player's friends and posts. Absent: it can be set up, a login is cancelled, all else fails with a text.
class SocialNetwork : public OutsideService<SocialNetwork>
{
public:
	virtual void	SetUp(const Callback<>& inDone);
	bool			pReady() const									{ return mReady; }
	virtual bool	pAvailable() const								{ return false; }		// there is one to log in to

	virtual void	LogIn(const std::vector<std::string>& inPermissions, const SocialAnswer& inAnswer);
	virtual void	LogOut()										{ }
	virtual bool	pLoggedIn() const								{ return false; }
	virtual std::string pUserId() const								{ return {}; }
	virtual std::vector<std::string> pPermissions() const			{ return {}; }			// that the player has given

	/// "me?fields=id,name"
	virtual void	Query(const std::string& inPath, const SocialAnswer& inAnswer);

	struct Invitation
	{
		std::string mTitle, mMessage, mData;
		std::vector<std::string> mRecipients;						// ids
		int mMostRecipients = 0;
	};
	virtual void	Invite(const Invitation& inInvitation, const SocialAnswer& inAnswer);

	struct Link
	{
		std::string mAddress, mTitle, mDescription, mPicture;
	};
	virtual void	Share(const Link& inLink, const SocialAnswer& inAnswer);

	/// The address with which the game was opened, as the reply's text.
	virtual void	GetAppLink(const SocialAnswer& inAnswer);
	virtual void	Tell(const std::string& inEvent, const OrderedMap<std::string, Value>& inParameters) { }

protected:
	bool			mReady = false;
};

/// For tests: a network with one player and set replies.
class ScriptedSocialNetwork : public SocialNetwork
{
public:
	void	LogIn(const std::vector<std::string>& inPermissions, const SocialAnswer& inAnswer) override;
	void	LogOut() override										{ mLoggedIn = false; }
	bool	pAvailable() const override								{ return true; }
	bool	pLoggedIn() const override								{ return mLoggedIn; }
	std::string pUserId() const override							{ return mLoggedIn ? mUserId : std::string(); }
	std::vector<std::string> pPermissions() const override			{ return mLoggedIn ? mPermissions : std::vector<std::string>(); }
	void	Query(const std::string& inPath, const SocialAnswer& inAnswer) override;
	void	Invite(const Invitation& inInvitation, const SocialAnswer& inAnswer) override;
	void	Share(const Link& inLink, const SocialAnswer& inAnswer) override;

	std::string mUserId = "1";
	SocialReply mLogin, mInvite, mShare;
	OrderedMap<std::string, SocialReply> mQueries;					// by the path up to its "?"
	std::vector<std::string> mPermissions;							// of the last login

private:
	bool mLoggedIn = false;
};
