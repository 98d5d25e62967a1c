#pragma once

#include "framework/core/Singleton.h"
#include "platform/data/DataAsset.h"
#include "player/reports/AdState.h"
#include "ui/messages/GameSignals.h"

enum class StrikoraPowerUpType { None, FireBall };

struct PowerUpFireBall
{
	int _NumberOfDefendersToPass = 1;								// until its flame goes out and obstacles are solid again
	DESCRIBE(PowerUpFireBall, _NumberOfDefendersToPass)
};

class StrikoraPowerUpData : public DataAsset
{
public:
	PowerUpFireBall _PowerUpFireBall;
	DESCRIBE(StrikoraPowerUpData, _PowerUpFireBall)
};

/// The level mode's power-up: for a video the next kick burns its way through wall, obstacles and keeper. After that it is
/// locked for a while, also over a restart of the game.
class StrikoraPowerUpManager : public Singleton<StrikoraPowerUpManager>
{
public:
	// The match tells it. Without a manager there is no power-up.
	static void		OnScenarioStart();
	static void		OnShotTakenBack();								// it comes again with the fireball that it was kicked with

	void			OnGamePlayStarts();								// a free kick begins: it is offered
	void			OnGamePlayEnds();								// the ball is on its way
	void			OnPowerUpClicked(StrikoraPowerUpType inType);
	void			OnClaimReward(AdState inState);
	void			OnPowerUpCompleted()							{ CurrentPowerUpType(StrikoraPowerUpType::None); }

	/// From the video's request to the end of the shot.
	bool			ISPowerUpActive(StrikoraPowerUpType inType) const	{ return inType == _PowerUpType; }
	bool			IsFireBallOffered() const;						// for this free kick
	static bool		pIsPaid();										// the fireball, and no kick has had it yet
	StrikoraPowerUpType	CurrentPowerUpType() const					{ return _PowerUpType; }
	void			CurrentPowerUpType(StrikoraPowerUpType inType);
	Asset			GetEffect(StrikoraPowerUpType inType) const;	// template; none while it isn't loaded
	const AssetOf<StrikoraPowerUpData>& pStrikoraPowerUpData() const	{ return _StrikoraPowerUpData; }

	Event<bool>		OnPowerUpShowHide;
	Event<StrikoraPowerUpType> OnPowerUpEnabled, OnPowerUpActivated;
	Event<StrikoraPowerUpType, const std::string&, bool> OnPowerUpTimerUpdating;		// what is left of the lock, in each frame; whether it is over

	DESCRIBE(StrikoraPowerUpManager, BASE(BaseBehaviour), TAG(InjectSignal, mSigAllLoadDone))

protected:
	void			Created() override;
	void			Started() override;
	void			Frame() override;

private:
	void			OnAllLoadingsDone();
	void			HandleOnKick();
	static void		pIsPaid(bool inPaid);
	void			Lock();
	void			DeleteKeys();

	StrikoraPowerUpType _PowerUpType = StrikoraPowerUpType::None;
	bool mHadFireBall = false;										// the last kick
	OrderedMap<StrikoraPowerUpType, int64_t> resetTimers;			// when the lock ends, in whole seconds
	OrderedMap<StrikoraPowerUpType, Asset> powerUpEffects;
	std::vector<StrikoraPowerUpType> deleteKeys;					// locks that ended in this frame
	AssetOf<StrikoraPowerUpData> _StrikoraPowerUpData;

	Ref<SigAllLoadDone> mSigAllLoadDone;
};
