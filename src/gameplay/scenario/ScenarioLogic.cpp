#include "gameplay/scenario/ScenarioLogic.h"

#include "avatar/figure/AvatarManager.h"
#include "avatar/figure/PrototypePlayer.h"
#include "framework/core/TarrowFSM.h"
#include "framework/log/TDDebug.h"
#include "gameplay/defenders/Defender.h"
#include "gameplay/goal/CollisionAnnouncer.h"
#include "gameplay/goal/Goal.h"
#include "gameplay/goalkeeper/GoalieController.h"
#include "gameplay/input/FlickInterpreter.h"
#include "gameplay/input/SwipeTracker.h"
#include "gameplay/kick/BurningBall.h"
#include "gameplay/kick/KickHandler.h"
#include "gameplay/kick/WindManager.h"
#include "gameplay/obstacles/WoodenGridObstacle.h"
#include "gameplay/powers/PowerupManager.h"
#include "gameplay/scenario/Occasion.h"
#include "platform/core/Service.h"
#include "platform/core/Time.h"
#include "platform/physics/Contact.h"
#include "platform/scene/Scenes.h"
#include "ui/panels/GuiManager.h"

REGISTER(MatchCamera)
REGISTER(ScenarioLogic)

namespace
{
	struct Scenarios
	{
		Event<const std::string&, bool> mOnStart;
		Event<bool> mOnAcceptingSwipes;
		Event<float> mOnWindUp;
		Event<> mOnKick;
		Event<ScenarioLogic&, float, Vec2, int> mOnGoal;
		Event<ScenarioLogic&> mOnMiss;
		Event<Vec3> mOnBallIn;
		bool mAtOnce = true;										// who starts the game can shoot at once: no flight, no run-up
	};

	constexpr float cScrubDelay = 0.5f;								// seconds after swipes open
	constexpr size_t cManyDefenders = 16;
}

Event<const std::string&, bool>&		ScenarioLogic::OnScenarioStart()	{ return State<Scenarios>().mOnStart; }
Event<bool>&							ScenarioLogic::OnAcceptingSwipes()	{ return State<Scenarios>().mOnAcceptingSwipes; }
Event<float>&							ScenarioLogic::OnWindUp()			{ return State<Scenarios>().mOnWindUp; }
Event<>&								ScenarioLogic::OnKick()				{ return State<Scenarios>().mOnKick; }
Event<ScenarioLogic&, float, Vec2, int>& ScenarioLogic::OnGoal()			{ return State<Scenarios>().mOnGoal; }
Event<ScenarioLogic&>&					ScenarioLogic::OnMiss()				{ return State<Scenarios>().mOnMiss; }
Event<Vec3>&							ScenarioLogic::OnBallIn()			{ return State<Scenarios>().mOnBallIn; }

void ScenarioLogic::SkipNextApproach()								{ State<Scenarios>().mAtOnce = true; }

// Life ---------------------------------------------------------------------------------------------------------------

void ScenarioLogic::Created()
{
	BaseBehaviour::Created();
	kickHandler = Get<KickHandler>();
	flickInterpreter = Get<FlickInterpreter>();
	kickHandler->OnKickDataReady.Add(*this, &ScenarioLogic::HandleOnKickDataReady);
	AvatarManager::OnPlayerInitialized().Add(*this, &ScenarioLogic::OnPlayerInitialized);
	PrototypePlayer::OnKickImpactTrigger().Add(*this, &ScenarioLogic::HandlePlayerOnKickImpactTrigger);
	if (cam)
		cam->OnFieldCamStateChange.Add(*this, &ScenarioLogic::HandleCameraOnStateChange);
	Goal::OnGoal().Add(*this, &ScenarioLogic::HandleGoal);
	Goal::OnMiss().Add(*this, &ScenarioLogic::HandleMiss);
}

void ScenarioLogic::Enabled()
{
	if (std::exchange(mSettingsRequested, true))
		return;
	kickHandler->OnKickScrubUpdate.Add(*this, &ScenarioLogic::HandleOnKickScrubUpdate);
	ScoringSystem::LoadScoreSetup();
}

void ScenarioLogic::ResetPlayer()
{
	if (!player)
		return;
	player->Reset(false);
	player->ResetKickState();
}

