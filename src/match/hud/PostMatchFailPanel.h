#pragma once

#include "match/quests/RoundObjectives.h"
#include "platform/data/Asset.h"
#include "player/reports/AdState.h"
#include "ui/panels/GuiPanel.h"
#include "ui/panels/StateBase.h"

class LifeCountPanel;
class ScenarioData;

enum class FailPanelType { LevelFail, OutOfKicks, RoundFail };

/// A level was failed: what was reached in each round, and another try.
class PostMatchFailPanel : public GuiPanel
{
public:
	using Scenarios = std::vector<AssetOf<ScenarioData>>;

	static Event<>& OnTryAgainPressed();							// the panel is gone, the level may begin again
	Event<>			OnGoOn;											// the round has more kicks or seconds

	/// Whether more kicks or seconds are offered, for a video or gems: not to who has given up. Call it before `Show`.
	void			MayGoOn(bool inMayGoOn)							{ mMayGoOn = inMayGoOn; }
	void			BeginMatch()									{ mVideosWatched = 0; }

	virtual void OnClick(SceneObject& inButton);
	/// Goes on with the round: more kicks, or more seconds.
	virtual void SetKicks(bool inIsKickTypeQuest, int inValue);
	/// Those that the round hasn't come to yet, then failed ones, then scored ones; the latter two leave their lists.
	static Scenarios GetScenarios(const Scenarios& inList, int inCount);

	DESCRIBE(PostMatchFailPanel, BASE(GuiPanel), _LifeCountPanel, _ShowJustRoundData, _LevelFailedText, _DontGiveUpText, _TitleText, _TryAgainText,
		_GoalSpriteName, _ScoreSpriteName, _StartsSpriteName, _RoundUIData, AS_NAME(_Type), _TryAgainLivesWidget, _UnlimitedLivesWidget,
		mLevelFailedWidget, mDontGiveUpWidget, mGoalsWidget, mCloseBtn, mTryAgainBtn, mScore, mLevelNumber, _VideoBtn, _GemsBtn, _GemsPrice, _KickIcons, _TimeIcons)

protected:
	void	Started() override;
	void	OnShown() override;
	void	OnAnimInComplete() override;							// then an advert may follow, once for each showing

	FailPanelType _Type = FailPanelType::LevelFail;

private:
	void	HiddenOnTryAgainClick(GuiPanel& inPanel);
	void	TryAgain();
	void	OfferMore();
	void	WatchVideo();
	void	HandleOnVideo(AdState inState);
	void	TakeForGems();
	void	GoOn(int inMore);										// kicks or seconds

	Ref<LifeCountPanel> _LifeCountPanel;
	bool _ShowJustRoundData = false;								// only the current round
	std::string _LevelFailedText = "levelFailed", _DontGiveUpText = "dont_give_up", _TitleText = "goals", _TryAgainText = "tryAgain";		// keys
	std::string _GoalSpriteName = "PrizeSignedBallSmall", _ScoreSpriteName = "trophy", _StartsSpriteName = "3-yellowBallIcon-MEDIUM";
	std::vector<RoundObjectives> _RoundUIData;
	Ref<TDWidget> _TryAgainLivesWidget;								// energy that another try costs
	Ref<SceneObject> _UnlimitedLivesWidget;							// in its place
	Ref<TDWidget> mLevelFailedWidget, mDontGiveUpWidget, mGoalsWidget, mCloseBtn, mTryAgainBtn, mScore, mLevelNumber;
	Ref<TDWidget> _VideoBtn, _GemsBtn, _GemsPrice;					// more kicks or seconds
	std::vector<Ref<SceneObject>> _KickIcons, _TimeIcons;			// which of them
	bool mMayGoOn = false;
	int mVideosWatched = 0;											// in this match

	bool mIsInterstitialsTriggered = false;
};

/// The kicks have run out.
class OutOfKicksPanel : public PostMatchFailPanel
{
	DESCRIBE(OutOfKicksPanel, BASE(PostMatchFailPanel))
};

class UiRoundFail : public PostMatchFailPanel
{
	DESCRIBE(UiRoundFail, BASE(PostMatchFailPanel))
};

/// The app's state after a failed level.
class PostMatchFailLogic : public StateBase
{
public:
	void	OnAwake() override;
	void	Init() override;
	void	DeInit() override;
	void	HandleOnTryAgainPressed();
	void	ExitMatch();

	DESCRIBE(PostMatchFailLogic, BASE(StateBase), postMatchFailPanel, outOfKickPanel, METHOD(ExitMatch))

private:
	Ref<PostMatchFailPanel> postMatchFailPanel;
	Ref<OutOfKicksPanel> outOfKickPanel;
};
