#pragma once

#include "match/quests/TDQuestData.h"
#include "platform/core/Event.h"

/// The objectives of the round that is being played.
class IQuest : public Tracked
{
public:
	virtual ~IQuest() = default;

	virtual void	OnAccepted(RoundData& inRound) = 0;
	virtual void	OnUpdate() = 0;									// each frame in which the player may shoot
	virtual bool	OnUpdateStatus(const std::vector<Value>& inCounts) = 0;	// goals, score and stars; tells whether it is complete
	virtual bool	GetStatus() const = 0;							// as of the last update
	virtual void	OnItemCollect(CollectibleType inType, int inCount) = 0;
	virtual void	OnStarsCollect(int inStars) = 0;
	virtual int		GetStarsCollectedCount() const = 0;
	virtual void	OnTimerCollected(int inSeconds, bool inCollected, bool inWarning) = 0;
	virtual RoundData* GetRoundData() const = 0;
	virtual void	OnMulliganDone() = 0;							// takes the last shot's stars back
	virtual void	Clear() = 0;
};

class Quest : public IQuest
{
public:
	void	OnAccepted(RoundData& inRound) override;
	void	OnUpdate() override										{ }
	bool	OnUpdateStatus(const std::vector<Value>& inCounts) override;
	bool	GetStatus() const override								{ return mCompleted; }
	void	OnItemCollect(CollectibleType inType, int inCount) override;
	void	OnStarsCollect(int inStars) override;
	int		GetStarsCollectedCount() const override					{ return mCurrentQuest ? mCurrentQuest->mCollectedStarsCount : 0; }
	void	OnTimerCollected(int, bool, bool) override				{ }
	RoundData* GetRoundData() const override						{ return mCurrentQuest; }
	void	OnMulliganDone() override;
	void	Clear() override										{ }

protected:
	RoundData* mCurrentQuest = nullptr;								// in the level's data, which the manager holds

private:
	bool	IsCollectQuest() const;

	bool mCompleted = false;
};

/// Limited by shots.
class QuestShoot : public Quest
{
};

/// Limited by time. The clock starts with the first kick and stands still during a bonus shot.
class QuestTimer : public Quest
{
public:
	static bool&	pStartTimer();
	static Event<>&	OnTimerStarted();
	static Event<>&	OnTimerFinished();
	/// Seconds left, seconds added, whether they were collected, and a warning.
	static Event<float, int, bool, bool>& OnTimerUpdate();

	void	OnAccepted(RoundData& inRound) override;
	void	OnUpdate() override;
	void	OnTimerCollected(int inSeconds, bool inCollected, bool inWarning) override;
	void	OnMulliganDone() override;								// and the seconds since its kick
	void	Clear() override;

private:
	void	HandleClimaxActivated(bool inActive)					{ mClimaxActivated = inActive; }
	void	HandleOnKick()											{ mAtKick = mTimer; }

	float mTimer = 0.0f, mAtKick = 0.0f;							// seconds left, now and at the last kick
	bool mClimaxActivated = false;
};
