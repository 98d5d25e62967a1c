#pragma once

#include "gameplay/powers/PowerupType.h"
#include "gameplay/scenario/ScenarioData.h"
#include "gameplay/scenario/ScenarioScoreRecord.h"
#include "player/configuration/records/CampaignLevel.h"

/// A round of a level: its free kicks, and what the player has done in it.
struct RoundData
{
	using Scenarios = std::vector<AssetOf<ScenarioData>>;

	int _HighScore = 0;
	int mCollectedStarsCount = 0, mCurrentCollectedStarsCount = 0;	// in the round, by the last shot
	int _KicksLeft = 0;
	float _TimeLeft = 0.0f;											// seconds
	int _KicksAdded = 0, _TimeAdded = 0;							// bought or given
	int _NumberOfAdsViewed = 0, _ExtraKicksUsedCount = 0;
	std::string _FailReason;										// "restart" or "gaveup"
	Scenarios _Scenarios;
	Scenarios mShuffled;											// for another try, else none
	Scenarios pScenariosData;										// that are still played
	Scenarios pSuccessfulScenarios, pFailedScenarios;
	std::vector<ScenarioScoreRecord> mMulliganScenarios, pScenarioScores;	// taken back, and those that count
	std::optional<CampaignLevel> mQuestdata;						// the level's settings

	int pCollecedtStarsCount() const								{ return mCollectedStarsCount; }
	int pCurrentCollectedStarsCount() const							{ return mCurrentCollectedStarsCount; }

	// From the settings; without them a round asks for nothing.
	Quest_Type	_Type() const										{ return pLevel().questType; }
	int			_NumberOfShots() const								{ return pLevel().numberOfShots; }
	float		_Timer() const										{ return pLevel().time; }
	int			_Goals() const										{ return pLevel().goals; }
	int			_Score() const										{ return pLevel().score; }
	bool		_TrainingRound() const								{ return pLevel().trainingRound; }
	int			_CollectStarsCount() const							{ return pLevel().collectStarsCount; }
	int			_EnergyData() const									{ return pLevel().energyCost; }
	const std::vector<QuestCollectData>& _CollectData() const		{ return pLevel().collectData; }

	const Scenarios& GetScenarios() const							{ return mShuffled.empty() ? _Scenarios : mShuffled; }	// in the order of this match
	void	SetQuestData(CampaignLevel inLevel)						{ mQuestdata = std::move(inLevel); }
	void	AddRoundScenario(const ScenarioScoreRecord& inRecord)	{ pScenarioScores.push_back(inRecord); }
	void	AddScenario(AssetOf<ScenarioData> inScenario, bool inGoal) { (inGoal ? pSuccessfulScenarios : pFailedScenarios).push_back(std::move(inScenario)); }
	void	RemoveRoundScenario(int inScenarioID);					// the last record of it
	void	Clear();
	void	RecordRoundsMulligan(const ScenarioScoreRecord& inRecord) { mMulliganScenarios.push_back(inRecord); }
	int		GetMulliganRecordCount() const							{ return static_cast<int>(mMulliganScenarios.size()); }

	int		GetRoundGoals() const;
	int		GetRoundMisses() const;
	int		GetRoundScore() const;
	OrderedMap<PowerupType, int> GetRoundPowerUpsUsed() const;
	bool	IsRoundCompleted() const;
	bool	GetLevelProgression() const;							// each objective is more than three quarters done

	DESCRIBE(RoundData, _HighScore, _KicksAdded, _TimeAdded, _Scenarios)

private:
	const CampaignLevel& pLevel() const;
};

/// The rounds of a level.
class TDQuestData : public DataAsset
{
public:
	std::vector<RoundData> _RoundData;

	int		GetNumberOfRounds() const								{ return static_cast<int>(_RoundData.size()); }
	int		GetTotalScenarioCount() const;							// shots of all rounds
	int		GetTotalScore() const;
	void	ClearRoundScenarios();
	void	ShuffleScenarios();										// for another try
	void	RestoreScenarios();										// for the next match

	DESCRIBE(TDQuestData, _RoundData)
};
