#pragma once

#include "framework/ioc/Command.h"
#include "ui/messages/GameSignals.h"

/// Asks the player to rate the game after certain numbers of levels, until it was done.
class CmdShowRateUsPopup : public Command
{
public:
	static constexpr const char* PLAYER_RATED = "playerRated";

	DESCRIBE(CmdShowRateUsPopup, TAG(InjectParameter, levelsPlayed), TAG(InjectSignal, mSigShowGenericPopup))

protected:
	void Execute() override;

private:
	bool CanShowRateUsPopup() const;
	void HandleRateUsClicked();

	int levelsPlayed = 0;
	Ref<SigShowGenericPopup> mSigShowGenericPopup;
};
