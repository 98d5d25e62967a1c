#include "services/ServicesWorld.h"

#include "platform/core/Text.h"
#include "services/accounts/AccountManager.h"
#include "services/friends/FacebookManager.h"
#include "services/friends/InviteFriends.h"
#include "services/friends/UIFacebookConnectPopUp.h"

namespace
{
	struct SocialTest : ServicesWorld
	{
		/// Logs in to a network with these friends.
		void LogIn(const std::string& inInvitable = {})
		{
			mNetwork.mQueries["me"] = {.mText = R"({"id": "7", "first_name": "Ada", "last_name": "B", "birthday": "05/20/1999"})"};
			mNetwork.mQueries["me/friends"] = {.mText = R"({"data": [{"id": "2", "name": "Zoe Anne Smith"}, {"id": "1", "name": "Bo"}]})"};
			mNetwork.mQueries["me/invitable_friends"] = {.mText = inInvitable};
			FacebookManager::Instance().Login();
			Engine::Advance(8);
		}
		static std::string Names(const std::vector<FacebookManager::User>& inUsers)
		{
			std::string names;
			for (const auto& user : inUsers)
				names += user.FirstName + "/" + user.LastName + " ";
			return names;
		}

		ScriptedSocialNetwork& mNetwork = SocialNetwork::Use<ScriptedSocialNetwork>();
	};

	std::string Friend(const std::string& inId)
	{
		return R"({"id": "x)" + inId + R"(", "name": "N)" + inId + R"(", "picture": {"data": {"url": "https://p/p50x50/)" + inId + R"(.jpg?token"}}})";
	}
}

TEST_F(SocialTest, TheLoginBringsThePlayerAndHisFriends)
{
	FacebookManager& manager = FacebookManager::Instance();
	EXPECT_EQ(manager.GetGameFriendIDs(true), std::vector<std::string>{""});
	LogIn();
	ASSERT_TRUE(FacebookManager::pCurrentUser());
	EXPECT_EQ(FacebookManager::GetPlayerName(), "Ada B");
	EXPECT_EQ(FacebookManager::pCurrentUser()->YearOfBirth, 1999);
	EXPECT_EQ(Names(manager.GameFriends()), "Bo/ Zoe/Anne ");
	EXPECT_EQ(manager.GetGameFriendIDs(true), (std::vector<std::string>{"1", "2", "7"}));
	EXPECT_EQ(manager.GetFBNameByID("7") + manager.GetFBFullNameByID("2") + manager.GetFBNameByID("9"), "AdaZoe Anne");
}

TEST_F(SocialTest, WhoWasInvitedLatelyIsNotOfferedAgain)
{
	const int64_t now = Clock::pUtc().UnixSeconds();
	Preferences::SetText(FacebookManager::mRecentInvitedFriendsKey, Format(R"({{"a": {0}, "b": {1}, "c": {2}}})", now - 100, now - 86401, now + 50));
	LogIn(R"({"data": [)" + Friend("d") + "," + Friend("c") + "," + Friend("b") + "," + Friend("a") + "]}");
	FacebookManager& manager = FacebookManager::Instance();
	manager.GetInvitableFriends();
	Engine::Advance(3);
	EXPECT_EQ(Names(manager.InvitableFriends()), "Nb/ Nc/ Nd/ ");
	EXPECT_EQ(Names(manager.NonGameFriends()), "Nd/ Nc/ Nb/ Na/ ");

	int invited = 0;
	manager.OnInviteFriend.Add(Callback<bool, int>::Free([&](bool, int inCount) { invited = inCount; }));
	manager.InviteFriends({manager.InvitableFriends()[0], manager.InvitableFriends()[1]});
	Engine::Advance(3);
	EXPECT_EQ(invited, 2);
	Wait(2.0f);
	manager.GetInvitableFriends();
	Engine::Advance(3);
	EXPECT_EQ(Names(manager.InvitableFriends()), "Nd/ ");
	EXPECT_EQ(InviteFriends::Reward(1), 100);
	EXPECT_EQ(InviteFriends::Reward(3), 250);
}

TEST_F(SocialTest, ALoginThatFailsIsToldAndOnlyAnOldOneIsForgotten)
{
	for (const auto& [reply, isKept] : {std::pair(SocialReply{.mError = "Error 400"}, false), {{.mError = "Error 500"}, true}, {{.mCancelled = true}, true}})
	{
		Preferences::SetWhole("FB_Linked", 1);
		mNetwork.mLogin = reply;
		std::string heard;
		FacebookManager::Instance().Login(Callback<bool>::Free([&](bool inGood) { heard += inGood ? "yes" : "no"; }));
		Engine::Advance(3);
		EXPECT_EQ(heard, "no");
		EXPECT_EQ(Preferences::Has("FB_Linked"), isKept);
		EXPECT_EQ(FacebookManager::Instance().pLoginCancelled(), reply.mCancelled);
	}
}

