#pragma once

#include "framework/core/BaseBehaviour.h"

class ProgressBar;

/// The mana of the balls' powers: goals fill it, and a power takes a full bar.
class UIAbilityProgressTracker : public BaseBehaviour
{
public:
	void	OnMatchStart(bool inIsNextRound);						// at least one use is there
	bool	CanConsumeAbilityAndUse();								// takes a use, if there is one
	void	GiveBack()												{ Fill(cUse); }
	void	Fill(float inMana);										// as far as there is room
	float	pTotalMana() const										{ return mTotalMana; }
	bool	pHasUse() const											{ return mTotalMana >= cUse; }

	DESCRIBE(UIAbilityProgressTracker, BASE(BaseBehaviour), mAbiltyProgressBar)

protected:
	void	Created() override;
	void	Frame() override;

private:
	static constexpr float cUse = 100.0f;

	std::vector<Ref<ProgressBar>> mAbiltyProgressBar;				// one for each use that can be stored
	float mTotalMana = cUse, mShownMana = 0.0f;
};
