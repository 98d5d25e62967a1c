#include "services/accounts/AccountManager.h"

#include "framework/util/TimeUtilities.h"
#include "platform/core/Time.h"
#include "services/friends/FacebookManager.h"

#include <algorithm>

REGISTER(AccountManager)

static LeaderboardUserScore ToScore(const PlayerScore& inScore)
{
	return {inScore.mPlayerId, static_cast<int>(inScore.mScore), inScore.mName, inScore.mPhotoAddress, TimeUtilities::GetEpochTime()};
}

static SignInWith ProviderOf(SignInState inState)
{
	switch (inState)
	{
		case SignInState::FACEBOOK:		return SignInWith::SocialNetwork;
		case SignInState::GOOGLE_PLAY:	return SignInWith::GameService;
		case SignInState::APPLE:		return SignInWith::Apple;
		case SignInState::GOOGLE:		return SignInWith::Google;
		default:						return SignInWith::Guest;
	}
}

void AccountManager::Created()
{
	signInState = static_cast<SignInState>(std::clamp<int64_t>(Preferences::Whole(SignInStateSaveString), 0, static_cast<int64_t>(SignInState::GOOGLE)));
	impl = std::make_unique<AccountManagerAndroidImpl>();
	impl->Init(*this);
	userDatabase = std::make_unique<FirebaseUserDatabase<PVUserData>>();
	userDatabase->Init(Path(userDatabaseSubPath));
}

Routine AccountManager::Init(std::unique_ptr<AccountManagerImpl> inImpl, std::unique_ptr<IUserDatabase> inUserDatabase)
{
	impl = std::move(inImpl);
	userDatabase = std::move(inUserDatabase);
	impl->Init(*this);
	userDatabase->Init(Path(userDatabaseSubPath));
	co_await NextFrame{};
}

std::string AccountManager::Path(const std::string& inSubPath) const	{ return databaseRootPath + "/" + inSubPath; }

void AccountManager::SetSignInState(SignInState inState)
{
	if (std::exchange(signInState, inState) == inState)
		return;
	Preferences::SetWhole(SignInStateSaveString, static_cast<int64_t>(inState));
}

// Who the player is --------------------------------------------------------------------------------------------------

bool AccountManager::HasLoggedIn()									{ return Instance().signInState > SignInState::GUEST; }
std::string AccountManager::GetUserId()								{ return HasLoggedIn() ? PlayerAccounts::Get().pId() : std::string(); }

std::string AccountManager::GetUserDisplayName()
{
	if (GetUserId().empty())
		return {};
	const std::string name = PlayerAccounts::Get().pName();
	return name.empty() ? Instance().impl->GetCachedDisplayName(Instance().signInState) : name;
}

std::string AccountManager::GetUserPhotoUrl()
{
	if (GetUserId().empty())
		return {};
	const std::string photo = PlayerAccounts::Get().pPhotoAddress();
	return photo.empty() ? Instance().impl->GetCachedPhotoUrl(Instance().signInState) : photo;
}

// Login --------------------------------------------------------------------------------------------------------------

bool AccountManager::CanLogin(SignInState inState)					{ return PlayerAccounts::Get().CanSignIn(ProviderOf(inState)); }
void AccountManager::LoginGuest()									{ Instance().SetSignInState(SignInState::GUEST); }

void AccountManager::Login(SignInState inState, bool inSilent, Callback<> inOnSuccess, Callback<> inOnFailure, Callback<> inOnMerge)
{
	AccountManager& manager = Instance();
	if (inState == SignInState::UNKNOWN)
		return;
	if (inState != SignInState::GUEST)
	{
		manager.StartRoutine(manager.LoginRoutine(inState, inSilent, std::move(inOnSuccess), std::move(inOnFailure), std::move(inOnMerge)));
		return;
	}
	manager.impl->Logout(manager.signInState);
	PlayerAccounts::Get().SignOut();
	LoginGuest();
	inOnSuccess();
}

