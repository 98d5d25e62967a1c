#pragma once

#include "platform/data/DataAsset.h"

/// Points by zone and the rules of the combo: "configassets/ScoringSystem".
class ScoringSetup : public DataAsset
{
public:
	struct PointsAndComboFill
	{
		int _Points = 0;
		int _PercentageValueForPoints = 0;
		float _ComboProgress = 0.0f;								// what a goal there adds to the combo
		DESCRIBE(PointsAndComboFill, _Points, _PercentageValueForPoints, _ComboProgress)
	};
	std::vector<PointsAndComboFill> _ScorePoints;					// none, inner, middle, outer
	int _MaxCombo = 1;
	int _SecondsToMultiplyForComboClimaxShot = 0;
	int _PenaltyComboReduction = 0;									// steps lost on a miss

	DESCRIBE(ScoringSetup, _ScorePoints, _MaxCombo, _SecondsToMultiplyForComboClimaxShot, _PenaltyComboReduction)
};

/// The multiplier that goals in a row build up. Goals fill a progress; the goal after a full step counts more.
class ScoringSystem
{
public:
	/// Takes over the settings and the zones' points.
	static void	LoadScoreSetup();
	static void	Use(const AssetOf<ScoringSetup>& inSetup);
	static const ScoringSetup* pScoreSetup();						// none until loaded
	static int	GetMaxComboAllowed();

	void	OnKick();												// from now on another shot can be taken back
	int		OnGoal(int inZone);										// gives its multiplier
	void	OnMiss();
	void	OnShotRetake();											// as before the last kick
	void	SetComboBonus(float inPercentage)						{ if (inPercentage > 0.0f) mComboBonus = inPercentage; }
	void	ResetToDefault()										{ *this = {}; }

	int		pCurrentMultiplier() const								{ return mCurrentMultiplier; }
	void	pCurrentMultiplier(int inValue)							{ mCurrentMultiplier = inValue; }
	float	pMultiplierInProgress() const							{ return mMultiplierInProgress; }
	void	pMultiplierInProgress(float inValue)					{ mMultiplierInProgress = inValue; }

private:
	bool	HasStep() const											{ return mMultiplierInProgress - static_cast<float>(mCurrentMultiplier) >= 1.0f; }

	int mCurrentMultiplier = 1, mPreviousMultiplier = 1;
	float mMultiplierInProgress = 1.0f, mPreviousShotMultiplayerProgress = 0.0f;
	float mComboBonus = 0.0f;										// percent on what goals add
};
