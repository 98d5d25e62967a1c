#pragma once

#include "framework/core/BaseBehaviour.h"

class AnimationController;
class HitBox;
class Label;
class ProgressBar;
class TextureWidget;
class Widget;

/// An arena in the list of arenas: what a match there costs and brings, and how far the player has got in it.
class UIArena : public BaseBehaviour
{
public:
	/// How many players a card pretends to see.
	struct Range
	{
		int Min = 0, Max = 0;										// the latter excluded
		DESCRIBE(Range, Min, Max)
	};

	void	UpdateUI(const std::string& inStadiumName, const std::string& inStadiumIconName, int inStageNumber /* of `Stage` */);
	void	LockArenaIfNotUnlocked(int inArenaNumber);				// counted from 0
	void	DoSetUpForVsMode();										// against friends every arena is open

	static bool	IsLocked(int inArenaNumber, int inArenaTier, bool inIsNewArenaUnlocked);

	Ref<SceneObject> pColliderPlayButton() const					{ return mColliderPlayButton; }
	Ref<SceneObject> pCenterOnChild() const							{ return mCenterOnChild; }
	Ref<AnimationController> pContainerLockAnimator() const			{ return mContainerLockAnimator; }
	int		pWidth() const;											// units

	DESCRIBE(UIArena, BASE(BaseBehaviour), mStadiumBg, mStadiumIcon, mStadiumName, mStadiumNumber, mRewardOnWin, mEntryFees, mOnlinePlayers, mWinCountInArena,
		mLossCountInArena, mMedalInArena, mRequiredMedalsToUnlockArena, mOnlinePlayersContainer, mContainerLocked, mProgressBarInArena, mCenterOnChild, mWidget,
		mContainerLockAnimator, mColliderPlayButton, mForMedalsOnly, mOnlinePlayersPerArenaFakeValue, _InitialXPos, _IsVsFriendMode)

private:
	void	ShowProgress(int inStageNumber, int inMostMedals);

	Ref<TextureWidget> mStadiumBg, mStadiumIcon;
	Ref<Label> mStadiumName, mStadiumNumber, mRewardOnWin, mEntryFees, mOnlinePlayers, mWinCountInArena, mLossCountInArena, mMedalInArena, mRequiredMedalsToUnlockArena;
	Ref<SceneObject> mOnlinePlayersContainer, mContainerLocked, mCenterOnChild, mColliderPlayButton;
	Ref<SceneObject> mForMedalsOnly;								// in place of stake and prize
	Ref<ProgressBar> mProgressBarInArena;
	Ref<Widget> mWidget;
	Ref<AnimationController> mContainerLockAnimator;
	std::vector<Range> mOnlinePlayersPerArenaFakeValue;				// by stage
	float _InitialXPos = 0.0f;
	bool _IsVsFriendMode = false;
};
