#pragma once

#include "modes/levels/CareerModeLevel.h"
#include "modes/levels/UICareerModeRound.h"
#include "player/reports/AdState.h"
#include "ui/messages/GameSignals.h"
#include "ui/panels/GuiPanel.h"

class Button;
class CareerModeMatch;
class UICareerPostMatch;
struct CareerModeContinue;

/// Offers to go on after a lost round: again from the round or from the start for energy, or with more kicks or time for gold
/// or a video.
class UICareerModePostMatchFail : public GuiPanel
{
public:
	void	Initialize(AssetOf<CareerModeLevel> inLevel, const UICareerModeRound::Progress& inObjectiveProgress, CareerModeMatch& inCareerModeMatch, UICareerPostMatch& inUICareerPostMatch);

	void	OnRestartRoundClicked();
	void	OnRestartLevelClicked();
	void	OnExtraTimeOrShotClicked();
	void	OnVideoButtonClicked();
	void	OnCloseButtonClicked();

	DESCRIBE(UICareerModePostMatchFail, BASE(GuiPanel), mSingleRound, mMultipleRoundPrefab, mMultipleRoundParent, mRoundLevelButtonParent, mLevelBadge, mContinueGoldCost,
		mContinueExtraTimeOrShot, mRestartRoundEnergyCost, mRestartLevelEnergyCost, continueAdWatch, mBtnRestartRound, mBtnWatchVideo,
		TAG(InjectSignal, mSigShowGenericPopup), METHOD(OnRestartRoundClicked), METHOD(OnRestartLevelClicked), METHOD(OnExtraTimeOrShotClicked),
		METHOD(OnVideoButtonClicked), METHOD(OnCloseButtonClicked))

private:
	void	Fill();
	void	ShowOffers(bool inIsShotBased);
	bool	IsShotBased() const;
	void	Restart(int inRound);
	CareerModeContinue Extension(int inShots, int inSeconds) const;
	void	HandleOnVideo(AdState inState);
	void	Leave();												// the match goes on

	Ref<UICareerModeRound> mSingleRound, mMultipleRoundPrefab;
	Ref<Grid> mMultipleRoundParent, mRoundLevelButtonParent;
	Ref<Label> mLevelBadge, mContinueGoldCost, mContinueExtraTimeOrShot, mRestartRoundEnergyCost, mRestartLevelEnergyCost, continueAdWatch;
	Ref<SceneObject> mBtnRestartRound;
	Ref<Button> mBtnWatchVideo;
	Ref<SigShowGenericPopup> mSigShowGenericPopup;

	AssetOf<CareerModeLevel> mCurrentCareerModeLevel;
	UICareerModeRound::Progress mObjectiveProgress;
	int mCurrentRound = 0;											// that was lost, counted from 0
	Ref<CareerModeMatch> mCareerModeMatch;
	Ref<UICareerPostMatch> mUICareerPostMatch;
};

/// Holds what comes after a career match, and leads back.
class UICareerPostMatch : public GuiPanel
{
public:
	void	HideAndGoToLevelSelection();
	void	HideAndGoToMainScreen();								// and to the chapters
	Ref<UICareerModePostMatchFail> pUICareerModePostMatchFail() const	{ return mUICareerModePostMatchFail; }

	DESCRIBE(UICareerPostMatch, BASE(GuiPanel), mUICareerModePostMatchFail, METHOD(HideAndGoToLevelSelection), METHOD(HideAndGoToMainScreen))

private:
	Ref<UICareerModePostMatchFail> mUICareerModePostMatchFail;
};

/// Shows over the pitch what the round that begins asks for.
class UICareerModeInGameRound : public GuiPanel
{
public:
	Ref<UICareerModeRound> _UICareerModeRound;

	DESCRIBE(UICareerModeInGameRound, BASE(GuiPanel), _UICareerModeRound)
};
