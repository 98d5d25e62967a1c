#include "modes/rush/VraskPreMatchPanel.h"

#include "framework/util/TextExtensions.h"
#include "match/MatchStateData.h"
#include "match/StageManager.h"
#include "match/hud/CountDown.h"
#include "platform/core/Text.h"
#include "platform/ui/Button.h"
#include "platform/ui/Label.h"
#include "platform/ui/Localization.h"

REGISTER(VraskPreMatchPanel)
REGISTER(VraskTimerPanel)

static constexpr int cLastSeconds = 10;								// are red

static std::string Record(int inBest)								{ return Localization::Text("best") + " " + Korvath::ToUSNumber(inBest); }

void VraskPreMatchPanel::Started()
{
	playButton->mClicks.Add(*this, [this] { OnPlayClicked(); });
	retryButton->mClicks.Add(*this, [this] { OnFinishClicked(); });
}

void VraskPreMatchPanel::SetData(bool inCanPlay, const std::string&, int inRetryPrice)
{
	canPlayPanel->pActive(inCanPlay);
	cantPlayPanel->pActive(!inCanPlay);
	_About->pActive(!_Score->pActive());
	_Again->pActive(!inCanPlay && !_Score->pActive());
	retryPriceLabel->pText(std::to_string(inRetryPrice));
	UpdateUI();
}

void VraskPreMatchPanel::SetReady(bool inIsReady)
{
	for (const Ref<Button>& button : {playButton, retryButton})
		button->pEnabled(inIsReady);
}

void VraskPreMatchPanel::SetTimeSpan(TimeSpan inTimeSpan)
{
	_timeSpan = inTimeSpan;
	UpdateUI();
}

void VraskPreMatchPanel::SetScore(int inScore, int inBest, int inCash)
{
	_Score->pActive(true);
	CountLabelAnimator::Count(*_ScoreLabel, {inScore, 0, "N0"});
	_BestLabel->pText(Record(inBest));
	_Cash->pObject().pActive(inCash > 0);
	_Cash->pText("+" + std::to_string(inCash));
}

void VraskPreMatchPanel::SetRecord(int inBest)
{
	const std::string record = inBest > 0 ? "\n" + Record(inBest) : "";
	_Again->Get<Label>()->pText(Localization::Text("rush_again") + record);
}

void VraskPreMatchPanel::UpdateUI()
{
	countdownLabel->pText(Format("{0:D2}:{1:D2}:{2:D2}", _timeSpan.Hours(), _timeSpan.Minutes(), _timeSpan.Seconds()));
}

void VraskTimerPanel::Frame()
{
	GuiPanel::Frame();
	const MatchStateData& match = StageManager::matchStateData();
	const int left = std::max(static_cast<int>(std::ceil(match.TimeRemaining())), 0);
	_Goals->pText(std::to_string(match.goals()));
	if (std::exchange(mShown, left) == left)
		return;
	_Time->pText(Format("{0}:{1:D2}", left / 60, left % 60));
	_Time->pColor(left <= cLastSeconds ? Color::FromHex(0xFF5A4A) : Color());
}
