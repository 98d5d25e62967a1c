#include "match/quests/UiTargetObjective.h"

#include "gameplay/goal/Goal.h"
#include "gameplay/scenario/ScenarioLogic.h"
#include "match/MatchLogic.h"
#include "match/MatchStateData.h"
#include "match/StageManager.h"
#include "match/quests/QuestManager.h"
#include "match/quests/RoundObjectives.h"
#include "platform/core/Text.h"
#include "platform/core/Time.h"
#include "platform/ui/Label.h"
#include "platform/ui/Layout.h"
#include "platform/ui/Localization.h"
#include "platform/ui/ProgressBar.h"
#include "platform/ui/Sprite.h"
#include "ui/motion/Anim3D.h"
#include "ui/panels/ScreenParts.h"
#include "ui/panels/TDWidget.h"

REGISTER(UiTargetObjective)

namespace
{
	constexpr float cMulliganDelay = 0.2f;							// seconds until a retaken shot is off the record

	void Play(const Ref<TDWidget>& ioWidget, const std::string& inName)
	{
		if (ioWidget)
			ioWidget->PlayAnim(inName);
	}

	/// A match without objectives shows the sum of its shots.
	int TotalScore()
	{
		const Ref<QuestManager> quests = QuestManager::Instance();
		if (quests && quests->pCurrentQuest())
			return quests->GetTotalScenarioScore();
		int sum = 0;
		for (const ScenarioScoreRecord& shot : StageManager::matchStateData().matchScoreRecord.scenarioScores)
			sum += shot.score;
		return sum;
	}

	float Part(int inDone, int inAll)								{ return inAll > 0 ? static_cast<float>(inDone) / static_cast<float>(inAll) : 0.0f; }
}

void UiTargetObjective::Started()
{
	if (_ScenarioLogic)
		_ScenarioLogic->OnScenarioComplete.AddOnce(*this, &UiTargetObjective::HandleOnScenarioComplete);
	MatchLogic::StageLoaded().Add(*this, &UiTargetObjective::HandleOnStageLoaded);
	if (_GridObjective)
		_GridObjective->LayOutLater();
	UpdateUI(true);
	for (const Ref<TDWidget>& ball : {_FirstBallWidget, _SecondBall, _ThirdBall})
		if (ball)
			ball->SetVisibility(true);
}

void UiTargetObjective::Enabled()
{
	ShowPart(_StreakBonusWidget, false);
	if (_TitlePanel)
		_TitlePanel->pText(Localization::Text(_TitleText) + " :");
	Goal::OnGoal().AddOnce(*this, &UiTargetObjective::HandleGoal);
	MatchLogic::OnDeinit().AddOnce(*this, &UiTargetObjective::HandleOnDeinit);
	if (_GridObjective)
		_GridObjective->LayOutLater();
	UpdateObjectives(false);
}

void UiTargetObjective::OnShown()
{
	GuiPanel::OnShown();
	StageManager::matchStateData().OnChange.AddOnce(*this, &UiTargetObjective::HandleOnStateChange);
}

void UiTargetObjective::OnHidden()
{
	StageManager::matchStateData().OnChange.Remove(*this, &UiTargetObjective::HandleOnStateChange);
}

/// A match begins with its own score, not by counting down the last one.
void UiTargetObjective::HandleOnStageLoaded()
{
	if (StageManager::CurrentMatchType() != MatchType::Career)
		mSlots = {};
	UpdateUI(false);
	mIncrementalScore = mCurrentScore;
}

void UiTargetObjective::HandleOnDeinit()
{
	Goal::OnGoal().Remove(*this, &UiTargetObjective::HandleGoal);
}

void UiTargetObjective::SetObjectives(int inGoals, int inScores, int inStarsCollected, const std::vector<QuestCollectData>& inData)
{
	pObject().pActive(true);
	mSlots = {};
	ShowPart(_PowerShot, false);

	const Ref<QuestManager> quests = QuestManager::Instance();
	ShowPart(_RoundWiget, quests && quests->IsRoundBasedLevel());
	if (_RoundWiget)
		_RoundWiget->SetText(std::to_string(StageManager::pCurrentRound() + 1));

	size_t next = 0;
	const auto add = [&](Kind inKind, int inTarget, const std::string& inIcon, CollectibleType inType = {}) {
		if (inTarget <= 0 || next >= mSlots.size())
			return;
		mSlots[next] = {inKind, inType, inTarget, inTarget};
		if (next < _TableObjectives._Objectives.size())
		{
			const Ref<TDWidget> widget = _TableObjectives._Objectives[next];
			ShowPart(widget, true);
			if (widget)
				widget->SetSprite(inIcon, !inIcon.empty());
		}
		++next;
	};
	add(Kind::Goals, inGoals, _GoalSpriteName);
	add(Kind::Score, inScores, _ScoreSpriteName);
	add(Kind::Stars, inStarsCollected, _StartsSpriteName);
	for (const QuestCollectData& item : inData)
		add(Kind::Items, item.collectCount, quests ? quests->GetIconPath(item.collectibleType) : std::string(), item.collectibleType);

	if (_GridObjective)
		_GridObjective->LayOutLater();
	UpdateUI(true);
}

