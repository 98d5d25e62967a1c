#pragma once

#include "match/MatchData.h"
#include "ui/panels/StateBase.h"

class CutSceneBase;
class AnimationController;
class LifeCountPanel;
class MatchLogic;
class OutOfKicksPanel;
class PostMatchFailPanel;
class PowerUpPanel;
class UiRoundFail;

/// The state in which one match of the career is played, with its warm-up before the first round. It leads to the result, or
/// shows that the match was failed.
class SinglePlayerLogic : public StateBase
{
public:
	static Event<>& OnSinglePlayerMatchEnded();						// won or failed
	static uint32_t& mPrevHighScore();								// of the match, before it is played
	static bool	pIsFirstWin()										{ return mPrevHighScore() == 0; }
	static int	EnergyCost();										// of the match that is chosen

	void	Initialize()											{ Init(); }
	void	Init() override;
	void	DeInit() override;
	void	DestroyStage();
	void	HandleFail();											// the player has lost, or gives up
	void	DisablePowerUps();
	static bool DidFail();

	/// What the rounds from this one on have collected counts no more.
	static void ResetCollectableUses(int inCurrentRound);

	Ref<MatchLogic> match;
	Ref<LifeCountPanel> lifeCountPanel;
	Ref<OutOfKicksPanel> _OutOfKicksPanel;
	Ref<UiRoundFail> _UiRoundFail;
	Ref<PostMatchFailPanel> failPanel;
	Ref<PowerUpPanel> _PowerUpPanel;
	std::string _CutscenePath = "cutscenes/PfPlayer_Cutscene";

	DESCRIBE(SinglePlayerLogic, BASE(StateBase), match, lifeCountPanel, _OutOfKicksPanel, _UiRoundFail, failPanel, _PowerUpPanel, _CutscenePath)

protected:
	void	OnAwake() override;
	void	Frame() override;

private:
	void	ShowHud(bool inShow);
	static std::string FaultOf(const AssetOf<MatchData>& inMatch);
	void	Leave();
	void	HandleOnStateChange();
	void	HandleOnMatchEnded();
	void	HandleOnLost();
	void	HandleOnGoOn();
	void	OnShowFail(bool inMayGoOn);
	void	HandleOnFirstKick();
	void	HandleOnMovieStart(CutSceneBase& inCutScene);
	void	HandleOnMovieFinished();
	void	MovieStopped();
	Routine	HandleExitGame();
	void	ShowResult();
	Routine	HandleFailGame();

	Ref<AnimationController> mCameraController;						// while the warm-up plays
	bool mMovieForceStopped = false;
	bool mInitialized = false;										// the warm-up is set up
	int mRound = 0;													// that is played
};
