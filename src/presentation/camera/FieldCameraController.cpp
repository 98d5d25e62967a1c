#include "presentation/camera/FieldCameraController.h"

#include "avatar/figure/AvatarManager.h"
#include "avatar/figure/PrototypePlayer.h"
#include "gameplay/goal/Goal.h"
#include "gameplay/scenario/Occasion.h"
#include "gameplay/scenario/ScenarioLogic.h"
#include "platform/core/Time.h"
#include "platform/physics/Body.h"
#include "platform/render/Camera.h"
#include "platform/scene/Scenes.h"
#include "presentation/camera/FieldCameraLookRotation.h"
#include "presentation/effects/QualityManager.h"

REGISTER(FieldCameraController)

Ref<PrototypePlayer> FieldCameraController::Player() const
{
	return AvatarManager::pCurrentPlayer();
}

void FieldCameraController::Started()
{
	Occasion::Now().mOnEnded.Add(*this, &FieldCameraController::HandleMatchEnded);
	Occasion::Now().mOnStageLoaded.Add(*this, &FieldCameraController::HandleStageLoaded);
	Goal::OnGoalPostCollision().Add(*this, &FieldCameraController::HandlePostCollision);
	Goal::OnGoal().Add(*this, [this](Ref<Body> inBall) { mBall = inBall; });		// of several balls, this one is worth a look
}

void FieldCameraController::Enabled()
{
	if (const Ref<Camera> camera = Get<Camera>())
		camera->pEnabled(true);
	OnFieldCameraEnable();
}

void FieldCameraController::Disabled()
{
	if (const Ref<Camera> camera = Get<Camera>())
		camera->pEnabled(false);
	SetState(State::Invalid);
}

void FieldCameraController::HandleMatchEnded()
{
	mMatchEnded = true;
	SetState(State::Invalid);
}

void FieldCameraController::SetState(State inState)
{
	QualityManager::_CanChangeQuality(inState != State::ScenarioIntro);
	if (inState != State::Invalid && inState != State::PostKick)
		mMatchEnded = false;
	switch (inState)
	{
		case State::MatchIntro:
			StartMatchIntro(Occasion::Now().mStage);
			break;
		case State::ScenarioIntro:
			mIntro.Stop();
			StartPreKickUnlocked();
			break;
		case State::PreKickUnlocked:
			StartPreKickUnlocked();
			break;
		case State::PreKickLocked:
			StartPreKickLocked();
			break;
		case State::PostKick:
			StartPostKick();
			SetupLookAt(false);
			break;
		default:
			mIntro.Stop();
			mState = inState;
			SetupLookAt(false);
	}
	OnFieldCamStateChange(inState);
}

void FieldCameraController::SetupLookAt(bool inStart)
{
	if (!mLookRotation)
		return;
	if (!inStart)
		mLookRotation->StopRotation();
	else if (const Ref<PrototypePlayer> player = Player(); player && player->ghostBall)
		mLookRotation->StartRotation(player->ghostBall->pTransform().pPosition());
}

// The flight over the stage ------------------------------------------------------------------------------------------

const StageCameraRecord* FieldCameraController::RecordOf(Stage inStage) const
{
	const auto index = static_cast<size_t>(inStage);
	const bool usable = static_cast<int>(inStage) >= 0 && index < m_stageCameraRecords.size() && m_stageCameraRecords[index].matchIntroKeyframes.size() >= 2;
	return usable ? &m_stageCameraRecords[index] : nullptr;
}

void FieldCameraController::SetupCamera(Stage inStage)
{
	if (const StageCameraRecord* record = RecordOf(inStage == Stage::FTUE ? Stage::SnowCliff : inStage))
	{
		pTransform().pPosition(record->matchIntroKeyframes[0].position);
		pTransform().pEuler(record->matchIntroKeyframes[0].rotation);
	}
}

void FieldCameraController::PushToDebugMatchIntroKeyframes(int inStage)
{
	const StageCameraRecord* record = RecordOf(static_cast<Stage>(inStage));
	const Ref<SceneObject> markers[]{m_debugMatchIntroKeyframe0, m_debugMatchIntroKeyframe1};
	for (size_t i = 0; record && i < std::size(markers); ++i)
		if (markers[i])
		{
			markers[i]->pTransform().pPosition(record->matchIntroKeyframes[i].position);
			markers[i]->pTransform().pEuler(record->matchIntroKeyframes[i].rotation);
		}
}

