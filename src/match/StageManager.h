#pragma once

#include "framework/assets/ResourceTypes.h"
#include "framework/core/BaseBehaviour.h"
#include "match/MatchData.h"
#include "match/RandomVrask.h"

class MatchStateData;
struct PostVraskUserData;

/// All matches of all stages, and which of them is being played.
///
/// What is asked for by name belongs to the kind of match that is being played: a career match comes from the stages, the
/// others are set by their mode.
class StageManager : public BaseBehaviour
{
public:
	enum class Mode { None, Saga, PvP, Tournament };
	using Match = AssetOf<MatchData>;
	using Matches = std::vector<Match>;

	static Ref<StageManager> Instance();							// or none
	/// Reads all matches and the table of stages; told true at once when they are there.
	static void LoadStage(Callback<bool> inCallback);

	// What is being played
	static MatchStateData&	matchStateData();
	static void				matchStateData(std::unique_ptr<MatchStateData> inState);
	static MatchType		CurrentMatchType();
	static void				CurrentMatchType(MatchType inType);
	static Stage			currentStage();
	static void				currentStage(Stage inStage);
	static int				currentMatch();							// index among all matches
	static void				currentMatch(int inIndex);
	static int				pCurrentRound();
	static void				pCurrentRound(int inRound);
	static int				pCurrentSagaRound();
	static void				pCurrentSagaRound(int inRound);
	static int&				pCurrentScenarioCount();				// given to the current round so far
	static Mode				pCurrentMode();
	static void				pCurrentMode(Mode inMode);
	static void				SetMode(Mode inMode)					{ pCurrentMode(inMode); }
	static bool				shouldIntroduceStage();					// by the next free kick
	static void				shouldIntroduceStage(bool inIntroduce);

	static void			SetVraskMatchData(Match inMatch);			// the timed match
	static void			ClearVraskMatchData()						{ SetVraskMatchData({}); }
	static Match		GetVraskMatchData();
	static RandomVrask&	vraskData();								// of which it is made
	static std::vector<PostVraskUserData>& postVraskUserData();		// the table after the last one
	static void			SetCustomMatchData(Match inMatch);
	static void			ClearCustomMatchData()						{ SetCustomMatchData({}); }
	static Match		GetCustomMatchData();

	// Matches and free kicks. None when there is no such one.
	static const Matches& GetMatches();								// of the stage; for a career match those of all stages
	static const Matches& GetMatches(Stage inStage);				// `Career`: of all stages
	static Match		GetMatch();
	static Match		GetMatch(int inMatch);
	static Match		GetMatch(Stage, int inMatch);
	static Match		GetMatch(MatchType inType);
	static AssetOf<ScenarioData> GetScenarioData();					// the one to play
	/// One of a match of the current stage, or none.
	static AssetOf<ScenarioData> GetScenarioData(int inMatchID, int inScenarioID);
	static AssetOf<ScenarioData> GetClimaxShot();					// any of the bonus shots

	static int			GetMatchesTillStage(int inStage);			// with those of the stage itself
	static int			GetNumberOfMatchesInStage(int inStage);
	static Stage		GetStageByIndex(int inMatch, MatchType = MatchType::Career);
	static Stage		GetNextStage(Stage inStage)					{ return static_cast<Stage>(static_cast<int>(inStage) + 1); }
	static Stage		GetPreviousStage(Stage inStage)				{ return static_cast<Stage>(static_cast<int>(inStage) - 1); }
	static std::optional<CampaignLevel> GetLivesForAllRounds(int inMatchID);		// its level, which tells what it costs, and more
	static int			GetLivesForCurrentRound(int = 0);
	static int			pTotalMatches();
	static int			pNumberOfStages();
	static const StageDatabase* Database();							// none until it is loaded

	// What the player has reached. Each match has three balls.
	static const std::vector<MatchInfo>& CurrentStageMatchInfo();
	static void			CurrentStageMatchInfo(std::vector<MatchInfo> inProgress);
	static MatchInfo	GetProgress(int inMatch);					// without balls when it hasn't been won
	static int			GetBallsEarned();
	static int			GetBallsEarnedInStage(Stage inStage);
	static int			GetEarnedBallsForStage(Stage inStage);
	static void			GetCarreerProgress(int& outTotal, int& outEarned);
	static bool			IsStageCompleted(Stage inStage);
	static bool			IsStagePassed(Stage inStage);
	static const std::vector<Value>* GetMatchBalls(Stage, int inMatchId);		// or none
	static uint32_t		GetMatchHighScore(int inMatchId);
	static int			GetMatchBallHighScoreTarget();				// of the current match, also before it is played
	static float		GetMatchBallHighScorePercent();
	static float		GetScoreForAllBalls()						{ return static_cast<float>(GetMatchBallHighScoreTarget()) * GetMatchBallHighScorePercent(); }
	static void			UpdateOldMatchBalls();
	static std::vector<Value>&	 oldMatchBalls();					// of the current match before its result
	static std::vector<uint8_t>& newMatchBalls();					// by the last result
	static void			OnFacebookLogin();

	static bool			UnlockAllMatches();
	static void			UnlockAllMatches(bool inUnlock);
	static const std::vector<std::string>& UnlockedStageGates();
	static bool			IsGateUnlocked(std::string_view inStage);
	static void			UnlockGate(const std::string& inStage);
	static void			LoadSavedGates();
	static void			OnUserLoggedIn()							{ LoadSavedGates(); }
	static void			SaveGates()									{ }

	static Stage&		pCurrentUnlockedStage();
	static bool&		pReduceEnergyForRound();

protected:
	void Created() override;

private:
	void HandleStageLoaded(ResourceEvent inEvent, const std::string& inPath, const Asset& inBundle, int inStage);

	int _NumStages = 4;
	std::vector<AssetOf<ScenarioData>> _ClimaxScenarioData;			// bonus shots
	bool _unlockAllMatches = false;

	DESCRIBE(StageManager, BASE(BaseBehaviour), _NumStages, _ClimaxScenarioData, _unlockAllMatches)
};
