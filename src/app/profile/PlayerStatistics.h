#pragma once

#include "framework/core/BaseBehaviour.h"

class MatchLogic;

/// Counts the player's shots, goals and matches, and keeps them with the profile.
///
/// Screens read them from his record, which is empty at the start: nobody but this device fills it.
class PlayerStatistics : public BaseBehaviour
{
public:
	/// Into the record: name, level, trophies, what was counted, and how well his ball flies.
	static void	FillRecord();
	static void	AddBallExperience(int inAmount);					// for an upgraded ball; stored by the next `UserData::Save`
	static void	SetPlayerName(const std::string& inName);			// and stores it
	static void	SetPicture(const std::string& inName);				// of the bundle "avatars"; and stores it

	DESCRIBE(PlayerStatistics, BASE(BaseBehaviour), mMatchLogic)

protected:
	void		Created() override;
	void		Started() override;

private:
	void		HandleOnVersusEnded();

	Ref<MatchLogic> mMatchLogic;
};
