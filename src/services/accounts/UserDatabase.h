#pragma once

#include "framework/core/BaseBehaviour.h"
#include "platform/data/Json.h"
#include "platform/data/Preferences.h"
#include "platform/device/PlayerAccounts.h"

/// What the publisher keeps of each player.
struct FirebaseUserData
{
	int version = 0;

	void Reset()													{ version = 0; }
	void Copy(const FirebaseUserData& inOther)						{ version = inOther.version; }

	DESCRIBE(FirebaseUserData, version)
};

/// The game's own record there.
struct PVUserData : FirebaseUserData
{
	std::string userId;
	DESCRIBE(PVUserData, BASE(FirebaseUserData), userId)
};

/// The record that the game works with.
class PVUserDataModel : public KVModel
{
public:
	PVUserData _PVUserData;
	DESCRIBE(PVUserDataModel, BASE(KVModel), _PVUserData)
};

/// The player's record on this device and at the publisher, and which of them counts.
class IUserDatabase : public Tracked
{
public:
	virtual void	Init(const std::string& inPath) = 0;			// reads the device's record
	virtual void	MarkUserDataChanged() = 0;						// stores it, and hands it on when the player is signed in
	virtual bool	HasAnonymousData() const = 0;					// the device holds a guest's record
	virtual void	ClearRemoteData() = 0;
	virtual bool	HasRemoteData() const = 0;
	virtual void	MergeRemoteData(const std::string& inUserId) = 0;		// the device takes over what the publisher has
	virtual void	NewRemoteData(const std::string& inUserId) = 0;	// the publisher gets the device's record as a new one
	virtual void	ForceLocalData(const std::string& inUserId) = 0;
	virtual void	ForceRemoteData(const std::string& inUserId) = 0;
	virtual void	PullData(const std::string& inUserId, Callback<> inOnFinished) = 0;		// asks the publisher
};

/// T is the record's class.
template <class T>
class FirebaseUserDatabase : public IUserDatabase
{
public:
	T&				GetData()										{ return mLocal; }
	T*				GetRemoteData()									{ return mRemote ? &*mRemote : nullptr; }

	void Init(const std::string& inPath) override
	{
		mPath = inPath;
		mLocalId = Preferences::Text(cIdKey);
		mHasLocal = Preferences::Has(cDataKey);
		if (mHasLocal)
			mLocal = Json::Read<T>(Preferences::Text(cDataKey)).value_or(T());
	}
	void MarkUserDataChanged() override
	{
		Store(mLocalId);
		if (!mLocalId.empty())
			PlayerAccounts::Get().Write(Place(mLocalId), Json::Parse(Json::Write(mLocal)), {});
	}
	bool HasAnonymousData() const override							{ return mHasLocal && mLocalId.empty(); }
	void ClearRemoteData() override									{ mRemote.reset(); }
	bool HasRemoteData() const override								{ return mRemote.has_value(); }
	void MergeRemoteData(const std::string& inUserId) override		{ ForceRemoteData(inUserId); }
	void NewRemoteData(const std::string& inUserId) override		{ ForceLocalData(inUserId); }
	void ForceLocalData(const std::string& inUserId) override
	{
		mLocalId = inUserId;
		MarkUserDataChanged();
	}
	void ForceRemoteData(const std::string& inUserId) override
	{
		if (mRemote)
			mLocal = *mRemote;
		Store(inUserId);
	}
	void PullData(const std::string& inUserId, Callback<> inOnFinished) override
	{
		PlayerAccounts::Get().Read(Place(inUserId), {*this, [this, inOnFinished](const std::optional<Value>& inRecord) {
			mRemote = inRecord ? Json::Read<T>(Json::Write(*inRecord)) : std::nullopt;
			inOnFinished();
		}});
	}

private:
	static constexpr const char* cDataKey = "user_data", *cIdKey = "user_data_id";

	std::string Place(const std::string& inUserId) const			{ return mPath + "/" + inUserId; }
	void Store(const std::string& inUserId)
	{
		mLocalId = inUserId;
		mHasLocal = true;
		Preferences::SetText(cDataKey, Json::Write(mLocal));
		Preferences::SetText(cIdKey, inUserId);
	}

	std::string mPath;
	T mLocal;
	std::optional<T> mRemote;
	std::string mLocalId;											// whose record the device holds; empty: a guest's
	bool mHasLocal = false;
};
