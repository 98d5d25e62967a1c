#include "match/versus/MultiplayerBot.h"

#include "framework/assets/ResourceManager.h"
#include "framework/util/Utilities.h"
#include "gameplay/scenario/ScenarioScoreRecord.h"
#include "platform/core/Random.h"
#include "platform/core/Time.h"

#include <algorithm>
#include <numeric>

REGISTER(Bot)

namespace
{
	constexpr int cCrownSteps = 5;
}

void MultiplayerScoreCard::Count(int inScore, int inMaxMultiplierAllowed)
{
	mMultiplier = 1;
	if (inScore <= 0)
		_Streak = 0;
	else
	{
		mMultiplier = ++_Streak > inMaxMultiplierAllowed ? 2 : 1;
		_MaxComboAchieved = std::max(_MaxComboAchieved, mMultiplier);
		++_GoalsScored;
	}
	_CurrentShotScore = std::max(inScore, 0) * mMultiplier;
	++_AttemptedShots;
	_Score += _CurrentShotScore;
}

MultiplayerBot::MultiplayerBot(const MultiplayerBotProfileData& inProfileData, const std::vector<std::string>& inSupportedCountiesIcon, IntRange inBotCoinsRange)
	: mBotProfileData(inProfileData), mScoringValues{0}, mCoinsRangeSet(inBotCoinsRange)
{
	for (int zone = 1; zone <= 3; ++zone)
		mScoringValues.push_back(ScenarioScoreRecord::ZoneValue(zone).mPoints);
	GenerateProfile(inSupportedCountiesIcon);
}

void MultiplayerBot::GenerateProfile(const std::vector<std::string>& inCountries)
{
	MultiplayerStats& shown = mBotPlayerStats;
	shown._PlayerName = Utilities::GetGuestName(false);
	if (!inCountries.empty())
		shown._Country = Random::AnyOf(inCountries);
	shown._CurrentLevel = mBotProfileData._LevelPlayedRange.GetRandomValue();
	shown._TotalMatchesPlayed = mBotProfileData._MatchesPlayedRange.GetRandomValue();
	shown._TotalMatchesWon = mBotProfileData._WinPercentageRange.GetRandomValue() * shown._TotalMatchesPlayed / 100;
	shown._WinningStreak = mBotProfileData._WinningStreakRange.GetRandomValue();
	shown._Crowns = mCoinsRangeSet.GetRandomValue() / cCrownSteps * cCrownSteps;
}

void MultiplayerBot::Init()
{
	PrepareScoreSequence();
	mCurrentShotIndex = 0;
	mScoreCard = {};
	mScoreCard._Name = mBotPlayerStats._PlayerName;
}

/// Each shot is drawn from those that bring the average nearer to the one that is wanted.
void MultiplayerBot::PrepareScoreSequence()
{
	const int shots = mBotProfileData._ShotsRange.GetRandomValue();
	const int target = static_cast<int>(RoundHalfEven(mBotProfileData._ScoreRange.GetRandomValue() / 10.0)) * 10;
	const int wanted = shots > 0 ? target / shots : 0;
	const auto [least, most] = std::ranges::minmax(mScoringValues);

	mScoringSequence.clear();
	std::vector<int> candidates = mScoringValues;
	int total = 0, streak = 0, multiplier = 0;
	do
	{
		const int value = Random::AnyOf(candidates);
		streak = value < 1 ? 0 : streak + 1;
		if (streak > _MaxMultiplierAllowed)
			multiplier = 2;
		total += value * multiplier;
		mScoringSequence.push_back({value, 0.0f});
		const int average = total / static_cast<int>(mScoringSequence.size());
		const bool below = average < wanted;
		candidates.clear();
		for (const int next : mScoringValues)
			if (below ? next * multiplier > average : next * multiplier < average)
				candidates.push_back(next);
		if (candidates.empty())
			candidates.push_back(below ? most : least);
	} while (std::ssize(mScoringSequence) < shots);

	float time = 0.0f;
	for (BotScoringShot& shot : mScoringSequence)
		shot._ScoreTime = time += mBotProfileData._KickTimeRange.GetRandomValue();
}

// The match ----------------------------------------------------------------------------------------------------------

void MultiplayerBot::StartMatch(int)
{
	mBotScoreUpdateTimer = 0.0f;
	mCurrentShotIndex = 0;
	mIsMatchInProgress = true;
}

void MultiplayerBot::EndMatch(MultiplayerMatchResult, int)
{
	mIsMatchInProgress = false;
	mBotScoreUpdateTimer = 0.0f;
	mCurrentShotIndex = 0;
}

void MultiplayerBot::OnUpdate()
{
	if (!mIsMatchInProgress || mCurrentShotIndex >= mScoringSequence.size())
		return;
	mBotScoreUpdateTimer += Time::pStep();
	if (mBotScoreUpdateTimer > mScoringSequence[mCurrentShotIndex]._ScoreTime)
		OnBotShot(mScoringSequence[mCurrentShotIndex++]._Score);
}

int MultiplayerBot::pIntendedScore() const
{
	return mCurrentShotIndex < mScoringSequence.size() ? mScoringSequence[mCurrentShotIndex]._Score : Random::AnyOf(mScoringValues);
}

void MultiplayerBot::OnShotSeen(int inScore)
{
	++mCurrentShotIndex;
	OnBotShot(inScore);
}

void MultiplayerBot::OnBotShot(int inScore)
{
	mScoreCard.Count(inScore, _MaxMultiplierAllowed);
	OnBotScoreUpdate(mScoreCard);
}

// Names --------------------------------------------------------------------------------------------------------------

void BotNames::ReadList(const std::string& inFile, const std::string& inList, Callback<const std::vector<std::string>&> inCallback)
{
	ResourceManager::Load(inFile, ResourceCallback::Free([inList, call = std::move(inCallback)](ResourceEvent inEvent, const std::string& inPath, const Asset& inText) {
		if (inEvent == ResourceEvent::PROGRESS)
			return;
		const TextAsset* text = inText ? inText.As<TextAsset>() : nullptr;
		const Value file = text ? Json::Parse(text->mText, inPath) : Value();
		std::vector<std::string> entries;
		for (size_t i = 0; i < file[inList].Size(); ++i)
			entries.push_back(file[inList][i].AsText());
		call(entries);
	}), ResourceType::Text);
}

void BotNames::GetBotNames(Callback<const std::vector<std::string>&> inCallback)
{
	ReadList("bot_names.json", "arrayValues", std::move(inCallback));
}
