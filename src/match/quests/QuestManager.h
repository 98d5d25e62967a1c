#pragma once

#include "framework/core/BaseBehaviour.h"
#include "match/quests/Quest.h"

class UiTargetObjective;
enum class MatchChangeType;

/// Where the model and the icon of an item lie.
struct QuestItemBundlePath
{
	CollectibleType _Type{};
	std::string _BundlePath, _IconPath;
	DESCRIBE(QuestItemBundlePath, AS_NAME(_Type), _BundlePath, _IconPath)
};

/// The objectives of the level that is being played: goals, score, stars and items, within so many shots or so much time.
class QuestManager : public BaseBehaviour
{
public:
	static Ref<QuestManager> Instance();							// or none
	static Event<bool>&	OnLifeStatus();								// whether there is a clock

	// The running round. None, 0 or false without one.
	IQuest*		pCurrentQuest() const								{ return mCurrentQuest.get(); }
	RoundData*	GetRoundData() const								{ return mCurrentQuest ? mCurrentQuest->GetRoundData() : nullptr; }
	bool		IsKickQuest() const;								// limited by shots
	bool		IsRoundComplete() const;
	bool		IsQuestCompleted() const;
	bool		GetCurrentQuestStatus() const;						// of all rounds
	int			GetGoalsToMake() const;
	int			GetScoreToMake() const;
	int			GetStarsToCollectCount() const;
	int			GetStarsCollectedCount() const						{ return mCurrentQuest ? mCurrentQuest->GetStarsCollectedCount() : 0; }
	const std::vector<QuestCollectData>* GetItemsCollectedCount() const;
	int			GetScore() const;									// of the match
	int			GetHighScore() const;
	bool		IsHighScoreObjectiveCompleted() const				{ return mCurrentQuest && GetScore() >= GetHighScore(); }
	bool		IsStarsObjectiveCompleted() const;

	// The level
	TDQuestData* GetXMLQuestData() const							{ return mCurrentQuestData.Get(); }
	const CampaignLevel* GetXMLQuestData(int inId) const;
	bool		pIsQuestDataReady() const							{ return mQuestData.has_value(); }
	int			GetTotalQuestMatches() const						{ return mQuestData ? static_cast<int>(mQuestData->size()) : 0; }
	bool		IsRoundBasedLevel() const;							// of more than one
	bool		CanStartNextRound() const;
	int			GetTotalScenarioScore() const;						// of all rounds
	int			GetAllGoals() const;								// of all rounds
	int			GetAllStars() const;
	bool		AsksForStars() const;								// in any round
	void		ResetRoundScenarios();

	std::string	GetBundlePathByType(CollectibleType inType) const;
	std::string	GetIconPath(CollectibleType inType) const;

	void		HandleOnLevelReady();								// gives each career match its settings
	void		UpdateCurrentQuestList();							// begins the round
	void		DropQuest();										// else its clock goes on in a match of another mode
	void		UpdateQuestStatus();
	void		StarCollected(int inStars);
	void		OnTimerCollected(int inSeconds, bool inWarning);
	void		OnMulliganDone(MatchChangeType inChange);
	void		SetQuestData(std::vector<CampaignLevel> inLevels)	{ mQuestData = std::move(inLevels); }

	// Counted during a match
	void		QuestEventTotalGoals(int inGoals)					{ _totalHitsCount = inGoals; }
	void		QuestEventTotalScore(int inScore)					{ _totalScore = inScore; }
	void		QuestEventOneHitScore(int inScore)					{ _oneHitScore = std::max(_oneHitScore, inScore); }
	void		QuestEventRetry()									{ ++_retryCount; }

protected:
	void Created() override;
	void Frame() override;

private:
	void HandleOnMatchEnded();
	void HandleOnAcceptSwipes(bool inAccepts);
	void HandleOnKick()												{ if (mCurrentQuest) mCurrentQuest->OnStarsCollect(0); }	// it has none yet
	void HandleOnGivingUp()											{ mAcceptingSwipes = false; }
	const QuestItemBundlePath* PathsOf(CollectibleType inType) const;
	int	 SumOfRounds(int (RoundData::* inCount)() const) const;

	Ref<UiTargetObjective> _UiTargetObjective;
	std::vector<QuestItemBundlePath> _BundlePaths;

	std::unique_ptr<IQuest> mCurrentQuest;
	AssetOf<TDQuestData> mCurrentQuestData;
	std::optional<std::vector<CampaignLevel>> mQuestData;			// settings of all levels; set by the scene
	bool mAcceptingSwipes = false;
	bool mItemCollected = false;									// by the last shot ...
	int mItemCollectedScenarioIdx = -1;								// ... of this free kick
	CollectibleType mCollectedType{};
	int _totalHitsCount = 0, _totalScore = 0, _oneHitScore = 0, _retryCount = 0;

	DESCRIBE(QuestManager, BASE(BaseBehaviour), _UiTargetObjective, _BundlePaths, mQuestData)
};