void FieldCameraController::PullFromDebugMatchIntroKeyframes(int inStage)
{
	const Ref<SceneObject> markers[]{m_debugMatchIntroKeyframe0, m_debugMatchIntroKeyframe1};
	for (size_t i = 0; RecordOf(static_cast<Stage>(inStage)) && i < std::size(markers); ++i)
		if (markers[i])
			m_stageCameraRecords[static_cast<size_t>(inStage)].matchIntroKeyframes[i] = {markers[i]->pTransform().pPosition(), markers[i]->pTransform().pEuler()};
}

void FieldCameraController::StartMatchIntro(Stage inStage)
{
	pObject().pActive(true);
	mIntro = StartRoutine(MatchIntro(inStage == Stage::Career || inStage == Stage::FTUE ? Stage::SnowCliff : inStage));
}

Routine FieldCameraController::MatchIntro(Stage inStage)
{
	mState = State::MatchIntro;
	if (const StageCameraRecord* found = RecordOf(inStage))
	{
		const StageCameraRecord record = *found;
		const auto& keys = record.matchIntroKeyframes;
		const float power = 1.0f + 5.0f * std::min(std::abs(record.curveAcceleration), 1.0f);
		for (float t = 0.0f; record.matchIntroDuration > 0.0f && t < 1.0f;)
		{
			t = std::min(t + Time::pStep() / record.matchIntroDuration, 1.0f);
			const float even = (1.0f - std::cos(cPi * t)) / 2.0f;
			const float eased = record.curveAcceleration > 0.0f ? std::pow(even, power) : 1.0f - std::pow(1.0f - even, power);
			if (eased >= 0.99998f)
				break;
			const Pose end = KickCameraPose();						// it follows the kicker during the flight
			const Quat from = Quat::FromEuler(keys[0].rotation), over = Quat::FromEuler(keys[1].rotation);
			pTransform().pPosition(QuadraticBezier(keys[0].position, keys[1].position, end.mPosition, eased));
			pTransform().pRotation(Slerp(Slerp(from, over, eased), Slerp(over, end.mRotation, eased), eased));
			co_await NextFrame{};
		}
	}
	SetState(State::PreKickUnlocked);
}

// Before the kick ----------------------------------------------------------------------------------------------------

Pose FieldCameraController::KickFrame(Vec3 inTarget, Vec3 inGhostBallPos) const
{
	const Vec3 origin{Blend(inTarget.x, inGhostBallPos.x, m_framingBallWeight.x), Blend(inTarget.y, inGhostBallPos.y, m_framingBallWeight.y),
					  Blend(inTarget.z, inGhostBallPos.z, m_framingBallWeight.z)};
	const Vec3 goal = m_goal ? m_goal->pTransform().pPosition() : Vec3{};
	return {origin, Quat::Look((goal - origin).Flat())};
}

FieldCameraController::KickFramePose FieldCameraController::GetPrekickLockedStateForTarget(Vec3 inTarget, Vec3 inGhostBallPos) const
{
	const Pose frame = KickFrame(inTarget, inGhostBallPos);
	return {frame.mPosition, frame.mRotation.Euler()};
}

Pose FieldCameraController::KickCameraPose() const
{
	Pose frame = mMatKickCamLocked;
	if (mState != State::PreKickLocked && mState != State::PostKick)
	{
		const Ref<PrototypePlayer> player = Player();
		if (!player)
			return pTransform().pPose();							// nobody to frame: it stays
		const Vec3 ball = player->GhostBallPosition();
		frame = KickFrame(player->SpineCenter ? player->SpineCenter->pTransform().pPosition() : ball, ball);
	}
	const float pitch = Occasion::Now().mType == MatchType::FREEKICK ? _FreeKick_CameraPitch : m_kickCameraPitch;
	return frame * Pose{m_kickCameraOffset, Quat::FromEuler(pitch, 0.0f, 0.0f)};
}

