#include "match/quests/QuestManager.h"

#include "framework/log/TDDebug.h"
#include "gameplay/goal/Goal.h"
#include "gameplay/scenario/ScenarioLogic.h"
#include "match/MatchLogic.h"
#include "match/MatchStateData.h"
#include "match/StageManager.h"
#include "match/hud/PauseMenu.h"
#include "match/quests/CareerRounds.h"
#include "match/quests/UiTargetObjective.h"
#include "platform/core/Log.h"
#include "platform/core/Service.h"

#include <algorithm>
#include <numeric>

REGISTER(QuestManager)

namespace
{
	struct Quests
	{
		Ref<QuestManager> mInstance;
		Event<bool> mOnLifeStatus;
	};
}

Ref<QuestManager>	QuestManager::Instance()						{ return State<Quests>().mInstance; }
Event<bool>&		QuestManager::OnLifeStatus()					{ return State<Quests>().mOnLifeStatus; }

void QuestManager::Created()
{
	BaseBehaviour::Created();
	State<Quests>().mInstance = *this;
	MatchLogic::OnDeinit().Add(*this, &QuestManager::HandleOnMatchEnded);
	ScenarioLogic::OnAcceptingSwipes().Add(*this, &QuestManager::HandleOnAcceptSwipes);
	ScenarioLogic::OnKick().Add(*this, &QuestManager::HandleOnKick);
	Goal::OnStarsCollected().Add(*this, &QuestManager::StarCollected);
	PauseMenu::OnGivingUp().Add(*this, &QuestManager::HandleOnGivingUp);
}

void QuestManager::Frame()
{
	if (mAcceptingSwipes && mCurrentQuest)
		mCurrentQuest->OnUpdate();
}

// The level ----------------------------------------------------------------------------------------------------------

void QuestManager::HandleOnLevelReady()
{
	const auto& matches = StageManager::GetMatches(Stage::Career);
	std::vector<CampaignLevel> own;
	for (size_t i = 0; i < matches.size(); ++i)
	{
		const int id = static_cast<int>(i) + 1;
		TDQuestData* quests = matches[i]->_QuestData.Get();
		if (!quests || quests->_RoundData.empty())
			continue;
		if (auto* rounds = dynamic_cast<CareerRounds*>(quests))
			rounds->Link(id);
		RoundData& first = quests->_RoundData.front();
		if (const CampaignLevel* level = GetXMLQuestData(id))
			first.SetQuestData(*level);
		else if (first.mQuestdata)
			own.push_back(*first.mQuestdata);
	}
	if (!own.empty())
	{
		if (!mQuestData)
			mQuestData.emplace();
		mQuestData->insert(mQuestData->end(), own.begin(), own.end());
	}
}

const CampaignLevel* QuestManager::GetXMLQuestData(int inId) const
{
	if (!mQuestData)
		return nullptr;
	const auto found = std::find_if(mQuestData->begin(), mQuestData->end(), [&](const CampaignLevel& l) { return l._id == inId; });
	return found == mQuestData->end() ? nullptr : &*found;
}

void QuestManager::DropQuest()
{
	if (mCurrentQuest)
		mCurrentQuest->Clear();
	mCurrentQuest.reset();
}

void QuestManager::UpdateCurrentQuestList()
{
	StageManager::matchStateData().OnChange.AddOnce(*this, &QuestManager::OnMulliganDone);
	DropQuest();
	mCurrentQuestData = {};

	const auto& matches = StageManager::GetMatches();
	if (StageManager::currentMatch() < 0 || StageManager::currentMatch() >= std::ssize(matches))
		return;
	mCurrentQuestData = matches[static_cast<size_t>(StageManager::currentMatch())]->_QuestData;
	if (StageManager::pCurrentRound() == 0)							// what earlier rounds have brought counts in the end
		ResetRoundScenarios();
	if (!mCurrentQuestData || StageManager::pCurrentRound() < 0 || StageManager::pCurrentRound() >= mCurrentQuestData->GetNumberOfRounds())
		return;
	RoundData& round = mCurrentQuestData->_RoundData[static_cast<size_t>(StageManager::pCurrentRound())];
	if (round._Type() == Quest_Type::TIMER)
		mCurrentQuest = std::make_unique<QuestTimer>();
	else if (round._Type() == Quest_Type::SHOOT)
		mCurrentQuest = std::make_unique<QuestShoot>();
	if (mCurrentQuest)
		mCurrentQuest->OnAccepted(round);
	OnLifeStatus()(dynamic_cast<QuestTimer*>(mCurrentQuest.get()) != nullptr);
	if (_UiTargetObjective)
	{
		_UiTargetObjective->Hide(true);
		_UiTargetObjective->SetObjectives(round._Goals(), round._Score(), round._CollectStarsCount(), round._CollectData());
		_UiTargetObjective->Show(true);
	}
}

bool QuestManager::IsRoundBasedLevel() const						{ return mCurrentQuestData && mCurrentQuestData->GetNumberOfRounds() > 1; }
bool QuestManager::CanStartNextRound() const						{ return mCurrentQuestData && StageManager::pCurrentRound() < mCurrentQuestData->GetNumberOfRounds() - 1; }
int	 QuestManager::GetTotalScenarioScore() const					{ return mCurrentQuestData ? mCurrentQuestData->GetTotalScore() : 0; }

int QuestManager::SumOfRounds(int (RoundData::* inCount)() const) const
{
	int sum = 0;
	if (mCurrentQuestData)
		for (const RoundData& round : mCurrentQuestData->_RoundData)
			sum += (round.*inCount)();
	return sum;
}

