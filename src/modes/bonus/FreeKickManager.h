#pragma once

#include "framework/assets/ResourceTypes.h"
#include "framework/core/BaseBehaviour.h"
#include "gameplay/targets/Collectibles.h"
#include "match/MatchData.h"
#include "modes/bonus/FreeKickMiniGameData.h"
#include "services/adverts/AdLogic.h"

class FreeKickMiniGamePanel;
class FreeKickPanel;
class MatchLogic;

enum class FreeKickState { NONE, READY, READY_TO_PLAY, PRE_WON, WON, PRE_MISS, MISSED, NEXT_FREEKICK, COMPLETED };

/// The bonus of the career map: a single free kick every few minutes, and the mini-game, a chain of kicks at cards with prizes.
///
/// `InitializeFreeKick(true)` plays at once. The screens follow `OnFreeKickStateChange`.
class FreeKickManager : public BaseBehaviour
{
public:
	static constexpr const char* _MiniGameTimeKey = "MiniGameTimer";

	static Ref<FreeKickManager> pInstance();						// or none
	static bool&	pIsMiniGame();									// what the next entry plays
	static int&		RoundCountInSession();
	static Event<FreeKickState>& OnFreeKickStateChange();

	// Entry and exit
	void	Enter(bool inMiniGame, bool inPlayAtOnce = false);		// to the screen before the kick, or to the kick itself
	bool	HasMatches(bool inMiniGame) const						{ return inMiniGame ? IsReady() && !_MiniGameMatches.empty() : !_Matches.empty(); }
	void	InitializeFreeKick(bool inPlayForFree);
	void	HandleOnCloseClicked();
	void	OnQuitClicked();										// the pause buttons' quit
	bool	IsReady() const											{ return mMiniGameData.has_value(); }

	FreeKickState pFreeKickState() const							{ return mFreeKickState; }
	void	pFreeKickState(FreeKickState inState);

	// When it can be played again
	void	RecoverTimer();
	void	ActivateFreeKick(bool inCoolsDown)						{ OnActivateFreeKick(inCoolsDown); }
	void	ActivateMiniGame(bool inCoolsDown)						{ OnActivateMiniGame(inCoolsDown); }
	Event<bool>		OnActivateFreeKick, OnActivateMiniGame;			// whether it has to wait
	Event<double>	onFreeKickTimerUpdate, onMiniGameTimerUpdate;	// seconds left, each second
	Event<>			OnInitializingFreeKick, OnDeinitializingFreeKick;

	// The single free kick
	const OrderedMap<ItemListType, std::string>& GetRewards() const	{ return mRewardData; }
	bool	pCanReplayWithVideoAd() const							{ return mCanReplayWithVideoAd; }

	// The mini-game: FreeKickMiniGame.cpp
	int		GetRetryCost() const									{ return mMiniGameData ? mMiniGameData->RetryCost : 0; }
	const MiniGameContinueCost* GetContinueCost() const;			// or none
	int		GetConsolationPrize() const;
	MiniGamePrize GetConsolation() const;
	MiniGamePrize GetTotalPrize() const								{ return FreeKickMiniGameData::GetTotalPrize(pRewardsCollects); }
	int		GetMaximumReward() const								{ return mMiniGameData ? mMiniGameData->GetMaximumReward() : 0; }
	int		GetStageLength() const									{ return mMiniGameData ? mMiniGameData->GetStageLength() : -1; }
	const MiniGameStageData* GetStageData() const					{ return mMiniGameData ? mMiniGameData->GetStageData(mRewardIndex, mJokerIndex) : nullptr; }
	const MiniGameStageData* DrawPrize() const;						// for the card that was hit; or none
	bool	ContainsBagForShot(int inShotIdx) const					{ return mMiniGameData && mMiniGameData->ContainsBagForShot(inShotIdx); }
	int		pRewardIndex() const									{ return mRewardIndex; }		// rounds won
	const std::optional<MiniGameStageData>& pCurrentStageData() const	{ return mCurrentStageData; }
	bool	pPlayerQuitting() const									{ return mPlayerQuitting; }
	void	SetWonState();
	void	SetMissedState();
	void	Reset();
	std::vector<MiniGameStageData> pRewardsCollects;				// in the order of the rounds
	bool	pRetryforFree = false, pPlayingForFree = false;

	void	LoadXML(const std::string& inFileName);
	void	OnUpdateAvailable(const std::string& inFileName)		{ LoadXML(inFileName); }

	// Tutorials, for this run
	static bool IsFreekickTutorialComplete(const std::string& inName);
	void	AddToLocalHistory(const std::string& inTutName);

