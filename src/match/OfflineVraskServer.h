#pragma once

#include "match/RandomVrask.h"
#include "platform/core/Callback.h"
#include "player/profile/PostVraskUserData.h"

class MatchScoreRecord;

/// A match of the timed mode.
struct VraskData
{
	RandomVrask randomVrask;
	DESCRIBE(VraskData, randomVrask)
};

/// Makes the matches of the timed mode on the device, and keeps the best score.
///
/// The free kicks and the best score stay until the next counted match may be played; then others are drawn.
class OfflineVraskServer
{
public:
	static constexpr const char* cNextPlayTime = "NextPlayTime";	// in the profile, once one was played

	static OfflineVraskServer& Instance();
	static double SecondsToFreeRun();								// 0: it costs nothing now
	static void	CountFreeRun();										// the next one takes its time
	void		GetVraskdData(const Callback<const VraskData&>& inCallback);	// at once; the matches of all stages must be there
	void		MatchFinish(const Callback<bool, const std::vector<PostVraskUserData>&>& inCallback, const MatchScoreRecord& inRecord) const;
	int			SaveBestScore(int inNewScore) const;				// gives the best one
	static int	BestScore();										// with the free kicks of now; 0: none yet

private:
	static RandomVrask CreateRandomVraskMatch(int inSeed);
};
