#include "platform/device/PlayerAccounts.h"

#include <algorithm>

void PlayerAccounts::SignIn(SignInWith inProvider, bool inSilent, const Callback<SignInResult>& inAnswer)
{
	Answers::Later(inAnswer, inProvider == SignInWith::Guest ? SignInResult::Success : SignInResult::Failed);
}

void PlayerAccounts::Read(const std::string& inPath, const RecordAnswer& inAnswer)									{ Answers::Later(inAnswer, std::nullopt); }
void PlayerAccounts::Write(const std::string& inPath, const Value& inRecord, const Callback<bool>& inAnswer)		{ Answers::Later(inAnswer, false); }
void PlayerAccounts::GetFriendScores(const std::string& inBoard, int inMost, const ScoresAnswer& inAnswer)			{ Answers::Later(inAnswer, std::nullopt); }

void PlayerAccounts::SendScore(const std::string& inBoard, int64_t inScore, const Callback<const std::optional<PlayerScore>&>& inAnswer)
{
	Answers::Later(inAnswer, std::nullopt);
}

void ScriptedPlayerAccounts::SignIn(SignInWith inProvider, bool inSilent, const Callback<SignInResult>& inAnswer)
{
	Answers::Later([this, inProvider, inAnswer] {
		mSignedIn = inProvider != SignInWith::Guest && mResult == SignInResult::Success;
		inAnswer(inProvider == SignInWith::Guest ? SignInResult::Success : mResult);
	});
}

void ScriptedPlayerAccounts::ChooseOther(bool inTakeOther)
{
	if (mOther && inTakeOther)
		mPlayer = *mOther;
	mOther.reset();
}

void ScriptedPlayerAccounts::Read(const std::string& inPath, const RecordAnswer& inAnswer)
{
	const auto found = mRecords.find(inPath);
	Answers::Later(inAnswer, found == mRecords.end() ? std::nullopt : std::optional(found->second));
}

void ScriptedPlayerAccounts::Write(const std::string& inPath, const Value& inRecord, const Callback<bool>& inAnswer)
{
	if (mSignedIn)
		mRecords[inPath] = inRecord;
	Answers::Later(inAnswer, mSignedIn);
}

void ScriptedPlayerAccounts::GetFriendScores(const std::string& inBoard, int inMost, const ScoresAnswer& inAnswer)
{
	auto scores = mFriends;
	std::sort(scores.begin(), scores.end(), [](const PlayerScore& a, const PlayerScore& b) { return a.mScore > b.mScore; });
	scores.resize(std::min(scores.size(), static_cast<size_t>(std::max(inMost, 0))));
	Answers::Later(inAnswer, mSignedIn ? std::optional(scores) : std::nullopt);
}

void ScriptedPlayerAccounts::SendScore(const std::string& inBoard, int64_t inScore, const Callback<const std::optional<PlayerScore>&>& inAnswer)
{
	mPlayer.mScore = std::max(mPlayer.mScore, inScore);
	Answers::Later(inAnswer, mSignedIn ? std::optional(mPlayer) : std::nullopt);
}
