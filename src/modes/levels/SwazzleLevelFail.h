#pragma once

#include "player/reports/AdState.h"
#include "ui/messages/GameSignals.h"
#include "ui/panels/GuiPanel.h"

class Label;

/// The screen after a missed kick: skip it for a video, or try the level again.
class SwazzleLevelFail : public GuiPanel
{
public:
	static void Initialize();										// loads it the first time, and shows it
	static Event<>& OnLevelRevive();
	static Event<>& OnLevelRestart();

	// Buttons
	void OnReviveClick()											{ OnSkipShot(); }
	void OnRestartClick();
	void OnLifeClick();												// takes the kick back for a life, or leads to new ones
	void OnHomeClick();
	void OnNoPlayFlowHomeClick()									{ OnHomeClick(); }

	void OnSkipShot();
	void SkipShot();												// without a video
	void Revive();
	void OnClaimRevive(AdState inState);
	static bool IsItLastShot();										// then a skip is one of the whole level

	DESCRIBE(SwazzleLevelFail, BASE(GuiPanel), mlbLevelNo, mlbTotalScore, mlbNoRevives, mLblMotivationalFact, mLblSkip, mVideoIcon, mTransformRevive, _GoesOn, _Repeats, _StartsAnew, _BesideSkip,
		TAG(InjectSignal, _SigOnFTUE), TAG(InjectSignal, mSigSendCustomEventPlumvane),
		METHOD(OnReviveClick), METHOD(OnLifeClick), METHOD(OnRestartClick), METHOD(OnHomeClick))

protected:
	void OnHidden() override										{ TellTutorial("FTUE_RETRY_CLOSE"); }
	void OnAnimInComplete() override;
	void OnLocalize() override;

private:
	void SetUp();
	void ShowButtons(int inLives) const;
	void TellTutorial(const char* inStep) const;
	void OnReviveUpdated(int inLives);
	void OnClaimSkipShot(AdState inState);
	void OnClaimSkipLevel();
	void Leave();													// back to the match
	static void CompleteTutorial();

	Ref<Label> mlbLevelNo, mlbTotalScore, mlbNoRevives, mLblMotivationalFact, mLblSkip;
	Ref<SceneObject> mVideoIcon;
	Ref<SceneObject> mTransformRevive;								// the tutorial points at it
	std::vector<Ref<SceneObject>> _GoesOn;							// buttons that lead back to the match
	std::vector<Ref<SceneObject>> _Repeats, _StartsAnew;			// with a life for the kick, and without
	Ref<SceneObject> _BesideSkip;									// in the middle where nothing can be skipped
	Ref<SigOnFTUE> _SigOnFTUE;
	Ref<SigSendCustomEventPlumvane> mSigSendCustomEventPlumvane;
};
