#include "match/quests/Quest.h"

#include "gameplay/scenario/ScenarioLogic.h"
#include "match/MatchLogic.h"
#include "platform/core/Log.h"
#include "platform/core/Service.h"
#include "platform/core/Text.h"
#include "platform/core/Time.h"

#include <algorithm>
#include <array>

namespace
{
	struct Timers
	{
		bool mStartTimer = false;
		Event<> mOnStarted, mOnFinished;
		Event<float, int, bool, bool> mOnUpdate;
	};

	int Count(const std::vector<Value>& inCounts, size_t inIndex)
	{
		static constexpr std::array names{"goals", "Score", "collected stars"};
		if (inIndex >= inCounts.size())
			return 0;
		const auto number = ParseWhole(ToText(inCounts[inIndex]));
		if (!number)
			Log::Error(std::string("parsing for ") + names[inIndex] + " failed!!!");
		return static_cast<int>(number.value_or(0));
	}
}

void Quest::OnAccepted(RoundData& inRound)
{
	mCompleted = false;
	mCurrentQuest = &inRound;
	inRound.mCollectedStarsCount = inRound._NumberOfAdsViewed = inRound._ExtraKicksUsedCount = 0;
	if (inRound.mQuestdata)
		for (QuestCollectData& item : inRound.mQuestdata->collectData)
			item.Reset();
}

void Quest::OnItemCollect(CollectibleType inType, int inCount)
{
	if (!mCurrentQuest || !mCurrentQuest->mQuestdata)
		return;
	auto& items = mCurrentQuest->mQuestdata->collectData;
	const auto item = std::find_if(items.begin(), items.end(), [&](const QuestCollectData& i) { return i.collectibleType == inType; });
	if (item != items.end())
		item->OnCollect(inCount);
}

void Quest::OnStarsCollect(int inStars)
{
	if (!mCurrentQuest)
		return;
	mCurrentQuest->mCurrentCollectedStarsCount = inStars;
	mCurrentQuest->mCollectedStarsCount += inStars;
}

void Quest::OnMulliganDone()
{
	if (mCurrentQuest)
		mCurrentQuest->mCollectedStarsCount -= std::exchange(mCurrentQuest->mCurrentCollectedStarsCount, 0);
}

bool Quest::IsCollectQuest() const
{
	return mCurrentQuest->_Goals() < 1 || mCurrentQuest->_Score() < 1 || mCurrentQuest->_CollectStarsCount() <= 0;
}

bool Quest::OnUpdateStatus(const std::vector<Value>& inCounts)
{
	const int goals = Count(inCounts, 0), score = Count(inCounts, 1), stars = Count(inCounts, 2);
	if (!mCurrentQuest)
		return mCompleted = false;
	const RoundData& round = *mCurrentQuest;
	mCompleted = (goals >= round._Goals() && (round._Score() == 0 || score >= round._Score())) || (round._Goals() == 0 && score >= round._Score());
	if (round._CollectStarsCount() > 0 && stars < round._CollectStarsCount())
		mCompleted = false;
	const auto& items = round._CollectData();
	if (IsCollectQuest() && std::any_of(items.begin(), items.end(), [](const QuestCollectData& i) { return i.mCollectCount < i.collectCount; }))
		mCompleted = false;
	return mCompleted;
}

// With a clock -------------------------------------------------------------------------------------------------------

bool&		QuestTimer::pStartTimer()								{ return State<Timers>().mStartTimer; }
Event<>&	QuestTimer::OnTimerStarted()							{ return State<Timers>().mOnStarted; }
Event<>&	QuestTimer::OnTimerFinished()							{ return State<Timers>().mOnFinished; }
Event<float, int, bool, bool>& QuestTimer::OnTimerUpdate()			{ return State<Timers>().mOnUpdate; }

void QuestTimer::OnAccepted(RoundData& inRound)
{
	Quest::OnAccepted(inRound);
	pStartTimer() = false;
	mTimer = inRound._Timer();
	OnTimerStarted()();
	OnTimerUpdate()(mTimer, 0, false, false);
	MatchLogic::OnClimaxActivated().AddOnce(*this, &QuestTimer::HandleClimaxActivated);
	ScenarioLogic::OnKick().AddOnce(*this, &QuestTimer::HandleOnKick);
}

void QuestTimer::Clear()
{
	MatchLogic::OnClimaxActivated().Remove(*this, &QuestTimer::HandleClimaxActivated);
	ScenarioLogic::OnKick().Remove(*this, &QuestTimer::HandleOnKick);
}

void QuestTimer::OnUpdate()
{
	if (mTimer <= 0.0f || mClimaxActivated || !pStartTimer())
		return;
	mTimer -= Time::pStep();
	OnTimerUpdate()(mTimer, 0, false, true);
	if (mTimer > 0.0f)
		return;
	mTimer = 0.0f;
	OnTimerFinished()();
}

void QuestTimer::OnTimerCollected(int inSeconds, bool inCollected, bool inWarning)
{
	mTimer += static_cast<float>(inSeconds);
	OnTimerUpdate()(mTimer, inSeconds, inCollected, inWarning);
}

void QuestTimer::OnMulliganDone()
{
	Quest::OnMulliganDone();
	mTimer = std::max(mTimer, mAtKick);								// there may be more that he has paid for since
	OnTimerUpdate()(mTimer, 0, false, false);
}