UiTargetObjective::Progress UiTargetObjective::ProgressOf(const Slot& inSlot) const
{
	const Ref<QuestManager> quests = QuestManager::Instance();
	if (!quests)
		return {inSlot.mTarget, 0.0f};
	const auto progress = [](int inDone, int inAll) { return Progress{inAll - inDone, Part(inDone, inAll)}; };
	switch (inSlot.mKind)
	{
		case Kind::Goals:	return progress(StageManager::matchStateData().goals(), quests->GetGoalsToMake());
		case Kind::Score:	return progress(quests->GetScore(), inSlot.mTarget);
		case Kind::Stars:	return progress(quests->GetStarsCollectedCount(), quests->GetStarsToCollectCount());
		case Kind::Items:
			if (const std::vector<QuestCollectData>* items = quests->GetItemsCollectedCount())
				for (const QuestCollectData& item : *items)
					if (item.collectibleType == inSlot.mType)
						return progress(item.mCollectCount, item.collectCount);
			break;
		case Kind::None:	break;
	}
	return {};
}

void UiTargetObjective::UpdateObjectives(bool inPlayAnims)
{
	const std::array fillers{_ObjectiveFiller1, _ObjectiveFiller2, _ObjectiveFiller3};
	for (size_t i = 0; i < mSlots.size() && i < _TableObjectives._Objectives.size(); ++i)
	{
		Slot& slot = mSlots[i];
		const Ref<TDWidget> widget = _TableObjectives._Objectives[i];
		const bool isUsed = slot.mKind != Kind::None;
		ShowPart(widget, isUsed);
		if (!isUsed)
			continue;

		const Progress progress = ProgressOf(slot);
		const bool complete = progress.mMissing <= 0;
		if (widget)
			widget->SetText(slot.mKind == Kind::Goals ? GoalsInWords(progress.mMissing) : slot.mKind == Kind::Score ? PointsInWords(progress.mMissing)
				: std::to_string(progress.mMissing), !complete);
		if (fillers[i])
		{
			fillers[i]->pFillAmount(complete ? 1.0f : progress.mPart);
			fillers[i]->pColor(complete ? Color{0.0f, 1.0f, 0.0f} : Color{1.0f, 0.0f, 0.0f});
		}
		if (i < _TableObjectives._ObjectiveComplete.size() && _TableObjectives._ObjectiveComplete[i])
			_TableObjectives._ObjectiveComplete[i]->pObject().pActive(complete);
		if (complete && inPlayAnims && !std::exchange(slot.mCompleted, true) && widget && widget->_Sprite)
			if (const Ref<Anim3D> anim = widget->_Sprite->Get<Anim3D>())
				anim->Play("pop");
	}
	if (_GridObjective)
		_GridObjective->LayOutLater();
}

void UiTargetObjective::UpdateUI(bool inPlayAnims)
{
	if (const int score = TotalScore(); score != mCurrentScore)
	{
		mIncrementalScore = std::exchange(mCurrentScore, score);
		mCountingSince = Time::pGame();
	}
	UpdateObjectives(inPlayAnims);
	UpdateScoreBar();
}

void UiTargetObjective::UpdateScoreBar()
{
	if (mBallScoreRange.size() != mBallReached.size())
		return;
	const std::array completed{_FirstBallCompletedWidget, _SecondBallCompleted, _ThirdBallCompleted};
	size_t step = 0;
	while (step < 2 && mCurrentScore > mBallScoreRange[step])
		++step;
	if (_Bar)
		_Bar->pValue(Part(mCurrentScore, mBallScoreRange[step]) * 0.33f + 0.33f * static_cast<float>(step));
	for (size_t i = 0; i < mBallReached.size(); ++i)
		if (mCurrentScore >= mBallScoreRange[i] && !std::exchange(mBallReached[i], true))
			Play(completed[i], "popIn");
}

void UiTargetObjective::Frame()
{
	GuiPanel::Frame();
	const float part = _ScoreTimer > 0.0f ? (Time::pGame() - mCountingSince) / _ScoreTimer : 1.0f;
	if (_Score)
		_Score->pText(Format("{0:0000}", static_cast<int>(Blend(static_cast<float>(mIncrementalScore), static_cast<float>(mCurrentScore), part))));
}

