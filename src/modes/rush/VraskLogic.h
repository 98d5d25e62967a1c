#pragma once

#include "ui/panels/StateBase.h"

class MatchLogic;
class PauseMenu;
class ShotFeedbackPanel;
class VraskPreMatchLogic;
class VraskTimerPanel;

/// The state "Vrask": as many free kicks as the player manages before the clock runs out.
class VraskLogic : public StateBase
{
public:
	static Ref<VraskLogic> Instance();								// the last one, or none

	void	Init() override;
	void	DeInit() override;

	void	ConnectionLost();										// ends the match soon
	void	HandleExitGame();										// to the state before the match

	Ref<MatchLogic> match;
	Ref<VraskPreMatchLogic> _VraskPreMatchLogic;
	bool _NewRankAchieved = false;

	DESCRIBE(VraskLogic, BASE(StateBase), match, _PauseMenu, _VraskPreMatchLogic, _TimerPanel)

protected:
	void	OnAwake() override;

private:
	void	MakeMatch();
	void	LoadFeedbackPanel();
	void	LoadVraskTimerPanel();
	void	HandleStageLoaded();
	void	HandleOnKick();
	void	HandleOnGoal(class ScenarioLogic&, float, Vec2, int);
	void	HandleOnMiss(class ScenarioLogic&);
	void	HandleOnMatchEnded();
	int		CashPerGoal() const;
	void	Listen(bool inListens);

	Ref<PauseMenu> _PauseMenu;
	Ref<VraskTimerPanel> _TimerPanel;
	Ref<ShotFeedbackPanel> mShotFeedBackPanel;
};