void ScenarioLogic::OnPlayerInitialized()
{
	player = AvatarManager::pCurrentPlayer();
	if (!player)
		return;
	player->OnApproachAnimationStart.AddOnce(*this, &ScenarioLogic::HandleOnApproachAnimationStart);
	player->OnApproachAnimationComplete.AddOnce(*this, &ScenarioLogic::HandleOnApproachComplete);
	ResetPlayer();

	if (!_MaleDefender || !_FemaleDefender)
		for (const Ref<Defender>& defender : Scenes::All<Defender>())
			(defender->pObject().pTag() == "Male" ? _MaleDefender : _FemaleDefender) = defender->pObject();
	for (const Ref<SceneObject>& model : {_MaleDefender, _FemaleDefender})
		if (model && !model->pTemplate())
			model->pActive(false);

	if (!_BallRigidbody)
		_BallRigidbody = player->ballRigidbody;
	if (const Ref<WindManager> wind = WindManager::Instance())
		wind->mBallRigidBody = player->ballRigidbody;
	if (const Ref<CollisionAnnouncer> ball = _BallRigidbody ? _BallRigidbody->Get<CollisionAnnouncer>() : Ref<CollisionAnnouncer>())
	{
		ball->OnTrigger.AddOnce(*this, &ScenarioLogic::OnBallTriggers);
		ball->OnCollision.AddOnce(*this, &ScenarioLogic::OnBallCollision);
	}
}

// Set-up -------------------------------------------------------------------------------------------------------------

void ScenarioLogic::Initialize(AssetOf<ScenarioData> inData, std::shared_ptr<DefenderOutfitData> inOutfit, bool inShowObjectiveUI, bool inClimaxShot)
{
	if (!inData.Get())
		return;
	data = inData;
	if (const ScenarioCamSettings* settings = _ScenariosCamSettings.Get())
		data->GrabCamSettings(settings->_CamSettings);
	InitDefenderOutfit(std::move(inOutfit));
	DoInitialization(inShowObjectiveUI, inClimaxShot);
}

void ScenarioLogic::DoInitialization(bool inShowObjectiveUI, bool inClimaxShot)
{
	if (const Ref<PowerupManager> powers = PowerupManager::Instance())
		powers->Deinitialize();
	StopRoutines();

	const MatchType type = Occasion::Now().mType;
	if (player && (!inClimaxShot || type != MatchType::NewCareerMode))	// there a banner first counts up, and shows the kicker
	{
		player->pObject().pActive(true);
		if (player->ballRigidbody)
			player->ballRigidbody->pObject().pActive(true);
	}
	mStartIntro = true;
	mShowingObjective = inShowObjectiveUI && type == MatchType::NewCareerMode;

	PlaceScenario(inClimaxShot);
	switch (type)
	{
		case MatchType::NewCareerMode:
			if (inClimaxShot || mShowingObjective)
				CameraOnStartScenario();
			else
				StartPlayerApproach();
			break;
		case MatchType::RealTimeMultiplayer:
		case MatchType::Vrask:
		case MatchType::FTUE:
			StartPlayerApproach();
			break;
		case MatchType::FREEKICK:
			ApproachStart();
			CameraOnStartScenario();
			if (player)
				player->UpdateGhostBallPosition(player->GhostBallPosition());
			break;
		default:
			break;
	}

	if (type == MatchType::FREEKICK || type == MatchType::FTUE)
		GuiManager::HideTransitionPanel(_ObjectivePanelDelay);

	AcceptingSwipes(false);
	mShot = Shot::Placed;
	if (type == MatchType::Career && !mShowingObjective)
		StartPlayerApproach();

	OnScenarioStart()(data.pName(), inClimaxShot);
	TDDebug::Log("Scenario Initialized");
}

void ScenarioLogic::SetupScenario(bool inDoApproach)
{
	PlaceScenario(false);
	mStartIntro = inDoApproach;
	StartPlayerApproach();
}

void ScenarioLogic::StartApproach()
{
	mStartIntro = true;
	StartPlayerApproach();
}

void ScenarioLogic::StartPlayerApproach()
{
	if (!std::exchange(mStartIntro, false))
		return;
	ApproachStart();
	CameraOnStartScenario();
}

void ScenarioLogic::ApproachStart()
{
	if (!_BallRigidbody || !player || !data)
		return;
	_BallRigidbody->pKinematic(true);
	player->ResetAndStart(data->kickType, false, State<Scenarios>().mAtOnce);
	player->AnimSpeed(1.0f);
}