	DESCRIBE(FreeKickManager, BASE(BaseBehaviour), _MatchLogic, _Matches, _MiniGameMatches, _FreeKickPanel, _MiniGamePanel, _Background, _Card, _JokerTexture, _CashTexture,
		_GoldTexture, _CommonBagTexture, _PremiumBagTexture, _WatchAdText, _FreeText, _FreeKickTimerKey, _ConsolationPercentage, _Coins, _CommonBag, _PremiumBag)

protected:
	void	Created() override;
	void	Started() override;

private:
	// FreeKickManager.cpp
	void	BindPanels();
	void	HandleOnPlayFreeKickClicked();
	void	HandleOnMiniGameClicked();
	void	Play(const std::vector<AssetOf<MatchData>>& inMatches);
	void	HandleOnStageLoaded();
	void	StartKick();
	void	HandleOnReplayClicked();
	void	HandleAdClicked();
	void	AdHandler(AdState inState);
	void	HandleOnStarsCollected(int inCount);
	void	HandleOnMatchEnded();
	void	HandelOnStateChange();
	void	HandleOnStateLeft();
	bool	ShowDecidedKick() const;								// if there is one
	void	ShowPlayer(bool inShow) const;
	void	HandleOnKick();
	void	MiniGameUsed();
	Routine	HandleOnTweenInComplete(float inDelay);
	Routine	ShowTimer();
	void	ShowMiniGamePrice() const;								// its wait may end while it is on show

	// FreeKickMiniGame.cpp
	void	OnMiniGameDataLoaded(ResourceEvent inEvent, const std::string& inPath, const Asset& inText);
	bool	Pay(CurrencyType inType, int inCost, const char* inPlace) const;
	bool	PayEntry(const char* inPlace);
	void	HandleMiniGameReadyClick();
	bool	StartNextFreeOne();										// if there is one
	void	HandleOnRetry();
	void	HandleOnPayAndPlayClicked();
	void	HandleOnContinueClicked()								{ ReplayShot(); }
	void	ReplayShot();
	void	HandleOnCollectConsolation();
	void	HandleOnCollectClicked();
	void	HandleOnFinalCollectClicked();
	void	HandleOnMissCloseClicked();
	void	EndChain();
	void	Owe(const MiniGamePrize& inPrize) const;
	void	Give(const MiniGamePrize& inPrize);
	void	GiveOwed();
	void	OweNothing() const;
	void	GiveBags(const MiniGamePrize& inPrize);

	// FreeKickCards.cpp
	void	DealCards();
	void	ClearCollectibles();
	void	HandleOnCollectibleReady(Collectibles& inCollectible);
	void	HandleOnAcceptingSwipes(bool inAccepts);
	void	HandleOnCardHit(SceneObject& inCard);
	void	ShowRewardOnCard(SceneObject& inObject, const MiniGameStageData& inReward, bool inPlayHit) const;
	Routine	OpenDeck();
	Routine	OpenAllCards(std::vector<Ref<SceneObject>> inObjects);
	Routine	ShowResult();

	Ref<MatchLogic> _MatchLogic;
	std::vector<AssetOf<MatchData>> _Matches, _MiniGameMatches;
	Ref<FreeKickPanel> _FreeKickPanel;
	Ref<FreeKickMiniGamePanel> _MiniGamePanel;
	Ref<SceneObject> _Background;									// template
	Ref<SceneObject> _Card;											// template
	AssetOf<Texture> _JokerTexture, _CashTexture, _GoldTexture, _CommonBagTexture, _PremiumBagTexture;
	std::string _WatchAdText = "watch_freekick_ad_desc", _FreeText = "ready_to_go";
	std::string _FreeKickTimerKey = "FreeKeyTimer";					// in the profile
	float _ConsolationPercentage = 0.5f;							// of the first reward, 0 to 1
	int _Coins = 25;												// for a goal with the single free kick
	std::string _CommonBag = "bagTraining", _PremiumBag = "bagStar";	// of the store

	FreeKickState mFreeKickState = FreeKickState::NONE;
	bool mInitialized = false, mGoal = false, mPlayForFree = false;
	bool mIsOnCooldown = false, mIsMiniGameOnCooldown = false, mCanReplayWithVideoAd = false;
	RoutineHandle mTimer;
	OrderedMap<ItemListType, std::string> mRewardData;
	std::vector<Ref<Collectibles>> mCollectibles;
	bool mIsDealing = false, mSwipesWait = false;					// for the cards
	Ref<SceneObject> mBackground;
	std::vector<std::string> mLocalTutHistory;

	std::optional<FreeKickMiniGameData> mMiniGameData;
	int mLoadTries = 0;
	int mRewardIndex = 0;
	int mJokerIndex = 0;											// paid continues
	std::optional<MiniGameStageData> mCurrentStageData;				// of this kick
	bool mPlayerQuitting = false;
	std::vector<Rewards::Item> mWonItems;							// from bags, not shown yet
};