TEST_F(SocialTest, ScoresOrderUsersAndThoseWithoutComeLast)
{
	FacebookManager::User high{.Score = "20"}, low{.Score = "3"}, none;
	EXPECT_LT(high.CompareTo(&low), 0);
	EXPECT_EQ(low.CompareTo(&low), 0);
	EXPECT_EQ(none.CompareTo(&low), 1);
	EXPECT_EQ(high.CompareTo(nullptr), 1);
	EXPECT_EQ(FacebookManager::GetAdjustedCurrencyWithSymbol(4.99), "04.99");
	EXPECT_TRUE(UIFacebookConnectPopUp::CanShow(3) && !UIFacebookConnectPopUp::CanShow(2));
}

// Accounts -----------------------------------------------------------------------------------------------------------

namespace
{
	struct AccountsTest : ServicesWorld
	{
		std::string Login(SignInState inState, bool inSilent = false)
		{
			std::string heard;
			const auto note = [&](const char* inWhat) { return Callback<>::Free([&heard, inWhat] { heard += inWhat; }); };
			AccountManager::Login(inState, inSilent, note("success"), note("failure"), note("merge"));
			Engine::Advance(20);
			return heard;
		}
		static int Version()										{ return AccountManager::Instance().GetUserData<PVUserData>()->version; }

		ScriptedPlayerAccounts& mAccounts = PlayerAccounts::Use<ScriptedPlayerAccounts>();
	};
}

TEST_F(AccountsTest, TheRecordOfTheAccountComesToADeviceWithoutOne)
{
	mAccounts.mRecords["strikora/users/player"] = Value::Map{{"version", 5}};
	EXPECT_FALSE(AccountManager::HasLoggedIn());
	EXPECT_EQ(Login(SignInState::APPLE), "success");
	EXPECT_EQ(Version(), 5);
	EXPECT_EQ(AccountManager::GetUserDisplayName(), "Player");
	EXPECT_EQ(Preferences::Whole(AccountManager::SignInStateSaveString), static_cast<int>(SignInState::APPLE));

	mAccounts.mResult = SignInResult::Failed;
	EXPECT_EQ(Login(SignInState::APPLE), "failure");
	EXPECT_EQ(AccountManager::pSignInState(), SignInState::UNKNOWN) << "asked again at the next start";
	EXPECT_EQ(Login(SignInState::GUEST), "success");
	EXPECT_EQ(AccountManager::GetUserId(), "");
}

TEST_F(AccountsTest, ThePlayerDecidesWhichOfTwoSavedGamesCounts)
{
	for (const bool local : {true, false})
	{
		mAccounts.mRecords["strikora/users/player"] = Value::Map{{"version", 5}};
		Preferences::SetText("user_data", R"({"version": 2})");							// of a guest
		Preferences::SetText("user_data_id", "");
		AccountManager& manager = AccountManager::Instance();
		Routines::Start(manager, manager.Init(std::make_unique<AccountManagerAndroidImpl>(), std::make_unique<FirebaseUserDatabase<PVUserData>>()));
		EXPECT_EQ(Login(SignInState::FACEBOOK), "merge");
		EXPECT_EQ(Version(), 2) << "nothing is decided yet";
		manager.SetMergeResult(local);
		manager.SetMergeResult(!local);													// there is no question any more
		Engine::Advance(3);
		EXPECT_EQ(Version(), local ? 2 : 5);
		EXPECT_EQ(mAccounts.mRecords["strikora/users/player"]["version"].AsWhole(), local ? 2 : 5);
	}
}

TEST_F(AccountsTest, AnAccountOfAnotherPlayerIsTakenOnlyWhenWanted)
{
	for (const bool take : {false, true})
	{
		mAccounts.mOther = PlayerScore{"other", "Other"};
		mAccounts.mRecords["strikora/users/other"] = Value::Map{{"version", 8}};
		EXPECT_EQ(Login(SignInState::GOOGLE), "merge");
		AccountManager::Instance().SetMergeResult(take);
		EXPECT_EQ(mAccounts.pId(), take ? "other" : "player");
		EXPECT_EQ(Version(), take ? 8 : 0);
	}
	EXPECT_EQ(AccountManager::pSignInState(), SignInState::GOOGLE);
}

TEST_F(AccountsTest, AScoreThatCouldntBeSentGoesAlongWithTheNext)
{
	std::string heard;
	const auto note = Callback<const AccountManager::Score&>::Free([&](const AccountManager::Score& inScore) { heard += inScore ? std::to_string(inScore->score) + " " : "none "; });
	AccountManager::UpdateUserScore("fb1", 40, note);
	Engine::Advance(3);
	Login(SignInState::APPLE);
	AccountManager::UpdateUserScore("fb1", 10, note);
	Engine::Advance(3);
	EXPECT_EQ(heard, "none 40 ");
}