void ScenarioLogic::CameraOnStartScenario()
{
	if (cam && Occasion::Now().mHasStages && !IsFlyingIn())
		cam->SetState(std::exchange(Occasion::Now().mShouldIntroduceStage, false) && !State<Scenarios>().mAtOnce ? MatchCamera::State::MatchIntro : MatchCamera::State::ScenarioIntro);
}

void ScenarioLogic::Cancel()
{
	TDDebug::Log("Canceling Scenario");
	StopRoutines();
	mShot = Shot::None;
	AcceptingSwipes(false);
	RemoveDefendersAndTeammates();
	RemoveCollectibles();
	RemoveBoats();
	HideMovingObstacles();
	if (mWoodenGridObstacle)
		mWoodenGridObstacle->DeInit();
	RemovePlayerPlatform(true);
	if (goalieController)
	{
		goalieController->DeInit("Scenario Cancel");
		if (TarrowFSM::pCurrentStateName() == States::CareerMode)
			goalieController->ForgetOutfit();
	}
	ResetPlayer();
	if (const Ref<PowerupManager> powers = PowerupManager::Instance())
		powers->Deinitialize();
	if (goal)
		goal->Deinitialize();
	TDDebug::Log("Canceled Scenario");
	ResetScoringSystem();
	OnScoreMultiplier(0);
	mStreakBonus = 0;
}

void ScenarioLogic::SetAnimationSpeeds(float inSpeed)
{
	if (player)
		player->AnimSpeed(inSpeed);
	if (defenders.size() > cManyDefenders)
		TDDebug::LogWarning("Lots of Defenders to loop through");
}

// Run-up and aiming --------------------------------------------------------------------------------------------------

void ScenarioLogic::HandleOnApproachAnimationStart(float, PrototypePlayer&)
{
	approachComplete = false;
	AcceptingSwipes(false);
}

void ScenarioLogic::HandleOnApproachComplete(PrototypePlayer&)
{
	if (cam && (cam->GetState() == MatchCamera::State::ScenarioIntro || cam->GetState() == MatchCamera::State::PreKickUnlocked))
		InitializePowerups();
	approachComplete = true;
	if (!IsFlyingIn())
		OpenForSwipes();
	if (goal)
		goal->Initialize();
}

bool ScenarioLogic::IsFlyingIn() const
{
	return cam && cam->GetState() == MatchCamera::State::MatchIntro;
}

void ScenarioLogic::OpenForSwipes()
{
	AcceptingSwipes(!IsCountingDown || !IsCountingDown());
	kickHandler->pBallInitialPosition(player->GhostBallPosition());
	TryStartAcceptingSwipes();
}

/// From now on until the kick power-ups can be activated.
void ScenarioLogic::InitializePowerups()
{
	const Ref<PowerupManager> powers = PowerupManager::Instance();
	if (!powers || !_BallRigidbody || !player || !player->ghostBall || !goal || !goal->bottomCenter)
		return;
	powers->Initialize(_BallRigidbody->pObject(), *player->ghostBall, goal->bottomCenter->pTransform().pPosition());
}

void ScenarioLogic::HandleCameraOnStateChange(MatchCamera::State inState)
{
	if (inState == MatchCamera::State::MatchIntro)
		mCamIntroHappened = true;
	if (inState == MatchCamera::State::PreKickUnlocked && std::exchange(mCamIntroHappened, false))
	{
		if (const Ref<PowerupManager> powers = PowerupManager::Instance(); powers && !powers->pInitialized())
			InitializePowerups();
		if (approachComplete && player && !GoalMissHappened())
			OpenForSwipes();
	}
	if (inState == MatchCamera::State::ScenarioIntro || inState == MatchCamera::State::PreKickUnlocked)
		TryStartAcceptingSwipes();
}

/// The camera holds still as soon as the player may aim.
void ScenarioLogic::TryStartAcceptingSwipes()
{
	if (cam && approachComplete && !Kicked() && cam->GetState() == MatchCamera::State::PreKickUnlocked)
		cam->SetState(MatchCamera::State::PreKickLocked);
}

