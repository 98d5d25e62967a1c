#include "career/chapters/UICareerHud.h"
#include "career/map/BallMoveAnimator.h"
#include "career/map/CareerMap.h"
#include "career/map/CareerMapPanel.h"
#include "career/map/CareerProgress.h"
#include "career/map/CareerStage.h"
#include "career/map/MapSlot.h"
#include "career/map/UIMapAvatar.h"
#include "framework/device/ConnectivityMonitor.h"
#include "framework/log/TDDebug.h"
#include "framework/util/Utilities.h"
#include "match/StageManager.h"
#include "match/hud/EffectsPanel.h"
#include "platform/animation/AnimationController.h"
#include "platform/core/Time.h"
#include "platform/data/Json.h"
#include "player/configuration/records/LBEntry.h"
#include "player/profile/UserData.h"
#include "services/web/WSLeague.h"
#include "ui/messages/Notices.h"
#include "ui/panels/TDUI.h"

// What the map does when a level has been won ------------------------------------------------------------------------

namespace
{
	constexpr float cApplause = 1.5f;								// seconds for the stars of the last level
	constexpr const char* cCongratulated = "CareerWon";				// in the profile

	Ref<MapSlot> SlotAt(int inLevel)
	{
		const auto& slots = CareerMap::MapSlots();
		return inLevel >= 0 && inLevel < std::ssize(slots) ? slots[static_cast<size_t>(inLevel)] : nullptr;
	}
}

Routine CareerMap::CheckForBagReward()
{
	MapClickableItem::pAllowClick(false);
	if (const Ref<MapSlot> won = SlotAt(CareerProgress::PlayedLevels() - 1))
		won->SetStarsStatus(false);
	CenterOnMap(CareerProgress::PlayedLevels() - 1);
	co_await Seconds{0.8f};

	const int won = CareerProgress::PlayedLevels() - 1;
	const bool isLast = won + 1 >= CareerProgress::TotalLevels();
	if (const Ref<MapSlot> slot = SlotAt(won))
	{
		if (slot->pAnimator())
			slot->pAnimator()->PlayState("StarOn");
		slot->LevelCompleted();
		EffectsPanel::Celebrate(&EffectsPanel::ShowLevelWonEffects);
	}
	const auto place = static_cast<size_t>(GetStageByIndex(won));
	const Ref<CareerStage> stage = place < mCareerStages.size() ? mCareerStages[place] : nullptr;
	if (stage && stage->CheckForBagReward(won))
	{
		co_await Until{[=] { return !stage || !stage->HasBag(won); }};
		MapClickableItem::pAllowClick(false);
	}
	if (isLast)														// nowhere to jump
	{
		pMovePlayer() = false;
		MapClickableItem::pAllowClick(true);
		MarkCurrentLevel();
		StartRoutine(Congratulate());
		co_return;
	}
	co_await Seconds{_MoveStartTime};
	StartMoving();
}

/// Once, to who has won all levels. Who leaves before it reads it when he comes back.
Routine CareerMap::Congratulate()
{
	if (CareerProgress::PlayedLevels() < CareerProgress::TotalLevels() || UserData::HasKey(cCongratulated))
		co_return;
	co_await Seconds{cApplause};
	UserData::AddData(cCongratulated, true);
	ShowNotice("career_won", "congratulations");
}

void CareerMap::StartMoving()
{
	const int won = CareerProgress::PlayedLevels() - 1;
	const Ref<MapSlot> from = SlotAt(won), to = SlotAt(won + 1);
	const Ref<BallMoveAnimator> ball = pBallMoveAnim();
	if (!from || !to || !ball)
		return OnMovementComplete();
	UIPlayerAvatar::Hide();
	mMoveTime = 0.0f;
	mStartMoving = true;
	mStartPosition = from->pTransform().pPosition();
	mEndPosition = to->pTransform().pPosition();
	ball->StartMoving(from->pObject(), to->pObject(), CallbackTo<&CareerMap::OnMovementComplete>(*this));
}