int QuestManager::GetAllGoals() const								{ return SumOfRounds(&RoundData::GetRoundGoals); }
int QuestManager::GetAllStars() const								{ return SumOfRounds(&RoundData::pCollecedtStarsCount); }
bool QuestManager::AsksForStars() const								{ return SumOfRounds(&RoundData::_CollectStarsCount) > 0; }

void QuestManager::ResetRoundScenarios()
{
	if (mCurrentQuestData)
		mCurrentQuestData->ClearRoundScenarios();
}

const QuestItemBundlePath* QuestManager::PathsOf(CollectibleType inType) const
{
	const auto found = std::find_if(_BundlePaths.begin(), _BundlePaths.end(), [&](const QuestItemBundlePath& p) { return p._Type == inType; });
	return found == _BundlePaths.end() ? nullptr : &*found;
}

std::string QuestManager::GetBundlePathByType(CollectibleType inType) const
{
	const QuestItemBundlePath* paths = PathsOf(inType);
	if (inType == CollectibleType::NONE)
		TDDebug::LogError("Bundle path cannot be returned for NONE type", TDDebug::Mask::Gameplay, TDDebug::Priority::High);
	else if (!paths)
		Log::Error("Cannot find bundle path");
	return inType != CollectibleType::NONE && paths ? paths->_BundlePath : std::string();
}

std::string QuestManager::GetIconPath(CollectibleType inType) const
{
	const QuestItemBundlePath* paths = PathsOf(inType);
	if (!paths)
		Log::Error("Cannot find icon path");
	return paths ? paths->_IconPath : std::string();
}

// The round ----------------------------------------------------------------------------------------------------------

bool QuestManager::IsKickQuest() const								{ return dynamic_cast<QuestShoot*>(mCurrentQuest.get()) != nullptr; }
bool QuestManager::IsRoundComplete() const							{ return GetRoundData() && GetRoundData()->IsRoundCompleted(); }
int	 QuestManager::GetGoalsToMake() const							{ return GetRoundData() ? GetRoundData()->_Goals() : 0; }
int	 QuestManager::GetScoreToMake() const							{ return GetRoundData() ? GetRoundData()->_Score() : 0; }
int	 QuestManager::GetStarsToCollectCount() const					{ return GetRoundData() ? GetRoundData()->_CollectStarsCount() : 0; }
int	 QuestManager::GetHighScore() const								{ return GetRoundData() ? GetRoundData()->_HighScore : 0; }
const std::vector<QuestCollectData>* QuestManager::GetItemsCollectedCount() const	{ return GetRoundData() ? &GetRoundData()->_CollectData() : nullptr; }

int QuestManager::GetScore() const
{
	const auto& scores = StageManager::matchStateData().matchScoreRecord.scenarioScores;
	return std::accumulate(scores.begin(), scores.end(), 0, [](int inSum, const ScenarioScoreRecord& r) { return inSum + r.score; });
}

bool QuestManager::IsStarsObjectiveCompleted() const
{
	return GetStarsToCollectCount() > 0 && GetStarsCollectedCount() >= GetStarsToCollectCount();
}

bool QuestManager::IsQuestCompleted() const
{
	if (StageManager::matchStateData().goals() < GetGoalsToMake() || GetScore() < GetScoreToMake() || GetStarsCollectedCount() < GetStarsToCollectCount())
		return false;
	const auto* items = GetItemsCollectedCount();
	return !items || std::all_of(items->begin(), items->end(), [](const QuestCollectData& i) { return i.mCollectCount >= i.collectCount; });
}

bool QuestManager::GetCurrentQuestStatus() const
{
	if (!mCurrentQuest)
		return true;
	if (!IsRoundBasedLevel())
		return mCurrentQuest->GetStatus();
	const auto& rounds = mCurrentQuestData->_RoundData;
	return std::all_of(rounds.begin(), rounds.end(), [](const RoundData& r) { return r.IsRoundCompleted(); });
}

void QuestManager::UpdateQuestStatus()
{
	if (!mCurrentQuest)
		return Log::Error("Current qust is null!!!");
	if (GetRoundData()->_Type() != Quest_Type::NONE)
		mCurrentQuest->OnUpdateStatus({_totalHitsCount, _totalScore, GetStarsCollectedCount()});
	_totalHitsCount = _totalScore = _oneHitScore = _retryCount = 0;
}

void QuestManager::StarCollected(int inStars)
{
	if (mCurrentQuest)
		mCurrentQuest->OnStarsCollect(inStars);
	if (_UiTargetObjective)
		_UiTargetObjective->OnStarCollected(inStars);
}

void QuestManager::OnTimerCollected(int inSeconds, bool inWarning)
{
	if (mCurrentQuest)
		mCurrentQuest->OnTimerCollected(inSeconds, false, inWarning);
}

void QuestManager::OnMulliganDone(MatchChangeType inChange)
{
	if (inChange != MatchChangeType::Mulligan || !mCurrentQuest)
		return;
	mCurrentQuest->OnMulliganDone();
	if (mItemCollectedScenarioIdx != StageManager::matchStateData().currentScenario())
		return;
	mItemCollectedScenarioIdx = -1;
	if (std::exchange(mItemCollected, false))
		mCurrentQuest->OnItemCollect(mCollectedType, -1);
	mCollectedType = CollectibleType::NONE;
}

void QuestManager::HandleOnAcceptSwipes(bool inAccepts)
{
	mAcceptingSwipes = inAccepts;
	OnLifeStatus()(dynamic_cast<QuestTimer*>(mCurrentQuest.get()) != nullptr);
}

void QuestManager::HandleOnMatchEnded()
{
	StageManager::matchStateData().OnChange.Remove(*this, &QuestManager::OnMulliganDone);
	if (StageManager::CurrentMatchType() != MatchType::Career)
		DropQuest();
}