void ScenarioLogic::AcceptingSwipes(bool inAccept)
{
	State<Scenarios>().mAtOnce &= !inAccept;
	if (inAccept)
	{
		timeSinceAcceptingSwipes = 0.0f;
		if (data && _BallRigidbody && player && goal && goal->bottomCenter)
			kickHandler->Initialize(_BallRigidbody, player->pTransform(), player->GhostBallPosition(), data->kickType == KickType::Header, false,
									goal->bottomCenter->pTransform().pPosition(), player->_BallRenderer);
	}
	else
		kickHandler->Deinitialize();
	_acceptingSwipes = inAccept;
	OnAcceptingSwipes()(inAccept);
}

void ScenarioLogic::OpenAfterCountDown()
{
	if (mClimaxShot || (approachComplete && !IsFlyingIn()))
		AcceptingSwipes(true);
}

void ScenarioLogic::Frame()
{
	if (mShot == Shot::Placed && AcceptingSwipes())
		timeSinceAcceptingSwipes += Time::pStep();
}

void ScenarioLogic::HandleOnKickScrubUpdate(float inProgress)
{
	if (timeSinceAcceptingSwipes < cScrubDelay || Kicked())
		return;
	if (player)
		player->normalizedScrubTime = inProgress;
	OnWindUp()(inProgress);
}

// The kick -----------------------------------------------------------------------------------------------------------

void ScenarioLogic::HandleOnKickDataReady(const KickData&)
{
	if (player)
		player->TakeOverKick(false);
	if (goalieController)
		goalieController->PlayerKicked();
	kickHandler->StopNewFlicks();
}

void ScenarioLogic::HandlePlayerOnKickImpactTrigger()
{
	SwipeTracker::pShowTrail(false);
	SwipeTracker::DisableTrail();
	if (_BallRigidbody)
		_BallRigidbody->pKinematic(false);
	const Ref<PowerupManager> powers = PowerupManager::Instance();
	if (powers)
		powers->DisablePurchasing();
	mShot = Shot::Kicked;
	mBallCameBack = false;
	mScoringSystem.OnKick();
	if (goal)
		goal->SetKickedState(true);
	if (powers)
		powers->HandleOnKick();
	StartRoutine(MissAfterTimeout());
	if (player)														// another ball may have been put on since
		kickHandler->pBallMesh(player->_BallRenderer);
	kickHandler->ApplyKickImpact();
	if (cam)
		cam->SetState(MatchCamera::State::PostKick);
	OnKick()();
}

bool ScenarioLogic::IsBallBeforeGoal(float inLater) const
{
	return _BallRigidbody && goal && goal->bottomCenter &&
		   _BallRigidbody->pPosition().z + _BallRigidbody->pVelocity().z * inLater < goal->bottomCenter->pTransform().pPosition().z;
}

/// A magnet may just be bringing back a ball that was stopped.
Routine ScenarioLogic::MissAfterTimeout()
{
	constexpr float cArrival = 2.0f;								// seconds, at most
	co_await Seconds{goalTimeout};
	const auto arrives = [this] { return PowerupManager::PowerupIsActive(PowerupType::MagnetBall) && IsBallBeforeGoal() && !IsBallBeforeGoal(cArrival); };
	for (float left = cArrival; left > 0.0f && arrives(); left -= Time::pStep())
		co_await NextFrame{};
	if (goal)
		goal->TriggerMiss();
}

/// A ball that no longer flies towards the goal, and hasn't reached it, has missed. That is one miss: others may still be under way.
void ScenarioLogic::TriggerMissOfBallGoingBack()
{
	if (mShot != Shot::Kicked || mBallCameBack || PowerupManager::PowerupIsActive(PowerupType::MagnetBall))
		return;
	mBallCameBack = IsBallBeforeGoal() && _BallRigidbody->pVelocity().z <= 0.0f;
	if (mBallCameBack)
		goal->TriggerMissHelper(_BallRigidbody);
}

void ScenarioLogic::Step()
{
	TriggerMissOfBallGoingBack();
}

void ScenarioLogic::OnBallTriggers(Collider& inOther, Collider&)
{
	if (inOther.pObject().pLayerBit() == Layers::Bit(LAYER_DEFENCE_NAME) && !BurningBall::Burns())
		TriggerMissOfBallGoingBack();
}

void ScenarioLogic::OnBallCollision(const Contact& inContact, SceneObject&)
{
	if (inContact.mCollider)
		OnBallTriggers(*inContact.mCollider, *inContact.mPoints.front().mOwn);
}