void CareerMap::OnMovementComplete()
{
	MapClickableItem::pAllowClick(true);
	pMovePlayer() = false;
	MarkCurrentLevel();
	if (CareerMapPanel::pShowPreLevelUI())
		mPrelevelPopUpDelay = _PrelevelPopUpDelay;
}

void CareerMap::Frame()
{
	if (TDUI::pCurrentExclusiveUI())
		return;
	Glide();
	WaitForPrelevel();
}

void CareerMap::Glide()
{
	if (!mStartMoving)
		return;
	mMoveTime += Time::pStep();
	if (mMoveTime > _MoveTimer)
	{
		mStartMoving = false;
		return;
	}
	mPosition.z = Blend(mStartPosition, mEndPosition, mMoveTime / _MoveTimer).z;
	CheckCameraPositionRangeOnLerp();
	PlaceCamera(mPosition);
}

void CareerMap::WaitForPrelevel()
{
	if (mPrelevelPopUpDelay <= 0.0f)
		return;
	mPrelevelPopUpDelay -= Time::pStep();
	if (mPrelevelPopUpDelay > 0.0f)
		return;
	const int next = CareerProgress::PlayedLevels();
	if (const Ref<MapSlot> slot = SlotAt(next))
		slot->ProcessClick();
	else
		TDDebug::LogError(Format("CareerMap: MapSlots.Count {0} < StageManager.CurrentStageMatchInfo.Length {1}", std::ssize(MapSlots()), next), TDDebug::Mask::None,
			TDDebug::Priority::High);
}

// Leaderboards -------------------------------------------------------------------------------------------------------

void CareerMap::OnFBLogin(bool inLoggedIn)
{
	if (!inLoggedIn)
		return;
	StageManager::OnFacebookLogin();
	PostEventsScore();
}

void CareerMap::PostEventsScore()
{
	mScoreCallCount = 0;
	if (!ConnectivityMonitor::pIsInternetAvailable())
		return;
	const std::string player = Utilities::GetUniqueID();
	const std::vector<MatchInfo>& progress = StageManager::CurrentStageMatchInfo();
	int64_t sum = 0;
	for (size_t i = 0; i < progress.size(); ++i)
		if (progress[i].highScore > 0)
		{
			const std::string board = LevelLBName + std::to_string(i);
			++mScoreCallCount;
			WSLeague::PostToGlobalLeaderboard(board, progress[i].highScore, 0, 0, CallbackTo<&CareerMap::OnScorePosted>(*this));
			WSLeague::RemoveUserFromleaderboard(board, player);
			sum += progress[i].highScore;
		}
	WSLeague::RemoveUserFromleaderboard(GlobalLBName, player);
	if (sum == 0)
		return;
	++mScoreCallCount;
	WSLeague::PostToGlobalLeaderboardSafeOff(GlobalLBName, sum, static_cast<int>(progress.size()), 0, 0, CallbackTo<&CareerMap::OnScorePosted>(*this));
}

void CareerMap::OnScorePosted(WebServiceEvent inEvent, const std::string&)
{
	if (inEvent == WebServiceEvent::COMPLETE || inEvent == WebServiceEvent::ERROR)
		--mScoreCallCount;
}

void CareerMap::OnGetGlobalLeaderboardLeaders(WebServiceEvent inEvent, const std::string& inText)
{
	const Ref<UICareerHud> hud = UICareerHud::Instance();
	const auto entries = inEvent == WebServiceEvent::COMPLETE ? Json::Read<std::vector<LBEntry>>(inText) : std::nullopt;
	if (!entries || !hud)
		return;
	const auto own = std::ranges::find(*entries, Utilities::GetUUID(), &LBEntry::member);
	if (own != entries->end())
		hud->ShowPlayerRank(*own);
}
