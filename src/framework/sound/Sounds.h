#pragma once

#include "platform/core/Random.h"

#include <string>
#include <vector>

/// Names of sounds that several parts of the game play.
namespace Sounds
{
	using Names = std::vector<std::string>;

	inline const std::string LockedStage = "Stage_Locked";
	inline const std::string MatchFound = "SFX_Universal_UI_CompetitiveMatch_OpponentFound_01";
	inline const std::string Lose = "Stage_Lose", Win = "Stage_Win";
	inline const std::string CountDown = "Timer_Countdown", TimesUp = "Times_Up";
	inline const std::string FootSound = "Footwear", ClothChange = "SFX-GUI-ClothingChange";
	inline const std::string IceBallUsed = "IceballShatter", BodyHit = "Body_Hit", GlovesHit = "Gloves_Hit", NetHit = "Net_Hit";

	inline const Names LookingGood{"Looking-Good", "Nice-Style"};
	inline const Names MatchWonVOs{"VO_Bravo_2", "VO_Great_Game_7", "VO_Great_Win_6", "VO_Impressive_1", "VO_Nice_Win_1", "VO_Well_Played_12", "VO_What_A_Finish_2"};
	inline const Names MatchLoseVOs{"VO_Good_Effort_8", "VO_Give_It_Another_Go_6", "VO_Try_Again_Mate_1", "VO_Unlucky_6"};

	/// A little higher or lower each time, so that what is heard often isn't the same recording again.
	inline float AnyPitch()											{ return Random::Between(0.96f, 1.04f); }
}
