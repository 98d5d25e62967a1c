#include "screens/profile/UIPlayerLevel.h"

#include "economy/bags/LevelUpRewardNotifier.h"
#include "platform/animation/AnimationController.h"
#include "platform/core/Service.h"
#include "platform/core/Time.h"
#include "platform/render/Particles.h"
#include "platform/ui/Label.h"
#include "platform/ui/Sprite.h"
#include "player/configuration/GSConfiguration.h"
#include "player/profile/LocalPlayerData.h"
#include "player/profile/PlayerCard.h"
#include "player/profile/UserData.h"
#include "ui/panels/MenuStrip.h"

REGISTER(UIPlayerLevel)
REGISTER(UIPlayerLevelAnimationEvent)

std::optional<float>& UIPlayerLevel::mCurrentProgress()
{
	struct Shown { std::optional<float> mProgress; };
	return State<Shown>().mProgress;
}

std::optional<float> UIPlayerLevel::PartOfLevel(int inLevel, int inExperience)
{
	const auto& levels = GSConfiguration::mCatalog().levelData;
	const auto next = levels.find(inLevel + 1), current = levels.find(inLevel);
	const int base = current == levels.end() ? 0 : current->second.xpRequired;
	if (next == levels.end() || base >= next->second.xpRequired)
		return {};
	return static_cast<float>(std::abs(inExperience - base)) / static_cast<float>(next->second.xpRequired - base);
}

void UIPlayerLevel::Created()
{
	BaseBehaviour::Created();
	UserData::OnFacebookLinkedWithBackend().Add(*this, [this] {
		UpdateProgress(false);
		RefreshLevel();
	});
}

void UIPlayerLevel::Enabled()
{
	if (mUpdateOnEnable)
		UpdateProgress();
}

void UIPlayerLevel::UpdateProgress(bool inAnimateFill)
{
	mProgressUpdated = true;
	if (!mLevelProgress)
		return RefreshLevel();
	const std::optional<float> part = PartOfLevel(UserData::mPlayer().level, UserData::mPlayer().xp);
	if (!part)
		return UpdateFillAmount(0.0f, true);
	const float shown = mCurrentProgress().value_or(mLevelProgress->pFillAmount());
	const float from = shown < 1.0f ? shown : 0.0f;					// a bar that was seen full belongs to the level before
	if (from != *part && inAnimateFill)
		StartRoutine(AnimateProgressFill(from, *part));
	else if (from != *part || from != mLevelProgress->pFillAmount())
		UpdateFillAmount(*part, true);
	else
		RefreshLevel();
}

/// After a new level the bar only fills up: what follows empties it.
Routine UIPlayerLevel::AnimateProgressFill(float inFrom, float inTo)
{
	const float target = inFrom > inTo ? 1.0f : inTo;
	SetCurrentLevel(UserData::mPlayer().level - (inFrom > inTo ? 1 : 0));
	for (float elapsed = Time::pStep(); elapsed < mProgressFillDuration; elapsed += Time::pStep())
	{
		UpdateFillAmount(Blend(inFrom, target, elapsed / mProgressFillDuration), false);
		co_await NextFrame{};
	}
	UpdateFillAmount(target, false);
}

void UIPlayerLevel::UpdateFillAmount(float inValue, bool inRefreshLevel)
{
	mCurrentProgress() = inValue;
	for (const Ref<Sprite>& bar : {mLevelProgress, mGlowFill})
		if (bar)
			bar->pFillAmount(inValue);
	if (inRefreshLevel)
		RefreshLevel();
}

void UIPlayerLevel::RefreshLevel()									{ SetCurrentLevel(UserData::mPlayer().level); }

void UIPlayerLevel::SetCurrentLevel(int inLevel)
{
	if (mLevel)
		mLevel->pText(std::to_string(inLevel));
}

void UIPlayerLevel::SetProgressStatus(bool inActive)
{
	if (mLevelProgress)
		mLevelProgress->pObject().pActive(inActive);
}

// A new level --------------------------------------------------------------------------------------------------------

void UIPlayerLevelAnimationEvent::Created()
{
	UIPlayerLevel::Created();
	LevelUpRewardNotifier::OnNotifiedWithReward().Add(*this, &UIPlayerLevelAnimationEvent::OnLevelUp);
	if (const Ref<MenuStrip> menu = MenuStrip::Instance())
		menu->OnScreenChanged.Add(*this, &UIPlayerLevelAnimationEvent::OnScreenChanged);
}

/// It stays behind the store and the balls, whose upgrades bring experience.
void UIPlayerLevelAnimationEvent::OnScreenChanged(MainScreenType inType)
{
	if (inType != MainScreenType::MAINMENU || !pObject().pActiveInTree())
		return;
	PlayerCard::FillRecord();
	UpdateProgress();
}

void UIPlayerLevelAnimationEvent::OnLevelUp(int)
{
	if (mAnimator)
		mAnimator->Trigger("LevelUp");
}

void UIPlayerLevelAnimationEvent::OnLevelUpAnimationEnd()
{
	UpdateFillAmount(0.0f, true);
	UpdateProgress();
}

void UIPlayerLevelAnimationEvent::DisableParticles()
{
	for (const Ref<Particles>& particles : mParticles)
		if (particles)
			particles->pObject().pActive(false);
}
