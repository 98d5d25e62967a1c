#pragma once

#include "framework/assets/ResourceTypes.h"
#include "framework/core/BaseBehaviour.h"

class AnimationController;
class Label;
class Sprite;
class TextureWidget;
class UIStageSelect;

/// A chapter of the career: its city, and how far the player has come in it, or why it is closed.
class UIStage : public BaseBehaviour
{
public:
	void	Init(const std::string& inStageName, const std::string& inPreviousStageName, int inChapterIndex, UIStageSelect& inUiStageSelect);
	void	OnChapterSelectButtonClicked();
	void	EnableLockedMessage();									// says what is missing, on a closed one

	DESCRIBE(UIStage, BASE(BaseBehaviour), mTexStage, mLblStageName, mLblRequiredMedals, mMedalIcon, mLblStageProgress, mLblCompletedProgress, mlblMoreToUnlock,
		mLblComingSoon, mContainerLocked, mContainerProgress, mContainerCompleted, mProgressOfStage, mUpArrow, mStageNameBg, mBkg, mLockedColor, mProgressColor,
		mCompletedColor, mStageUnlockAnimator, lockedMessagePopup, METHOD(OnChapterSelectButtonClicked), METHOD(EnableLockedMessage))

private:
	void	SetCareerModeProgress();
	void	SetLockedData(bool inIsComingSoon);
	void	SetChapterProgress();
	void	SetChapterCompleted(bool inIsCompleted);
	void	Tint(Color inColor);
	Routine	PlayUnlock(float inDelay);

	Ref<TextureWidget> mTexStage;
	Ref<Label> mLblStageName, mLblRequiredMedals;
	Ref<Sprite> mMedalIcon;
	Ref<Label> mLblStageProgress, mLblCompletedProgress, mlblMoreToUnlock, mLblComingSoon;
	Ref<SceneObject> mContainerLocked, mContainerProgress, mContainerCompleted;
	Ref<Sprite> mProgressOfStage, mUpArrow, mStageNameBg, mBkg;
	Color mLockedColor{0, 0, 0, 0}, mProgressColor{0, 0, 0, 0}, mCompletedColor{0, 0, 0, 0};
	Ref<AnimationController> mStageUnlockAnimator, lockedMessagePopup;

	bool mIsArenaLocked = false;
	int mChapterIndex = 1;
	Ref<UIStageSelect> mUIStageSelect;
	std::string mPreviousStageName;									// in the player's language
};
