#pragma once

#include "platform/core/Dates.h"
#include "ui/panels/GuiPanel.h"

class Button;
class Label;

/// What stands before a rush: play, or pay for another one before its time has come.
class VraskPreMatchPanel : public GuiPanel
{
public:
	void SetData(bool inCanPlay, const std::string& inRewardId, int inRetryPrice);
	void SetReady(bool inIsReady);									// false: there is nothing to play
	void SetTimeSpan(TimeSpan inTimeSpan);							// until the next free one
	void SetScore(int inScore, int inBest, int inCash);				// of the last one, and what it has brought
	void HideScore()												{ _Score->pActive(false); }
	void SetRecord(int inBest);										// that another one is to beat; 0: there is none
	void UpdateUI();

	void OnClose()													{ OnCloseClicked(); }

	Event<> OnPlayClicked, OnFinishClicked, OnCloseClicked;			// to play; to play again at once

	DESCRIBE(VraskPreMatchPanel, BASE(GuiPanel), playButton, retryButton, retryPriceLabel, countdownLabel, itemList, canPlayPanel, cantPlayPanel, _Score, _ScoreLabel,
		_BestLabel, _Cash, _About, _Again, METHOD(OnClose))

protected:
	void Started() override;

private:
	Ref<Button> playButton, retryButton;
	Ref<Label> retryPriceLabel, countdownLabel;
	Ref<SceneObject> itemList;
	Ref<SceneObject> canPlayPanel, cantPlayPanel;
	Ref<SceneObject> _Score;										// shown after a rush
	Ref<SceneObject> _About, _Again;								// what the free one and another one are for, where no score stands
	Ref<Label> _ScoreLabel, _BestLabel, _Cash;

	TimeSpan _timeSpan;
};

/// The clock and the goals of a rush, over the pitch.
class VraskTimerPanel : public GuiPanel
{
public:
	DESCRIBE(VraskTimerPanel, BASE(GuiPanel), _Time, _Goals)

protected:
	void Frame() override;

private:
	Ref<Label> _Time, _Goals;
	int mShown = -1;												// seconds
};
