#pragma once

#include "modes/bonus/FreeKickManager.h"
#include "ui/panels/GuiPanel.h"
#include "ui/panels/ScreenParts.h"

class Anim3D;
class TDWidget;

/// A round of the chain on the progress bar.
struct MiniGameMilestoneData
{
	Ref<SceneObject> _UnAttempted, _Completed, _TakingShot;			// how far the player has come
	Ref<SceneObject> _ContainerBag;									// a bag waits there
	Ref<TDWidget> _WinningAmount;

	DESCRIBE(MiniGameMilestoneData, _UnAttempted, _Completed, _TakingShot, _ContainerBag, _WinningAmount)
};

/// The screens of the mini-game: before the chain, over the pitch, after a prize or a miss, and at its end.
class FreeKickMiniGamePanel : public GuiPanel
{
public:
	Event<>	OnPlayFreeKickClicked, OnCloseClicked, OnFinalCollectClicked, OnCollectClicked, OnPayAndPlayClicked, OnContinueClicked, OnWatchAdClicked,
			OnPayAndContinueClicked, OnCollectConsolationClicked, OnRestart, OnMissedClose;

	void	SetDetailText(const std::string& inText);				// of the play button
	void	SetRetryPrice(int inGems);
	void	ResetWinnings();
	void	SetMilestone();
	void	MissedFirstShot(bool inStatus)							{ ShowPart(_FirstMissed, inStatus); }
	void	WinObjectStatus(bool inStatus);
	void	LoseObjectStatus(bool inStatus);
	void	ProgressObjectsStatus(bool inStatus, bool inSetMilestone);
	void	CompletedObjectStatus(bool inStatus);

	DESCRIBE(FreeKickMiniGamePanel, BASE(GuiPanel), _BoxObject, _ReadyObject, _FirstMissed, _ReadyToPlayObject, _DetailObject, _WinObject, _LoseObject, _Hud, _ProgressObject,
		_CompletedObject, _CompletedRewardsParent, _CompletedWonGold, _CompletedWonCash, _CompletedWonCommonBag, _CompletedWonPremiumBag, _CompletedMissed, _RetryBtn,
		_FinalCollectBtn, _CollectRewardsBtn, _PlayBtn, _CloseBtn, _PayPlayBtn, _ContinueBtn, _TapToPlay, _WatchAdBtn, _PayAndContinueBtn, _PayAndContinueFreeLabel,
		_PayAndContinueContinueLabel, _CollectConsolationBtn, _WinAmount, _RoundNumber, _MissedCloseBtn, _MissedCommonBagReward, _MissedPremiumBagReward, _MissedCashReward,
		_MissedGoldReward, _TotalCashReward, _TotalGoldReward, _TotalCommonBagReward, _TotalPremiumBagReward, _CashSprite, _GoldSprite, _CommonBagSprite, _PremiumBagSprite, _WinningMilestones)

protected:
	void	Created() override;
	void	Started() override;

private:
	void	HandleOnStateChange(FreeKickState inState);
	/// Only what there is.
	static void ShowPrize(bool inShow, const Ref<TDWidget>& inCash, const Ref<TDWidget>& inGold, const Ref<TDWidget>& inCommonBag, const Ref<TDWidget>& inPremiumBag);
	const std::string& SpriteOf(const MiniGameStageData& inReward) const;
	void	Bind(const Ref<TDWidget>& inWidget, Event<>& inEvent);

	Ref<SceneObject> _BoxObject;									// around what is before and after the kicks
	Ref<SceneObject> _ReadyObject, _FirstMissed, _ReadyToPlayObject, _DetailObject, _WinObject, _LoseObject, _Hud;
	Ref<Anim3D> _ProgressObject;
	Ref<SceneObject> _CompletedObject, _CompletedRewardsParent;
	Ref<TDWidget> _CompletedWonGold, _CompletedWonCash, _CompletedWonCommonBag, _CompletedWonPremiumBag;
	Ref<TDWidget> _CompletedMissed;									// the consolation
	Ref<TDWidget> _RetryBtn, _FinalCollectBtn, _CollectRewardsBtn, _PlayBtn, _CloseBtn, _PayPlayBtn, _ContinueBtn, _TapToPlay, _WatchAdBtn;
	Ref<TDWidget> _PayAndContinueBtn, _PayAndContinueFreeLabel, _PayAndContinueContinueLabel, _CollectConsolationBtn;
	Ref<TDWidget> _WinAmount, _RoundNumber, _MissedCloseBtn;
	Ref<TDWidget> _MissedCommonBagReward, _MissedPremiumBagReward, _MissedCashReward, _MissedGoldReward;		// what could be lost
	Ref<TDWidget> _TotalCashReward, _TotalGoldReward, _TotalCommonBagReward, _TotalPremiumBagReward;
	std::string _CashSprite = "CashIcon", _GoldSprite = "CoinIcon 1", _CommonBagSprite, _PremiumBagSprite;
	std::vector<MiniGameMilestoneData> _WinningMilestones;			// by round
};
