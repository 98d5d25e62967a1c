#pragma once

#include "framework/core/BaseBehaviour.h"

/// The places where matches are played.
enum class Stage : int
{
	FTUE = -1, National, Street, CityPlayground, National_II, International_II, International, OverSea, SnowCliff, Career = 100, None = 200
};

enum class MatchType { Career, Vrask, Challenge, RealTimeMultiplayer, TurnBasedMultiplayer, FREEKICK, FTUE, TurnbasedTargetShooting, NewCareerMode };

struct MatchData;

/// The match that is being played.
struct MatchStateData
{
	int _currentScenario = 0;										// counted from 0
};

/// Which stage and which kind of match is being played.
class StageManager : public BaseBehaviour
{
public:
	static Ref<StageManager> Instance();							// or none

	static MatchType	CurrentMatchType();
	static void			CurrentMatchType(MatchType inType);
	static Stage		currentStage();								// throws when there is no stage manager
	static void			currentStage(Stage inStage);
	static MatchStateData& matchStateData();
	static std::vector<MatchData>& GetMatches();					// of the current stage
	static bool			TakeIntroduceStage();						// whether the stage is still to be introduced; asked once

protected:
	void Created() override;

private:
	Stage mStage = Stage::National;
	bool shouldIntroduceStage = false;

	DESCRIBE(StageManager, BASE(BaseBehaviour))
};
