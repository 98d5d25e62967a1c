#pragma once

#include "framework/core/BaseBehaviour.h"

class Body;
class Label;
class ProgressBar;

/// The mana of an ability: goals fill it, each full segment is one use.
class UIAbilityProgressTracker : public BaseBehaviour
{
public:
	static Event<bool, bool>& OnManaFullOrLow();					// one use is stored, two are
	Event<float> OnManaUpdated;										// what the bar shows now

	bool	CanConsumeAbilityAndUse();								// takes a use, if there is one
	float	pTotalMana() const										{ return mTotalMana; }
	void	OnMatchStart();
	void	OnMatchRestarted()										{ OnMatchStart(); }
	void	OnMatchExtended();										// back to what it was before the last shot

	DESCRIBE(UIAbilityProgressTracker, BASE(BaseBehaviour), mAbiltyProgressBar, mLbl0X, mLbl1X, mLbl2X)

protected:
	void	Created() override;
	void	Frame() override;

private:
	void	SetInitialPosition();
	void	CalculateAbilityProgress(bool inNeedAnimation);
	void	SetPowerBarStatus();
	void	OnScenarioStart(const std::string&, bool)				{ CalculateAbilityProgress(false); }
	void	Goal_OnGoal(Ref<Body> inBall);

	std::vector<Ref<ProgressBar>> mAbiltyProgressBar;				// one for each segment
	Ref<Label> mLbl0X, mLbl1X, mLbl2X;								// shown for so many uses

	std::array<float, 3> mAbilityProgress{};						// of each segment, 0 to 100
	float mTotalMana = 100.0f, mLastMana = 100.0f;
	int mCurrentTarget = 1;											// the segment that moves
	bool isReverse = false;
	float mAnimTime = 0.0f;
};
