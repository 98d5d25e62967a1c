#include "app/flow/FTUE.h"

#include "avatar/figure/PrototypePlayer.h"
#include "framework/core/TarrowFSM.h"
#include "framework/core/UtBehaviour.h"
#include "gameplay/scenario/ScenarioLogic.h"
#include "gameplay/targets/CareerModeRoundData.h"
#include "gameplay/targets/Collectible.h"
#include "match/MatchLogic.h"
#include "match/StageManager.h"
#include "modes/levels/CareerModeMatch.h"
#include "modes/levels/CareerModeUtility.h"
#include "platform/animation/AnimationController.h"
#include "platform/render/Camera.h"
#include "platform/scene/Scenes.h"
#include "platform/ui/Localization.h"
#include "platform/ui/Ui.h"
#include "platform/ui/UiPanel.h"
#include "player/configuration/CommonData.h"
#include "player/levels/SwazzleManager.h"

REGISTER(FTUE)

namespace
{
	constexpr float cHandAfter = 0.05f;								// game seconds
	constexpr float cTapAngle = -11.834f;
	constexpr int cFailsUntilShownAgain = 3;
	constexpr int cOverResults = 305;								// depth of a step that points at the screen of a lost level

	SwazzleUserData& Profile()										{ return SwazzleManager::Instance().userData; }

	/// Whether the player has seen it.
	bool* Seen(FTUE_MSG inMessage)
	{
		SwazzleUserData& profile = Profile();
		switch (inMessage)
		{
			case FTUE_MSG::FTUE_TARGET:		return &profile.IsTargetFTUEDone;
			case FTUE_MSG::FTUE_COLORTARGET: return &profile.IsColorTargetFTUEDone;
			case FTUE_MSG::FTUE_RINGS:		return &profile.IsRingTargetFTUEDone;
			case FTUE_MSG::FTUE_DEFLECTORS:	return &profile.IsDeflectorFTUEDone;
			default:						return nullptr;
		}
	}

	const ScenarioLogic* Scenario()
	{
		const Ref<CareerModeMatch> match = CareerModeUtility::_CareerModeMatch();
		return match && match->pMatchLogic() ? match->pMatchLogic()->scenarioLogic.Get() : nullptr;
	}

	/// No screen lies above the ball, either.
	bool CanSwipe()
	{
		const ScenarioLogic* scenario = Scenario();
		return scenario && scenario->AcceptingSwipes() && !Ui::Under(Camera::pMain()->WorldToScreen(scenario->player->GhostBallPosition()).XY());
	}

	/// Where a place of the pitch is seen, in the world of the widgets.
	Vec3 OnScreen(Vec3 inPlace)
	{
		const Vec3 pixel = Camera::pMain()->WorldToScreen(inPlace);
		const Vec3 place = Ui::pCamera()->ScreenToWorld({pixel.x, pixel.y, 0.0f});
		return {place.x, place.y, 0.0f};
	}

	/// Where there is room for a first shot: at what must be hit, else past the wall.
	bool IsOpenToTheLeft(float inBall)
	{
		const ScenarioData* data = Scenario()->pScenarioData();
		if (!data)
			return false;
		if (!data->_CollectibleData.empty() && !data->_CollectibleData.front()._MovementPos.empty())
			return OnScreen(data->_CollectibleData.front()._MovementPos.front()).x < inBall;
		float wall = 0.0f;
		for (const ObstacleData& obstacle : data->obstacles)
			wall += OnScreen(obstacle.position).x - inBall;
		return wall > 0.0f;
	}
}

void FTUE::Created()
{
	BaseBehaviour::Created();
	mDepth = Get<UiPanel>()->pDepth();
	ScenarioLogic::OnScenarioStart().Add(*this, &FTUE::HandleOnScenarioStart);
	ScenarioLogic::OnKick().Add(*this, &FTUE::HandleOnKick);
	_SigOnFTUE->AddListener(*this, &FTUE::HandleOnFTUE);
	_SigOnFTUEMsg->AddListener(*this, &FTUE::HandleOnFTUEMsg);
	TarrowFSM::AddOnCreateListener({*this, [this](TarrowFSM& inMachine) { inMachine.OnStateChange.AddOnce(*this, &FTUE::Hide); }});
	pObject().pActive(false);
}

/// Menus cover the pitch. The next free kick shows again what it needs.
void FTUE::Hide()
{
	mReminder.Stop();
	pObject().pActive(false);
	currentFtue = FTUE_MSG::NONE;									// a kick elsewhere doesn't answer it
}

void FTUE::Disabled()
{
	_mRetryText->pActive(false);
	_mFireballText->pActive(false);
}

void FTUE::HandleOnScenarioStart(const std::string&, bool)
{
	if (StageManager::CurrentMatchType() != MatchType::NewCareerMode)
		return;														// elsewhere it may be somebody else's kick
	Hide();															// the last free kick may have been left without a shot
	_mSwipText->pActive(false);
	_mMesgBox->pActive(false);
	mReminder = UtBehaviour::RunCoroutine(Guide());
}

/// Nothing is asked of the player before he can do it.
Routine FTUE::Guide()
{
	const Ref<FTUE> self = *this;
	co_await Until{CanSwipe};
	if (!self)
		co_return;
	self->CheckMessages();
	const int level = SwazzleManager::CurrentLevelNo();
	if (CommonData::GetInt("ForceTutorialShowTillLevel", 2) < level)
	{
		if (CommonData::GetInt("RemindPlayerToShootTillLevel", 5) < level)
			co_return;
		co_await Seconds{static_cast<float>(CommonData::GetInt("ReminPlayerToShootDuration", 5))};
		co_await Until{CanSwipe};
	}
	if (self && !self->pObject().pActive())							// no other step is on show
		self->ShowSwipe();
}

