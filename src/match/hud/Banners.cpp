#include "match/hud/Banners.h"

#include "avatar/figure/PrototypePlayer.h"
#include "framework/sound/AudioController.h"
#include "framework/util/Timer.h"
#include "gameplay/scenario/ScenarioLogic.h"
#include "match/StageManager.h"
#include "match/quests/QuestManager.h"
#include "platform/animation/AnimationController.h"
#include "platform/core/Text.h"
#include "platform/render/Text3D.h"
#include "platform/ui/Label.h"
#include "platform/ui/Localization.h"
#include "ui/motion/Anim3D.h"
#include "ui/panels/ScreenParts.h"

REGISTER(InGameBonusShot)
REGISTER(BonusPopUp)
REGISTER(UiCutSceneChatBox)

namespace
{
	constexpr float cCountStep = 0.75f;								// seconds

	/// Writes the text of a key, if there is one.
	void Write(const Ref<Label>& ioLabel, const std::string& inKey)
	{
		const std::string text = inKey.empty() ? std::string() : Localization::Text(inKey);
		if (ioLabel && !text.empty())
			ioLabel->pText(Replace(text, "{x}", std::to_string(StageManager::pCurrentRound() + 1)));
	}
}

void InGameBonusShot::Show(int inMultiplier, ScenarioLogic& inScenario)
{
	if (mTextBonusShotMultiplier)
		mTextBonusShotMultiplier->pObject().pActive(false);
	if (inScenario.player)
		inScenario.player->pObject().pActive(false);
	pObject().pActive(true);
	ShowPart(mInitialEffect, true);
	ShowPart(mPermanentEffect, false);
	CoroutineManager::Instance().StartTDCoroutine(CountUp(*this, inMultiplier, inScenario));
}

Routine InGameBonusShot::CountUp(Ref<InGameBonusShot> inBanner, int inMultiplier, Ref<ScenarioLogic> inScenario)
{
	co_await Seconds{1.0f};
	if (!inBanner)
		co_return;
	if (inBanner->mTextBonusShotMultiplier)
		inBanner->mTextBonusShotMultiplier->pObject().pActive(true);
	inBanner->Trigger(Localization::Text("bonus_shot"));

	const int steps = std::min(inMultiplier, 3);
	for (int i = 1; i <= steps; ++i)
	{
		co_await Seconds{cCountStep};
		if (!inBanner)
			co_return;
		inBanner->Trigger(std::to_string(inMultiplier * i / steps) + "x");
	}
	co_await Seconds{cCountStep};
	if (inScenario)
	{
		if (inScenario->player)
			inScenario->player->pObject().pActive(true);
		inScenario->StartPlayerApproach();
	}
	if (inBanner)
		ShowPart(inBanner->mPermanentEffect, true);
}

void InGameBonusShot::Trigger(const std::string& inText)
{
	if (mTextBonusShotMultiplier)
		mTextBonusShotMultiplier->pText(inText);
	if (mAnimator)
		mAnimator->Trigger(AudioController::SoundMuted() ? "animWithoutSound" : "animWithSound");
}

void BonusPopUp::ShowRoundComplete()
{
	const StageManager::Match match = StageManager::GetMatch();
	const TDQuestData* quests = match ? match->_QuestData.Get() : nullptr;
	mShowOnlyRoundBegins = quests && StageManager::pCurrentRound() < quests->GetNumberOfRounds() - 1;
	Write(_ObjectiveCompleted, _RoundCompletedText);
	Write(_NextObjectives, _NextRoundText);
	Show(true);
}

void BonusPopUp::Show(bool inAnimate)
{
	if (!mShowOnlyRoundBegins)
	{
		const Ref<QuestManager> quests = QuestManager::Instance();
		Write(_ObjectiveCompleted, quests && quests->CanStartNextRound() ? _RoundCompletedText
			: quests && quests->IsRoundBasedLevel() ? _RoundsCompletedText : _LevelCompletedText);
		Write(_NextObjectives, _BonusShotText);
	}
	GuiPanel::Show(inAnimate);
	if (_ContainerAnim)
		_ContainerAnim->Play("Show");
}

void BonusPopUp::OnContainerInAnimComplete()
{
	if (!_ObjectiveCompletedAnim)
		return;
	if (mShowOnlyRoundBegins)
		_ObjectiveCompletedAnim->Play("ShowRoundBegins");
	else
		_ObjectiveCompletedAnim->PlayDefaultAnim();
}

void BonusPopUp::OnBonusShot()
{
	if (!_SecondTextAnim || !_NextObjectives)
		return;
	const auto text = std::ranges::find(_SecondTextAnim->_Anims, _SecondTextAnim->_DefaultAnim, &AnimBase::_Name);
	if (text != _SecondTextAnim->_Anims.end())
		text->_Volume = _NextObjectives->pText() == Localization::Text(_BonusShotText) ? 1.0f : 0.0f;
}

void BonusPopUp::Hide(bool inAnimate)
{
	GuiPanel::Hide(inAnimate);
	if (std::exchange(mShowOnlyRoundBegins, false))
		OnRoundBeginsShown();
}

void UiCutSceneChatBox::OnShown()
{
	GuiPanel::OnShown();
	pObject().pActive(false);
}

void UiCutSceneChatBox::OnChatTabClicked()
{
	if (_ChatBoxAnimParent)
		_ChatBoxAnimParent->Play(_IsChatTabOpened ? "Go" : "Show");
	_IsChatTabOpened = !_IsChatTabOpened;
}
