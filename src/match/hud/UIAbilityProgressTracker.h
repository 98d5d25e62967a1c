#pragma once

#include "framework/core/BaseBehaviour.h"

class Body;
class Label;
class ProgressBar;

/// The mana of the balls' powers: goals fill it, and each full segment is one use.
class UIAbilityProgressTracker : public BaseBehaviour
{
public:
	static Event<bool, bool>& OnManaFullOrLow();					// one use is stored, two are
	Event<float> OnManaUpdated;										// the bars show it all

	void	OnMatchStart();
	void	OnMatchRestarted()										{ OnMatchStart(); }
	void	OnMatchExtended();										// by a round: what is there stays, and is enough for a use
	bool	CanConsumeAbilityAndUse();								// takes a use, if there is one
	void	GiveBack()												{ Fill(cUse); }
	void	Restore(float inMana)									{ mTotalMana = inMana; CalculateAbilityProgress(true); }
	float	pTotalMana() const										{ return mTotalMana; }

	static constexpr float cUse = 100.0f;

	DESCRIBE(UIAbilityProgressTracker, BASE(BaseBehaviour), mAbiltyProgressBar, mLbl0X, mLbl1X, mLbl2X)

protected:
	void	Created() override;
	void	Frame() override;

private:
	void	CalculateAbilityProgress(bool inNeedAnimation);
	void	ShowBars();
	void	SetPowerBarStatus();
	void	Goal_OnGoal(Ref<Body> inBall);
	void	Fill(float inMana);										// as far as there is room

	static constexpr int cSegments = 2;

	std::vector<Ref<ProgressBar>> mAbiltyProgressBar;				// of the segments in turn, as often as they are shown
	Ref<Label> mLbl0X, mLbl1X, mLbl2X;								// shown for so many uses, where the bars leave it open
	float mTotalMana = cUse, mLastMana = 0.0f;						// the bars show the last one
	float mRested = 0.0f;											// seconds for which they show all
};