Routine AccountManager::LoginRoutine(SignInState inState, bool inSilent, Callback<> inOnSuccess, Callback<> inOnFailure, Callback<> inOnMerge)
{
	if (inState == SignInState::FACEBOOK)
		co_await impl->LoginFacebook();
	else if (inState == SignInState::GOOGLE_PLAY)
		co_await impl->LoginGooglePlay();
	else if (inState == SignInState::APPLE)
		co_await impl->LoginApple(inSilent);
	else
		co_await impl->LoginGoogle(inSilent);

	PlayerAccounts& accounts = PlayerAccounts::Get();
	if (impl->processResult == ProcessResult::FAILURE)
	{
		SetSignInState(SignInState::UNKNOWN);
		inOnFailure();
		co_return;
	}
	if (impl->processResult == ProcessResult::FAILURE_CONFLICT)		// the account is another player's
	{
		co_await PullRemoteData(accounts.pOtherId());
		otherSignInState = inState;
		dataConflictType = DataConflictType::ACCOUNT_ACCOUNT;
		inOnMerge();
		co_return;
	}

	if (allowFriends)
		co_await GetFriendList();
	impl->SetCachedDisplayName(inState, accounts.pName());
	if (!accounts.pPhotoAddress().empty())
		impl->SetCachedPhotoUrl(inState, accounts.pPhotoAddress());

	co_await PullRemoteData(accounts.pId());
	SetSignInState(inState);
	if (userDatabase->HasRemoteData() && userDatabase->HasAnonymousData())
	{
		dataConflictType = DataConflictType::LOCAL_REMOTE;
		inOnMerge();
		co_return;
	}
	if (userDatabase->HasRemoteData())
		userDatabase->MergeRemoteData(accounts.pId());
	else
		userDatabase->NewRemoteData(accounts.pId());
	inOnSuccess();
}

Routine AccountManager::PullRemoteData(std::string inUserId)
{
	const auto isDone = std::make_shared<bool>(false);
	userDatabase->ClearRemoteData();
	userDatabase->PullData(inUserId, {*this, [isDone] { *isDone = true; }});
	co_await Until{[isDone] { return *isDone; }};
}

void AccountManager::SetMergeResult(bool inLocal)
{
	PlayerAccounts& accounts = PlayerAccounts::Get();
	switch (std::exchange(dataConflictType, DataConflictType::NONE))
	{
		case DataConflictType::NONE:
			return;
		case DataConflictType::LOCAL_REMOTE:
			if (!inLocal && userDatabase->HasRemoteData())
				userDatabase->ForceRemoteData(accounts.pId());
			else
				userDatabase->ForceLocalData(accounts.pId());
			break;
		case DataConflictType::ACCOUNT_ACCOUNT:
			accounts.ChooseOther(inLocal);
			if (!inLocal)
				break;
			SetSignInState(std::exchange(otherSignInState, SignInState::UNKNOWN));
			if (userDatabase->HasRemoteData())
				userDatabase->MergeRemoteData(accounts.pId());
			else
				userDatabase->NewRemoteData(accounts.pId());
			break;
	}
	userDatabase->ClearRemoteData();
}

// Friends and scores -------------------------------------------------------------------------------------------------

Routine AccountManager::GetFriendList()
{
	if (!SocialNetwork::Get().pLoggedIn() || Time::pReal() - friendListRequestTime < FRIEND_LIST_TIMEOUT)
		co_return;
	friendListRequestTime = Time::pReal();
	const auto isDone = std::make_shared<bool>(false);
	FacebookManager::Instance().GetFriends({*this, [isDone](bool) { *isDone = true; }});
	co_await Until{[isDone] { return *isDone; }};
	impl->facebookUserId = SocialNetwork::Get().pUserId();
	impl->facebookFriendIds = FacebookManager::Instance().GetGameFriendIDs(false);
	if (std::ssize(impl->facebookFriendIds) > AccountManagerImpl::FACEBOOK_FRIEND_LIMIT)
		impl->facebookFriendIds.resize(AccountManagerImpl::FACEBOOK_FRIEND_LIMIT);
}

void AccountManager::GetTopFriendScores(const std::string& inSubPath, int inTotal, Callback<const Scores&> inOnSuccess, Callback<> inOnFailure)
{
	const std::string board = Instance().Path(Instance().leaderboardSubPath + "/" + inSubPath);
	PlayerAccounts::Get().GetFriendScores(board, inTotal, PlayerAccounts::ScoresAnswer::Free([inOnSuccess, inOnFailure](const std::optional<std::vector<PlayerScore>>& inScores) {
		if (!inScores)
			return inOnFailure();
		Scores scores;
		std::ranges::transform(*inScores, std::back_inserter(scores), ToScore);
		inOnSuccess(scores);
	}));
}

void AccountManager::UpdateUserScore(const std::string& inSubPath, int inScore, Callback<const Score&> inOnFinished)
{
	AccountManager& manager = Instance();
	const std::string board = manager.Path(manager.leaderboardSubPath + "/" + inSubPath), key = CachedScorePrefixSaveString + inSubPath;
	const int64_t score = std::max<int64_t>(inScore, Preferences::Whole(key));
	PlayerAccounts::Get().SendScore(board, score, {manager, [&manager, inSubPath, inOnFinished, score, key](const std::optional<PlayerScore>& inStored) {
		if (!inStored)
		{
			Preferences::SetWhole(key, score);
			return inOnFinished({});
		}
		Preferences::Delete(key);
		manager.OnUserScoreChanged(inSubPath, std::to_string(inStored->mScore));
		inOnFinished(ToScore(*inStored));
	}});
}
