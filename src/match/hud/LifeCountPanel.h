#pragma once

#include "framework/core/BaseBehaviour.h"

class Anim3D;
class Label;
class ProgressBar;
class TDWidget;
enum class MatchChangeType;

/// A colour of the time bar, for times left from one to the other.
struct TimerBarColorInfo
{
	Color _Color;
	float _FromTime = 0.0f, _ToTime = 0.0f;							// seconds; the first is the higher one

	DESCRIBE(TimerBarColorInfo, _Color, _FromTime, _ToTime)
};

/// What is left in a career match: kicks, or time.
class LifeCountPanel : public BaseBehaviour
{
public:
	void	HandleOnRetake()										{ ++_KicksLeft; }
	void	TakeKick()												{ --_KicksLeft; }		// it counts for the bonus shot
	void	OnExtraKicks(int inShots);
	void	HideCounters();
	void	ShowingWorldTour(bool inStatus, bool inTimePurchased);	// the clock over the pitch, before a timed round begins

	DESCRIBE(LifeCountPanel, BASE(BaseBehaviour), _WarningTime, _LifeAnim, _TimerAnim, _LifeLabel, _TimerColorInfo, _Plate, scoreLabel, _BKGScoreLabel, _TimerText,
		_BKGTimerLabel, _TimerBar, _Thumb, _TimerBarAnim, _KicksLeft, mTimerLabel, METHOD(HideCounters))

protected:
	void	Created() override;
	void	Enabled() override;
	void	Frame() override;

private:
	void	LoadKicks();
	void	HandleOnKick();
	void	HandleOnScenarioStart(const std::string& inScenarioId, bool inClimaxShot);
	void	HandleOnStateChange();
	void	HandleOnMatchChange(MatchChangeType inType);
	void	HandleOnLifeStatus(bool inTimed);
	void	HandleOnTimerUpdate(float inVal, int inCollectedTimer, bool inCollected, bool inWarning);
	void	HandleOnClimaxActivated(bool inStatus)					{ mClimaxActivated = inStatus; }
	void	HandleOnDeinit();
	void	Warn(bool inWarn);
	void	StopTicking();
	void	ColorTimer(Color inColor);

	float _WarningTime = 10.0f;										// seconds left, from which on it warns
	Ref<Anim3D> _LifeAnim, _TimerAnim, _TimerBarAnim;
	Ref<Label> _LifeLabel;
	std::vector<TimerBarColorInfo> _TimerColorInfo;
	Ref<SceneObject> _Plate;										// behind all that is left
	Ref<Label> scoreLabel, _BKGScoreLabel;							// kicks left
	Ref<Label> _TimerText, _BKGTimerLabel;							// seconds left
	Ref<ProgressBar> _TimerBar;
	Ref<TDWidget> _Thumb;											// minutes and seconds
	int _KicksLeft = 0;
	Ref<Label> mTimerLabel;											// "+5"
	bool mIsInWarning = true, mClimaxActivated = false;
};
