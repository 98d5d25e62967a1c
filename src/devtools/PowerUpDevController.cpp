#include "devtools/PowerUpDevController.h"

#include "framework/core/ObjectUtilities.h"
#include "framework/log/TDDebug.h"
#include "gameplay/goal/CollisionAnnouncer.h"
#include "gameplay/goal/Goal.h"
#include "gameplay/powers/ExtraBalls.h"
#include "platform/core/Text.h"
#include "platform/core/Time.h"
#include "platform/physics/Body.h"
#include "platform/render/Camera.h"
#include "platform/render/Trail.h"
#include "platform/ui/DeveloperPanels.h"

REGISTER(PowerUpDevController)

void PowerUpDevController::Started()
{
	timeSinceLastKick = ballLifeTime;
	ballRigidbody = ball->Get<Body>();
	Goal::OnGoal().Add(*this, &PowerUpDevController::HandleGoal);
	goalCam->pEnabled(false);
	kickCam->pEnabled(true);
	ballLifeTime += kickDelay + activationDelay;
	StartRoutine(ResetBallInTime(0.0f));
}

void PowerUpDevController::Frame()
{
	if (IsRepeating() && timeSinceLastKick >= ballLifeTime)
	{
		timeSinceLastKick = 0.0f;
		StartCycle();
	}
	timeSinceLastKick += Time::pStep();
	DrawPanel();
}

void PowerUpDevController::StartCycle()
{
	StopRoutines();
	StartRoutine(ResetBallInTime(0.0f));
	StartRoutine(DoOneShot(kickDelay + activationDelay, true));
	StartRoutine(ActivatePowerup(activationDelay));
}

Routine PowerUpDevController::ResetBallInTime(float inDelay)
{
	co_await Seconds{inDelay};
	CleanupEffects();
	ballRigidbody->pPosition(ballKickPosition->pTransform().pPosition());
	ballRigidbody->pVelocity({});
	ballRigidbody->pAngularVelocity({});
	goal->Reset();
	goal->Initialize();
}

Routine PowerUpDevController::DoOneShot(float inDelay, bool inResetAfter)
{
	co_await Seconds{inDelay};
	TDDebug::Log("Applying Kick");
	ballRigidbody->pKinematic(false);
	ballRigidbody->pVelocity(ballKickPosition->pTransform().pForward() * kickPower);
	goal->SetKickedState(true);
	for (const Ref<PowerupEffect>& effect : currentPowerupEffects)
		if (effect)
		{
			TDDebug::Log("PE HandleOnKick: " + std::string(effect->GetClass().mName));
			effect->HandleOnKick();
			if (const auto* balls = dynamic_cast<const ExtraBalls*>(effect.Get()))
				balls->Kick(ballRigidbody->pVelocity());
		}
	if (inResetAfter)
		StartRoutine(ResetBallInTime(ballLifeTime));
}

Routine PowerUpDevController::ActivatePowerup(float inDelay)
{
	co_await Seconds{inDelay};
	ballRigidbody->pKinematic(true);
	TDDebug::Log("Activating Powerup");
	const size_t index = static_cast<size_t>(powerup);
	const Ref<SceneObject> made = index < powerupTemplates.size() ? Utilities::AddChild({}, powerupTemplates[index]) : nullptr;
	const Ref<PowerupEffect> effect = made ? made->Get<PowerupEffect>() : nullptr;
	if (!effect)
		co_return;
	made->pTransform().pPose({ballRigidbody->pPosition(), {}});
	effect->Initialize(ball->pObject(), ball->pObject(), goal->bottomCenter ? goal->bottomCenter->pTransform().pPosition() : Vec3{});
	currentPowerupEffects.push_back(effect);
}

void PowerUpDevController::CleanupEffects()
{
	for (const Ref<PowerupEffect>& effect : std::exchange(currentPowerupEffects, {}))
		if (effect)
			effect->HandleEndScenario();
	if (const Ref<Trail> trail = ball->Below<Trail>())
		trail->pTime(0.0f);
}

void PowerUpDevController::HandleGoal(Ref<Body>)
{
	for (const Ref<PowerupEffect>& effect : currentPowerupEffects)
		if (effect)
			effect->HandleOnGoal();
}

void PowerUpDevController::ToggleCams()
{
	goalCam->pEnabled(!goalCam->pEnabled());
	kickCam->pEnabled(!goalCam->pEnabled());
}

void PowerUpDevController::DrawPanel()
{
	namespace Panel = DeveloperPanels;
	const auto slider = [](const char* inName, float& ioValue, float inLowest, float inHighest) {
		Panel::Text(Format("{0}: {1}", inName, ioValue));
		Panel::Slider(std::string("##") + inName, ioValue, inLowest, inHighest);
	};
	const auto choice = [this](const char* inName, PowerupType inType) {
		if (Panel::Button(inName))
			powerup = inType;
	};
	const auto gap = [] { Panel::Text(" "); };

	if (Panel::Begin("Powers", guiBox))
	{
		slider("Ball Life Time", ballLifeTime, kickDelay + activationDelay + 1.0f, 8.0f);
		slider("Kick Power", kickPower, 1.0f, 35.0f);
		slider("Kick Delay", kickDelay, 0.1f, 15.0f);
		slider("PE Activation Delay", activationDelay, 0.1f, 15.0f);
		Panel::Text("Powerup: " + EnumName(powerup));
		choice("Fire", PowerupType::FireBall);
		Panel::SameLine();
		choice("Freeze", PowerupType::FreezeBall);
		choice("Golden", PowerupType::GoldenBall);
		Panel::SameLine();
		choice("Magnet", PowerupType::MagnetBall);
		choice("Multi", PowerupType::MultiBall);

		gap();
		if (Panel::Button(RepeatBoxText()))
			state = IsRepeating() ? State::Idle : State::Repeat;
		if (Panel::Button("OneShot"))
		{
			state = State::Idle;
			StartCycle();
		}
		gap();
		if (Panel::Button("Switch Cameras"))
			ToggleCams();
		gap();
		if (Panel::Button("Activate"))
		{
			state = State::Idle;
			StartRoutine(ActivatePowerup(0.0f));
		}
		if (Panel::Button("Kick"))
		{
			state = State::Idle;
			StartRoutine(DoOneShot(0.0f, false));
		}
		if (Panel::Button("Clean Up"))
		{
			state = State::Idle;
			StopRoutines();
			StartRoutine(ResetBallInTime(0.0f));
		}
	}
	Panel::End();
}
