#pragma once

#include "framework/core/BaseBehaviour.h"

class AnimationController;
class Label;
class Particles;
class Sprite;
enum class MainScreenType;

/// The player's level, and a bar that fills up towards the next one.
class UIPlayerLevel : public BaseBehaviour
{
public:
	void			UpdateProgress()								{ UpdateProgress(mProgressUpdated); }
	void			UpdateProgress(bool inAnimateFill);
	void			UpdateFillAmount(float inValue, bool inRefreshLevel);		// 0 to 1
	void			RefreshLevel();
	void			SetCurrentLevel(int inLevel);					// another player's
	void			SetProgressStatus(bool inActive);				// whether there is a bar

	/// The part of the way from a level to the next one; none when the catalogue doesn't know it.
	static std::optional<float> PartOfLevel(int inLevel, int inExperience);

	DESCRIBE(UIPlayerLevel, BASE(BaseBehaviour), mLevel, mLevelProgress, mGlowFill, mProgressFillDuration, mUpdateOnEnable, mProgressUpdated)

protected:
	void			Created() override;
	void			Enabled() override;

	bool mProgressUpdated = false;									// the next change is animated

private:
	Routine			AnimateProgressFill(float inFrom, float inTo);
	static std::optional<float>& mCurrentProgress();				// what any of these widgets has shown last

	Ref<Label> mLevel;
	Ref<Sprite> mLevelProgress, mGlowFill;
	float mProgressFillDuration = 1.5f;								// seconds
	bool mUpdateOnEnable = true;
};

/// The same with an effect for a new level; the bar starts anew when it is over.
class UIPlayerLevelAnimationEvent : public UIPlayerLevel
{
public:
	void			OnLevelUp(int inLevel);
	void			DisableParticles();
	void			OnLevelUpAnimationEnd();						// by the animation

	DESCRIBE(UIPlayerLevelAnimationEvent, BASE(UIPlayerLevel), mAnimator, mParticles, METHOD(OnLevelUpAnimationEnd), METHOD(DisableParticles))

protected:
	void			Created() override;
	void			Disabled() override								{ DisableParticles(); }

private:
	void			OnScreenChanged(MainScreenType inType);

	Ref<AnimationController> mAnimator;
	std::vector<Ref<Particles>> mParticles;
};
