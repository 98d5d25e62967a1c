#include "match/cards/MatchAnalytics.h"

#include "gameplay/scenario/ScenarioData.h"
#include "match/MatchStateData.h"
#include "match/StageManager.h"
#include "player/configuration/GSConfiguration.h"
#include "player/profile/PlayerIOManager.h"
#include "player/profile/UserData.h"
#include "player/reports/TDAnalyticEventsData.h"
#include "player/reports/TDAnalyticsManager.h"

using Names = TDAnalyticEventsData;

namespace
{
	void Send(std::string Names::* inName, Value inValue)
	{
		const Names& names = Names::pInstance();
		TDAnalyticsManager::SendCustomEvent(names.MatchEvent, {{names.*inName, std::move(inValue)}});
	}

	void SendPlace(std::string Names::* inName, float inX, float inY, float inZ)
	{
		const Names& names = Names::pInstance();
		const std::string& name = names.*inName;
		TDAnalyticsManager::SendCustomEvent(names.MatchEvent, {{name + "_x", inX}, {name + "_y", inY}, {name + "_z", inZ}});
	}

	std::string OfScenario(const std::string& inName)				// "scenario_chosen_3"
	{
		return inName + "_" + std::to_string(StageManager::matchStateData().currentScenario() + 1);
	}
}

void TDMatchEvents::RecordMatchTypeEvent(const std::string& inMatchType)	{ Send(&Names::MatchType, inMatchType); }
void TDMatchEvents::RecordMatchIdEvent(int inMatchId)						{ Send(&Names::MatchId, inMatchId); }
void TDMatchEvents::RecordMatchOutcomeEvent(const std::string& inStatus)	{ Send(&Names::MatchOutcome, inStatus); }
void TDMatchEvents::RecordMatchTimeEvent(float inElapsedTime)				{ Send(&Names::MatchTime, inElapsedTime); }
void TDMatchEvents::RecordMatchLootBagEvent(const std::string& inBagId)		{ Send(&Names::MatchLootBag, inBagId); }
void TDMatchEvents::RecordMedalsEarnedEvent(int inMedalsEarned)				{ Send(&Names::MedalsEarned, inMedalsEarned); }

void TDMatchEvents::RecordCurveAppliedEvent(float inCurveAmount)			{ Send(&Names::CurveApplied, inCurveAmount); }
void TDMatchEvents::RecordKickedTimeEvent(float inElapsedTime)				{ Send(&Names::BallKickTime, inElapsedTime); }
void TDMatchEvents::RecordDefenderSavesEvent(int inCount)					{ Send(&Names::DefenderSaves, inCount); }
void TDMatchEvents::RecordGoalieSavesEvent(int inCount)						{ Send(&Names::GoalieSaves, inCount); }
void TDMatchEvents::RecordBallPositionBeforeKickEvent(float inX, float inY, float inZ)	{ SendPlace(&Names::BallPositionBeforeShoot, inX, inY, inZ); }
void TDMatchEvents::RecordGoaliePositionOnMissOrGoal(float inX, float inY, float inZ)	{ SendPlace(&Names::GoaliePosition, inX, inY, inZ); }

void TDMatchEvents::RecordAudiblesChosenTimeEvent(float inTimeElapsed)		{ Send(&Names::AudibleChosenTime, inTimeElapsed); }
void TDMatchEvents::RecordPlayerAbilitiesUsed(int inAmount)					{ Send(&Names::PlayerAbilitiesUsed, inAmount); }
void TDMatchEvents::RecordOpponentAbilitiesUsed(int inAmount)				{ Send(&Names::OpponentAbilitiesUsed, inAmount); }

void TDMatchEvents::RecordScenarioChosenEvent(const std::string& inScenarioName)
{
	const Names& names = Names::pInstance();
	TDAnalyticsManager::SendCustomEvent(names.MatchEvent, {{OfScenario(names.ScenarioChosen), inScenarioName}});
}

void TDMatchEvents::RecordAudiblesChosenEvent(const std::string& inAudible)
{
	const Names& names = Names::pInstance();
	TDAnalyticsManager::SendCustomEvent(names.MatchEvent, {{OfScenario(names.AudibleChosen), inAudible}});
}

void TDMatchEvents::RecordAudiblesShownEvent(const std::vector<std::string>& inAudibles)
{
	if (inAudibles.empty())
		return;
	const Names& names = Names::pInstance();
	Value::Map values;
	for (size_t i = 0; i < inAudibles.size(); ++i)
		values[names.AudiblesShown + "_" + std::to_string(i + 1)] = inAudibles[i];
	TDAnalyticsManager::SendCustomEvent(names.MatchEvent, values);
}

void TDMatchEvents::RecordGoalStatusEvent(bool inStatus)
{
	const Names& names = Names::pInstance();
	Value::Map values;
	if (const ScenarioData* scenario = StageManager::GetScenarioData().Get())
	{
		values[OfScenario(names.ScenarioChosen)] = scenario->pName();
		values[names.MapId] = static_cast<int>(StageManager::currentStage());
	}
	values[names.GoalStatus] = inStatus;
	TDAnalyticsManager::SendCustomEvent(names.MatchEvent, values);
}

// Challenges ---------------------------------------------------------------------------------------------------------

namespace
{
	ChallengeData Challenge()										{ return PlayerIOManager::UserData().ChallengeProgress.value_or(ChallengeData()); }
	int NextWin()													{ return PlayerIOManager::UserData().TotalMatchesWonInChallenge() + 1; }

	void SendOfChallenge(const Value::Map& inValues)
	{
		TDAnalyticsManager::SendCustomEvent(Names::pInstance().ChallengeModeEvents, inValues);
	}
}

void TDChallengeModeAnalytics::RecordChallengeStart()
{
	if (const ChallengeData challenge = Challenge(); challenge.TotalMatchesPlayed == 0)
		SendOfChallenge({{Names::pInstance().ChallengeStart + "_" + challenge.ChallengeId, NextWin()}});
}

void TDChallengeModeAnalytics::RecordChallengeResult(bool inWon)
{
	constexpr int cLossesUntilOut = 2;
	const Names& names = Names::pInstance();
	const ChallengeData challenge = Challenge();
	const std::string id = "_" + challenge.ChallengeId;
	const int wins = NextWin();

	Value::Map values{{(inWon ? names.ChallengeMatchWon : names.ChallengeMatchLost) + id, wins}};
	const auto& known = GSConfiguration::mCatalog().currentChallengeData();
	const auto data = known.find(challenge.ChallengeId);
	if (inWon && data != known.end() && wins >= data->second.TotalMatches)
		values[names.ChallengeComplete + id] = wins;
	if (!inWon && challenge.TotalLosses >= cLossesUntilOut)
		values[names.ChallengeStrikeOut + id] = wins;
	SendOfChallenge(values);
}

void TDChallengeModeAnalytics::RecordGenericChallengeEvent(const std::string& inKey, const std::string& inValue)
{
	SendOfChallenge({{inKey + "_" + Challenge().ChallengeId, inValue}});
}

void TDChallengeModeAnalytics::RecordFTUEChallenge(int inMatchNumber)
{
	SendOfChallenge({{"BeginnerChallenge" + std::to_string(inMatchNumber), true}});
}
