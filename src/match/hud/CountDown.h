#pragma once

#include "ui/panels/GuiPanel.h"

class Anim3D;
class Label;
class TDWidget;
class Timer;

/// Counts down before a timed round, and tells when its time is up.
class CountDown : public GuiPanel
{
public:
	void	ShowCountDown();
	void	CountdownAnimHide();									// by the end of each step's animation
	void	ShowTimesUp();
	bool	IsCountingDown() const									{ return mCountDown > 0; }
	void	Stop();													// says no more

	Event<>	OnCountDownStart, OnCountDownDone, OnTimesUpDone;

	DESCRIBE(CountDown, BASE(GuiPanel), _CountdownSprites, _TimesUp, _Sprite, _Anim, METHOD(ShowCountDown), METHOD(CountdownAnimHide), METHOD(ShowTimesUp))

protected:
	void	Started() override;
	void	Frame() override;

private:
	void	ShowStep();

	std::vector<std::string> _CountdownSprites;						// the last one comes first
	Ref<SceneObject> _TimesUp;
	Ref<TDWidget> _Sprite;
	Ref<Anim3D> _Anim;

	int mCountDown = 0;												// steps left
	float mTimesUp = 0.0f;											// seconds that the display still shows
	std::string mLastSpriteName = "0";
};

/// From one number to another, as text in a format.
struct CountLabelData
{
	int targetCount = 0, startCount = 0;
	std::string stringFormat;										// "0000"
};

/// Lets a label count, with a tick for each step, once it is seen.
class CountLabelAnimator : public BaseBehaviour
{
public:
	static void Count(Label& inLabel, const CountLabelData& inData);

	void	StartCountAnimation(const CountLabelData& inData, float inDuration, Callback<> inOnAnimationFinished = {});

	int		pTargetCount() const									{ return mData.targetCount; }
	int		pStartCount() const										{ return mData.startCount; }
	int		pCurrentCount() const									{ return _curCount; }
	bool	pHasFinished() const									{ return _hasFinished; }

	Ref<Label> countLabel;

	DESCRIBE(CountLabelAnimator, BASE(BaseBehaviour), countLabel)

protected:
	void	Frame() override;
	void	Disabled() override;

private:
	CountLabelData mData;
	Callback<> _onAnimationFinished;
	int _curCount = 0;
	float _duration = 0.0f, mElapsed = 0.0f;						// real seconds
	bool _hasFinished = true;
};

/// A bar that becomes shorter while its timer runs.
class TimerVis : public BaseBehaviour
{
public:
	void	StartTimer(float inTime);								// seconds
	void	Show();
	void	Hide();
	void	Reset();
	float	scale() const											{ return pTransform().pLocalScale().x; }
	void	scale(float inScale);

	Ref<class Widget> back, front;
	Ref<Timer> timer;
	float min = 0.0f, max = 1.0f;									// scales of the empty and of the full bar

	DESCRIBE(TimerVis, BASE(BaseBehaviour), back, front, timer, min, max)

protected:
	void	Created() override;
	void	Frame() override;
};