void FieldCameraController::PreKickUpdate()
{
	_CamSmoothSpeed = 2.0f;
	pTransform().pPose(KickCameraPose());
}

void FieldCameraController::StartPreKickUnlocked()
{
	mState = State::PreKickUnlocked;
	OnPreKickUnlockedStart();
}

void FieldCameraController::StartPreKickLocked()
{
	if (const Ref<PrototypePlayer> player = Player())
	{
		const Vec3 ball = player->GhostBallPosition();
		mMatKickCamLocked = KickFrame(player->SpineCenter ? player->SpineCenter->pTransform().pPosition() : ball, ball);
		PreKickUpdate();
	}
	mState = State::PreKickLocked;
	SetupLookAt(true);
}

void FieldCameraController::AfterFrame()
{
	if (mMatchEnded)
		return;
	if (mState == State::PreKickUnlocked)
		PreKickUpdate();
	else if (mState == State::PostKick && Occasion::Now().mType != MatchType::FREEKICK)
		PostKickUpdate();
}

// After the kick -----------------------------------------------------------------------------------------------------

void FieldCameraController::StartPostKick()
{
	mState = State::PostKick;
	mPostCamSmoothSpeed = mJoltLeft = 0.0f;
	mJolt = {};
	const Ref<PrototypePlayer> player = Player();
	mBall = player ? player->ballRigidbody : Ref<Body>();
	if (mBall)
		mPostKickOffsetFromBall = pTransform().pPosition() - mBall->pShownPosition();
}

float FieldCameraController::GoalTop() const
{
	const Ref<ScenarioLogic> scenario = Scenes::First<ScenarioLogic>();
	return scenario && scenario->goal && scenario->goal->topCenter ? scenario->goal->topCenter->pTransform().pPosition().y : 0.0f;
}

/// Only a shot against the post jolts, not the ball that rolls out of the net.
void FieldCameraController::HandlePostCollision(SceneObject&)
{
	if (!Goal::pGoal() && !Goal::pMiss())
		mJoltLeft = 1.0f;
}

void FieldCameraController::PostKickUpdate()
{
	constexpr float cJoltTime = 0.3f;								// seconds
	constexpr float cSwings = 2.0f;
	Transform& self = pTransform();
	self.pPosition(self.pPosition() - mJolt);
	FollowBall();
	mJolt = {0.0f, _ShakeOffset * mJoltLeft * std::cos((1.0f - mJoltLeft) * cSwings * 2.0f * cPi), 0.0f};
	self.pPosition(self.pPosition() + mJolt);
	mJoltLeft = std::max(0.0f, mJoltLeft - Time::pStep() / cJoltTime);
}

void FieldCameraController::FollowBall()
{
	constexpr float cAfterMiss = 4.0f;
	if (!mBall)
		return;
	Transform& self = pTransform();
	const Vec3 start = self.pPosition(), ball = mBall->pShownPosition();

	const bool isNear = m_goal && Distance(m_goal->pTransform().pPosition(), self.pPosition()) < _CameraStopDistance;
	const auto turnAfterBall = [&](float inPerSecond) {
		self.pRotation(BlendNormalised(self.pRotation(), Quat::Look(ball - self.pPosition()), inPerSecond * Time::pStep()));
	};
	if (Goal::pMiss() && ball.z > 0.0f)								// beside the goal, or over it
		turnAfterBall(cAfterMiss);
	else if (Goal::pGoal() && !isNear)
		turnAfterBall(_EaseinPower);
	if (isNear || Goal::pGoal() || Goal::pMiss())
		return;

	mPostCamSmoothSpeed += _InitialSpeed;
	const Vec3 target = ball + mPostKickOffsetFromBall;
	const float ceiling = GoalTop() + _GoalHeightOffset;
	float height = self.pPosition().y;
	if (ball.y > height && ball.y < ceiling)
		height = ball.y;
	else if (target.y > ceiling)
		return;
	self.pPosition(Blend(start, {target.x, height, target.z}, std::min(mPostCamSmoothSpeed, _CamSmoothSpeed) * Time::pStep()));
}
