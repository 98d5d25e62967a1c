#pragma once

#include "player/levels/SwazzleData.h"
#include "player/reports/AdState.h"
#include "ui/messages/GameSignals.h"
#include "ui/messages/PopupPanel.h"

class Button;
class Label;
class ParticleFlow;
class UIRewardPopUp;

/// The screen after a won level: score and coins, three times the coins for a video. Then an item every few levels, the
/// league, and at last the way on to the next level.
class SwazzleLevelComplete : public GuiPanel
{
public:
	static void Count(int inTrophies);								// the level as completed, with all that it brings: before anything is shown
	static void Initialize();										// shows the screen
	static int	CurrentLevel();										// that was completed

	// Buttons
	void OnNextClick();
	void OnHomeClick()												{ OnNextClick(); }
	void OnNoPlayFlowHomeClick()									{ OnNextClick(); }
	void OnRewardMultipled();

	DESCRIBE(SwazzleLevelComplete, BASE(GuiPanel), mlbLevelNo, mlbTotalScore, mlbAddedScore, mlbRewardAmount, mlbRewardMultiplier, mLblGameFact,
		mRewardMultiplier, mRewardClaimed, mNextLevelContainer, mCoinsContainer, mCrossPromoContainer, particleFlow, TAG(InjectSignal, mSigShowRateUsPopup),
		TAG(InjectSignal, mSigShowPlumvaneMoreGames), TAG(InjectSignal, mSigSendCustomEventPlumvane), TAG(InjectSignal, mSigOnLeaderboardHidden),
		TAG(InjectSignal, mSigShowLeaderboard), METHOD(OnNextClick), METHOD(OnHomeClick), METHOD(OnRewardMultipled))

protected:
	void Created() override;
	void OnShown() override;
	void OnHidden() override;
	void OnLocalize() override;

private:
	static void LoadNext(size_t inAsset);
	static void Create();
	void RefreshData();
	void ShowRewardIfRequired();
	void ShowReward(const std::string& inItem);
	std::string PickReward() const;									// an item that the player doesn't own, or none
	void ShowLeaderboard();
	void OnLeaderBoardHidden();
	bool pIsCovered() const;
	bool pLeadsToMap() const;
	void ShowMoreGames(bool inShow);
	void ShowCrossPromo();
	void ShowFact();
	void OnClaimReward(AdState inState);

	Ref<Label> mlbLevelNo, mlbTotalScore, mlbAddedScore, mlbRewardAmount, mlbRewardMultiplier, mLblGameFact;
	Ref<Button> mRewardMultiplier;
	Ref<SceneObject> mRewardClaimed;
	Ref<SceneObject> mNextLevelContainer, mCoinsContainer;			// the way on, which waits for the league; the coins
	Ref<SceneObject> mCrossPromoContainer;							// the publisher's other games, if there are any
	Ref<ParticleFlow> particleFlow;									// of the coins

	Ref<SigShowRateUsPopup> mSigShowRateUsPopup;
	Ref<SigShowPlumvaneMoreGames> mSigShowPlumvaneMoreGames;
	Ref<SigSendCustomEventPlumvane> mSigSendCustomEventPlumvane;
	Ref<SigOnLeaderboardHidden> mSigOnLeaderboardHidden;
	Ref<SigShowLeaderboard> mSigShowLeaderboard;

	Ref<UIRewardPopUp> mRewardPopup;								// once it was needed
	int mReward = 0;												// coins of this level
	int mCrossPromoCount = 1;										// above 0: the other games may be shown
};