int UiTargetObjective::StarsSlot() const
{
	const auto found = std::ranges::find(mSlots, Kind::Stars, &Slot::mKind);
	return found == mSlots.end() ? -1 : static_cast<int>(found - mSlots.begin());
}

void UiTargetObjective::PlayCollectAnim(int inSlot)
{
	if (inSlot < 0 || inSlot >= std::ssize(_TableObjectives._Objectives))
		return;
	const Ref<TDWidget> widget = _TableObjectives._Objectives[static_cast<size_t>(inSlot)];
	if (const Ref<Anim3D> anim = widget && widget->_Sprite ? widget->_Sprite->Get<Anim3D>() : Ref<Anim3D>())
		anim->Play("Collect");
}

void UiTargetObjective::HandleGoal(Ref<Body>)
{
	if (mSlots[0].mKind == Kind::Goals && mSlots[0].mLeft > 0)
	{
		--mSlots[0].mLeft;
		PlayCollectAnim(0);
	}
	UpdateUI(true);
}

void UiTargetObjective::HandleOnScenarioComplete(ScenarioLogic&, bool inClimaxShot, bool)
{
	if (inClimaxShot && _PowerShot)
	{
		_PowerShot->pObject().Call("Play", "Out");
		CallLater(_PowerShotWidgetDelay, Callback<>(*this, [this] { ShowPart(_PowerShot, false); }));
	}
	UpdateUI(false);
}

void UiTargetObjective::HandleOnStateChange(MatchChangeType inType)
{
	if (inType == MatchChangeType::Mulligan)
		CallLater(cMulliganDelay, Callback<>(*this, [this] { UpdateUI(false); }));
}

void UiTargetObjective::OnStarCollected(int inValue)
{
	const Ref<QuestManager> quests = QuestManager::Instance();
	if (quests && inValue > 0 && quests->GetStarsCollectedCount() < quests->GetStarsToCollectCount())
		PlayCollectAnim(StarsSlot());
}

void UiTargetObjective::OnAnimDone(UiAnim& inAnim, const std::string& inAnimName)
{
	GuiPanel::OnAnimDone(inAnim, inAnimName);
	if (EqualsIgnoringCase(inAnimName, "Stars"))
		PlayCollectAnim(StarsSlot());
}

void UiTargetObjective::OnCollect(CollectibleType inTypeCollected)
{
	bool changed = false;
	for (size_t i = 0; i < mSlots.size(); ++i)
		if (Slot& slot = mSlots[i]; slot.mKind == Kind::Items && slot.mType == inTypeCollected && slot.mLeft > 0)
		{
			--slot.mLeft;
			PlayCollectAnim(static_cast<int>(i));
			changed = true;
		}
	if (changed)
		UpdateObjectives(false);
}

Routine UiTargetObjective::OnStarsShown()
{
	const int slot = StarsSlot();
	if (slot < 0 || slot >= std::ssize(_ObjIncrementalStar))
		co_return;
	const Ref<Anim3D> star = _ObjIncrementalStar[static_cast<size_t>(slot)];
	for (; star && mStarsCollected > 0; --mStarsCollected)
	{
		SceneObject& copy = SceneObject::Copy(star->pObject(), star->pObject().pParent());
		copy.pActive(true);
		copy.Get<Anim3D>()->Play("Stars");
		co_await Seconds{_IncrementalStarsDelay};
	}
}

void UiTargetObjective::HandleOnClimaxActivated(bool inStatus)
{
	if (!inStatus)
		return;
	CallLater(_PowerShotWidgetDelay, Callback<>(*this, [this] {
		ShowPart(_PowerShot, true);
		if (_PowerShot)
			_PowerShot->pObject().CallDown("Play", "BonusIn");
	}));
}

void UiTargetObjective::SetStreakBonusSprite()
{
	if (!_StreakBonusWidget || !_ScenarioLogic)
		return;
	const int streak = _ScenarioLogic->GetStreakBonus();
	const std::array names{&_2xSpriteName, &_3xSpriteName, &_4xSpriteName, &_5xSpriteName, &_ComboSpritename};
	if (streak >= 3)
		_StreakBonusWidget->SetSprite(*names[static_cast<size_t>(std::min(streak, 7) - 3)]);
	_StreakBonusWidget->PlayAnim(_ComboAnimName);
}

void UiTargetObjective::ResetShields()
{
	if (StageManager::pCurrentRound() != 0 || mCurrentScore != 0)
		return;
	mBallReached = {};
	for (const Ref<TDWidget>& ball : {_FirstBallCompletedWidget, _SecondBallCompleted, _ThirdBallCompleted})
		Play(ball, "popOut");
}