void FTUE::ShowSwipe()
{
	const Vec3 ball = OnScreen(Scenario()->player->GhostBallPosition());
	HandObject->pTransform().pPosition(ball);
	HandObject->pTransform().pLocalEuler({});
	HandObject->pTransform().pLocalScale({IsOpenToTheLeft(ball.x) ? -1.0f : 1.0f, 1.0f, 1.0f});
	HandObject->pActive(true);
	pObject().pActive(true);
	UtBehaviour::RunCoroutine(StartHand("Swipe"));
}

Routine FTUE::StartHand(std::string inTrigger)
{
	const Ref<FTUE> self = *this;
	_mSwipText->pActive(true);
	co_await Seconds{cHandAfter};
	if (self)
		self->_animator->Trigger(inTrigger);
}

void FTUE::CheckMessages()
{
	struct Message { CollectibleType mType; FTUE_MSG mMessage; const char* mKey; };
	constexpr Message cMessages[]{{CollectibleType::Collectible2, FTUE_MSG::FTUE_TARGET, "target_ftue"},
		{CollectibleType::CollectableColor, FTUE_MSG::FTUE_COLORTARGET, "color_ftue"}, {CollectibleType::CollectableRing, FTUE_MSG::FTUE_RINGS, "ring_ftue"}};
	for (const Message& message : cMessages)
		if (CurrentRound::Data()._CollectibleType == message.mType)
			ShowMessage(message.mMessage, message.mKey);
	const auto targets = Scenes::All<Collectible>();
	const auto counts = [](const Ref<Collectible>& target) {
		return target->pData()._CollectibleType != CollectibleType::CollectableColor || target->pData()._CollectibleSubType == CurrentRound::WantedColor();
	};
	if (const auto target = std::ranges::find_if(targets, counts); target != targets.end())
		PointAt((*target)->pTransform().pPosition());
	const ScenarioData* data = Scenario()->pScenarioData();
	if (!data)
		return;
	const auto board = std::ranges::find(data->obstacles, ObstacleType::Deflector, &ObstacleData::type);
	if (board == data->obstacles.end())
		return;
	ShowMessage(FTUE_MSG::FTUE_DEFLECTORS, "deflector_ftue");
	if (currentFtue == FTUE_MSG::FTUE_DEFLECTORS)
		PointAt(board->position + Vec3{0.0f, 0.9f, 0.0f});			// it stands on the ground
}

/// The arrow stays at the upper edge of its box, which lies beside the player's head, below all that can be hit.
void FTUE::PointAt(Vec3 inPlace)
{
	constexpr float cMost = 130.0f;									// to each side of the box's middle
	const Vec3 target = _mMesgBox->pTransform().ToLocal(OnScreen(inPlace));
	Transform& arrow = _mMesgPointUp->pTransform();
	const Vec3 place{std::clamp(target.x, -cMost, cMost), arrow.pLocalPosition().y, 0.0f};
	arrow.pLocalPosition(place);
	arrow.pLocalEuler({0.0f, 0.0f, std::atan2(place.x - target.x, target.y - place.y) * cRadToDeg});
}

void FTUE::ShowMessage(FTUE_MSG inMessage, const char* inKey)
{
	if (*Seen(inMessage) && !showAgain)
		return;
	_mMesgText->pKey(inKey);
	_mMesgBox->pActive(true);
	pObject().pActive(true);
	failedCount = 0;
	currentFtue = inMessage;
	for (const Ref<SceneObject>& other : {HandObject, _mSwipText, _mFireballText})
		other->pActive(false);
}

void FTUE::HandleOnKick()
{
	mReminder.Stop();
	mKnowsFireball |= _mFireballText->pActive();
	pObject().pActive(false);
	_mSwipText->pActive(false);
	_mMesgBox->pActive(false);
	Profile().IsSwipFTUEDone = true;
	isFirstTimelevel = showAgain = false;
	if (bool* seen = Seen(std::exchange(currentFtue, FTUE_MSG::NONE)))
		isFirstTimelevel = !std::exchange(*seen, true);
}

/// Who fails where a message came for the first time sees it again; who goes on failing sees all again.
void FTUE::HandleOnFTUEMsg(int inCount)
{
	failedCount += inCount;
	showAgain = failedCount >= cFailsUntilShownAgain || isFirstTimelevel;
}

void FTUE::HandleOnFTUE(std::string inStep, Ref<SceneObject> inAt)
{
	const bool isRetry = inStep == FTUE_RETRY_INIT;
	if (const Ref<UiPanel> panel = Get<UiPanel>())
		panel->pDepth(isRetry ? cOverResults : mDepth);
	if (!isRetry && inStep != FTUE_POWERUP_INIT)
		return pObject().pActive(false);
	if (!isRetry && (currentFtue != FTUE_MSG::NONE || (mKnowsFireball && !showAgain)))
		return;														// what must be hit comes first
	if (isRetry)
		mReminder.Stop();
	else
		failedCount = 0;
	_animator->ClearTrigger("Swipe");
	if (inAt)
		HandObject->pTransform().pPosition(inAt->pTransform().pPosition());
	HandObject->pTransform().pLocalEuler({0.0f, 0.0f, cTapAngle});
	HandObject->pTransform().pLocalScale({1.0f, 1.0f, 1.0f});
	HandObject->pActive(true);
	pObject().pActive(true);
	(isRetry ? _mRetryText : _mFireballText)->pActive(true);
	_animator->Trigger("Tap");
}
