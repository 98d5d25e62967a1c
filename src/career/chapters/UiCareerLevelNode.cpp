#include "career/chapters/UiCareerLevelNode.h"

#include "modes/levels/CareerModeMatch.h"
#include "modes/levels/CareerModeUtility.h"
#include "modes/levels/LevelRoad.h"
#include "modes/levels/UICareerModePrematch.h"
#include "platform/animation/AnimationController.h"
#include "platform/render/Particles.h"
#include "platform/ui/Label.h"
#include "platform/ui/ScrollView.h"
#include "platform/ui/Sprite.h"
#include "platform/ui/TextureWidget.h"
#include "platform/ui/UiPanel.h"
#include "player/profile/LocalPlayerData.h"
#include "player/profile/UserData.h"
#include "ui/panels/GuiManager.h"
#include "ui/panels/ScreenParts.h"

REGISTER(UiCareerLevelNode)
REGISTER(UiCareerLevelNodeAnimatorState)

static constexpr const char* cUnlockState = "Career_Level_Icon_Unlock";
static constexpr float cNearEdge = -100.0f;						// units from the map's middle: there the picture has room only on the right

namespace
{
	void Play(const Ref<Particles>& inEffect)
	{
		if (inEffect)
			inEffect->Play();
	}

	const auto& Chapters()											{ return UserData::mPlayer().careerModeProgress.careerLevelProgress.chapters; }
}

void UiCareerLevelNode::Initialize(bool inUnlocked, int inIndex, int inLevelScore, int inCenteringIndex, bool inIsLastUnlocked)
{
	mIsUnlocked = inUnlocked;
	currentIndex = inIndex;
	levelScore = inLevelScore;
	levelNumber->pText(std::to_string(inIndex));
	ShowPart(lockedState, !inUnlocked);
	ShowPart(activeState, inUnlocked);
	ShowPart(starContainer, inUnlocked);
	ShowPart(panelPlayerPicture, false);
	pObject().pActive(true);
	if (inIndex == inCenteringIndex && scrollView)
		scrollView->CentreOn(pObject());

	bool& canShowUnlock = CareerModeUtility::_CanShowUnlockAnimation();
	const int level = CareerModeMatch::mCurrentLevel();
	if (inIndex == (canShowUnlock ? level - 1 : level))
		PlayRewards();
	if (!inUnlocked)
		return textBG->pColor(lockedColor);
	Play(airFlowParticle);
	InitStars();
	textBG->pColor(activeColor);
	const bool isFurthest = inIsLastUnlocked && chapterIndex >= std::ssize(Chapters());
	const bool opens = LevelRoad::FrontOf(chapterIndex) == inIndex && std::exchange(canShowUnlock, false);
	if (opens)
		ShowPart(lockedState, true);
	if (animator)
		animator->Trigger(opens ? "unlock" : inIsLastUnlocked ? "activate" : "active");
	if (isFurthest)
		ShowPlayerPicture();
}

void UiCareerLevelNode::OnUnlocked()
{
	ShowPart(lockedState, false);
	OnClick();
}

void UiCareerLevelNode::PlayRewards()
{
	if (std::exchange(CareerModeUtility::_HasCashRewarded(), false))
		Play(cashParticle);
	if (std::exchange(CareerModeUtility::_HasGoldRewarded(), false))
		Play(goldParticle);
}

void UiCareerLevelNode::InitStars()
{
	const int won = static_cast<int>(CareerModeUtility::GetStarForLevelWithScore(chapterIndex, currentIndex, levelScore));
	for (size_t i = 0; i < stars.size(); ++i)
		stars[i]->pColor(static_cast<int>(i) < won ? fillColor : defaultStarColor);
}

void UiCareerLevelNode::ShowPlayerPicture()
{
	const UserData* profile = UserData::pInstance();
	if (!profile || !profile->pAvatarPicture() || !playerPicture)
		return;
	playerPicture->pTexture(profile->pAvatarPicture());
	if (panelPlayerPicture && pTransform().pLocalPosition().x < cNearEdge)
		panelPlayerPicture->pTransform().pLocalPosition(-panelPlayerPicture->pTransform().pLocalPosition());
	ShowPart(panelPlayerPicture, true);
}

void UiCareerLevelNode::OnClick()
{
	CareerModeMatch::SetCurrentChapter(chapterIndex);
	CareerModeMatch::SetCareerModeLevelAndRound(1, currentIndex);
	UICareerModePrematch::Initialize(levelScore);
}

// While it unlocks ---------------------------------------------------------------------------------------------------

void UiCareerLevelNodeAnimatorState::Created()
{
	BaseBehaviour::Created();
	AnimationController::OnStateEntered.AddOnce(*this, &UiCareerLevelNodeAnimatorState::OnStateEnter);
	AnimationController::OnStateLeft.AddOnce(*this, &UiCareerLevelNodeAnimatorState::OnStateExit);
}

void UiCareerLevelNodeAnimatorState::Destroyed()
{
	AnimationController::OnStateEntered.Remove(*this, &UiCareerLevelNodeAnimatorState::OnStateEnter);
	AnimationController::OnStateLeft.Remove(*this, &UiCareerLevelNodeAnimatorState::OnStateExit);
}

bool UiCareerLevelNodeAnimatorState::IsUnlocking(const AnimationController& inAnimator, const StateInfo& inState) const
{
	return &inAnimator.pObject() == &pObject() && inState.mName == cUnlockState;
}

void UiCareerLevelNodeAnimatorState::OnStateEnter(AnimationController& inAnimator, const StateInfo& inState, int)
{
	if (!IsUnlocking(inAnimator, inState) || !GuiManager::HasInstance())
		return;
	if (const Ref<UiTransitionPanel> panel = GuiManager::Instance()._TransitionPanel)
		panel->ShowTransperentTransitionScreen();
}

void UiCareerLevelNodeAnimatorState::OnStateExit(AnimationController& inAnimator, const StateInfo& inState, int)
{
	if (!IsUnlocking(inAnimator, inState) || !GuiManager::HasInstance())
		return;
	if (const Ref<UiTransitionPanel> panel = GuiManager::Instance()._TransitionPanel)
		panel->Hide(true);
	if (const Ref<UiCareerLevelNode> node = Get<UiCareerLevelNode>())
		node->OnUnlocked();
}
