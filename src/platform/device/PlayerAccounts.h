#pragma once

#include "platform/core/Value.h"
#include "platform/device/OutsideService.h"

#include <optional>
#include <vector>

enum class SignInWith { Guest, SocialNetwork, GameService, Apple, Google };
enum class SignInResult { Success, Cancelled, Failed };

struct PlayerScore
{
	std::string mPlayerId, mName, mPhotoAddress;
	int64_t mScore = 0;
};

/// Who the player is, and the database that keeps players' data. Absent: guests are welcome, all else fails.
class PlayerAccounts : public OutsideService<PlayerAccounts>
{
public:
	/// A silent one shows nothing to the player.
	virtual void	SignIn(SignInWith inProvider, bool inSilent, const Callback<SignInResult>& inAnswer);
	virtual void	SignOut()										{ }
	virtual bool	CanSignIn(SignInWith inProvider) const			{ return inProvider == SignInWith::Guest; }
	virtual void	pWebClient(const std::string& inId)				{ }		// for sign-ins that need an id of the game's own; from the settings

	/// A sign-in may find that the provider's account belongs to another player. Both are then signed in, until one is chosen:
	/// the other one takes the first one's place, or is signed out.
	virtual std::string pOtherId() const							{ return {}; }			// empty: there is none
	virtual void	ChooseOther(bool inTakeOther)					{ }

	// Of the signed-in player; empty for guests.
	virtual std::string pId() const									{ return {}; }
	virtual std::string pName() const								{ return {}; }
	virtual std::string pPhotoAddress() const						{ return {}; }

	// The path tells the place in the database. A missing record is none, like a failure.
	using RecordAnswer = Callback<const std::optional<Value>&>;
	virtual void	Read(const std::string& inPath, const RecordAnswer& inAnswer);
	virtual void	Write(const std::string& inPath, const Value& inRecord, const Callback<bool>& inAnswer);

	using ScoresAnswer = Callback<const std::optional<std::vector<PlayerScore>>&>;
	virtual void	GetFriendScores(const std::string& inBoard, int inMost, const ScoresAnswer& inAnswer);
	virtual void	SendScore(const std::string& inBoard, int64_t inScore, const Callback<const std::optional<PlayerScore>&>& inAnswer);
};

/// For tests: a database in memory, with one player who can sign in.
class ScriptedPlayerAccounts : public PlayerAccounts
{
public:
	void	SignIn(SignInWith inProvider, bool inSilent, const Callback<SignInResult>& inAnswer) override;
	void	SignOut() override										{ mSignedIn = false; }
	bool	CanSignIn(SignInWith) const override					{ return true; }
	std::string pOtherId() const override							{ return mSignedIn && mOther ? mOther->mPlayerId : std::string(); }
	void	ChooseOther(bool inTakeOther) override;
	std::string pId() const override								{ return mSignedIn ? mPlayer.mPlayerId : std::string(); }
	std::string pName() const override								{ return mSignedIn ? mPlayer.mName : std::string(); }
	std::string pPhotoAddress() const override						{ return mSignedIn ? mPlayer.mPhotoAddress : std::string(); }
	void	Read(const std::string& inPath, const RecordAnswer& inAnswer) override;
	void	Write(const std::string& inPath, const Value& inRecord, const Callback<bool>& inAnswer) override;
	void	GetFriendScores(const std::string& inBoard, int inMost, const ScoresAnswer& inAnswer) override;
	void	SendScore(const std::string& inBoard, int64_t inScore, const Callback<const std::optional<PlayerScore>&>& inAnswer) override;

	PlayerScore mPlayer{"player", "Player"};
	std::optional<PlayerScore> mOther;								// to whom the provider's account belongs
	SignInResult mResult = SignInResult::Success;
	Value::Map mRecords;
	std::vector<PlayerScore> mFriends;								// the same on each board

private:
	bool mSignedIn = false;
};
