#include "match/hud/PostMatchPanel.h"

#include "framework/core/TarrowFSM.h"
#include "match/OfflineServerCalculations.h"
#include "match/SinglePlayerLogic.h"
#include "match/StageManager.h"
#include "match/hud/CountDown.h"
#include "match/hud/EffectsPanel.h"
#include "match/hud/LevelCompletePanel.h"
#include "match/hud/ShotFeedbackPanel.h"
#include "match/quests/QuestManager.h"
#include "platform/animation/Tween.h"
#include "platform/core/Text.h"
#include "platform/ui/Layout.h"
#include "platform/ui/Localization.h"
#include "ui/panels/ScreenParts.h"

REGISTER(PostMatchPanel)

void PostMatchPanel::OnShown()
{
	GuiPanel::OnShown();
	const int match = StageManager::currentMatch();
	const Ref<QuestManager> quests = QuestManager::Instance();
	const int score = quests ? quests->GetTotalScenarioScore() : 0;
	_Banner->UpdateText(Format("{0} {1:00}", Localization::Text("level"), match + 1));
	_Effects->Show(false);
	_Effects->ShowLevelWonEffects();
	if (_Score)
		CountLabelAnimator::Count(*_Score, {score, 0, "0000"});		// as in the match
	WriteText(_Stars, std::to_string(quests ? quests->GetAllStars() : 0));
	ShowPart(_StarsPart, quests && quests->AsksForStars());
	if (_Numbers)
		_Numbers->LayOutLater();
	ShowPart(_Best, !SinglePlayerLogic::pIsFirstWin() && score > static_cast<int>(SinglePlayerLogic::mPrevHighScore()));

	const CareerPrize& prize = OfflineServerCalculations::Prize();
	WriteText(_Cash, "+" + std::to_string(prize.mCash));
	if (_Cash)
		ShowPart(_Cash->pObject().pParent(), prize.mCash > 0);
	ShowPart(_NewLevel, prize.mHasNewLevel);
	if (_NewLevel && prize.mHasNewLevel)
		ShotFeedbackPanel::Replay(Tween::On(*_NewLevel));			// when the bar is full; it then begins anew, with the next number
	WriteText(_Experience, Format("+{0} XP", prize.mExperience));

	const std::vector<Value> balls = StageManager::GetProgress(match).matchBalls;
	for (size_t i = 0; i < _Balls.size(); ++i)
		ShowPart(_Balls[i], i < balls.size() && balls[i].AsBool());
}

void PostMatchPanel::OnContinue()
{
	if (const Ref<TarrowFSM> machine = TarrowFSM::pInstance())
		machine->ChangeState(States::CareerMap);
}
