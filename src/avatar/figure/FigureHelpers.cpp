#include "avatar/figure/FigureHelpers.h"

#include "framework/log/TDDebug.h"
#include "platform/animation/AnimationController.h"
#include "platform/animation/ClipPlayer.h"
#include "platform/core/Random.h"
#include "platform/core/Time.h"
#include "platform/input/Input.h"

REGISTER(ProtoPlayerUIAnimationManager)
REGISTER(LookatBall)
REGISTER(PlayerControlScript)
REGISTER(PrototypeCameraTarget)
REGISTER(PrototypeSpawner)
REGISTER(PlayerNameCustomizer)

void ProtoPlayerUIAnimationManager::PlayNextIdle()
{
	constexpr float cIdles = 0.8f;									// of all times
	const char* clip = "Idle1";
	if (Random::Between(0.0f, 1.0f) > cIdles)
		clip = Random::Between(0.0f, 1.0f) > 0.5f ? "Juggle" : "Warmup";
	if (anim)
		anim->Play(clip);
}

void LookatBall::Frame()
{
	if (ball)
		pTransform().LookAt(ball->pTransform().pPosition());
}

void PlayerControlScript::Started()
{
	anim = Get<AnimationController>();
	if (anim)
		anim->SetLayerWeight(1, 1.0f);
}

void PlayerControlScript::Step()
{
	if (!anim)
		return;
	const auto axis = [](Key inLess, Key inMore) { return static_cast<float>(Input::KeyHeld(inMore)) - static_cast<float>(Input::KeyHeld(inLess)); };
	anim->Set("Speed", axis(Key::Down, Key::Up));
	anim->Set("Direction", axis(Key::Left, Key::Right));
	anim->pSpeed(animSpeed);
	meshMoveSpeed = 1.0f;
	anim->Set("Kick01", Input::KeyDown(Key::Control));
	anim->Set("Header01", Input::KeyDown(Key::Alt));
}

void PlayerControlScript::AfterFrame()
{
	if (!anim)
		return;
	const float way = meshMoveSpeed * Time::pStep();
	pTransform().pPosition(pTransform().pPosition() + Vec3{anim->Get<float>("Direction") * way, 0.0f, anim->Get<float>("Speed") * way});
}

void PrototypeCameraTarget::AfterFrame()
{
	if (_debugFrozen || !targetA || !targetB)
		return;
	if (lookAtTarget)
		pTransform().LookAt(lookAtTarget->pTransform().pPosition());
	const Vec3 a = targetA->pTransform().pPosition();
	const Vec3 place = Blend(a, targetB->pTransform().pPosition(), Clamp01(bias));
	if (Distance(a, place) <= maxDistanceFromTargetA)
		pTransform().pPosition(place);
}

const PrototypeSpawner::SpawnerConstraints* PrototypeSpawner::GetConstraint(Stage inStage) const
{
	const auto found = std::ranges::find(constraints, inStage, &SpawnerConstraints::stage);
	return found == constraints.end() ? nullptr : &*found;
}

Vec3 PrototypeSpawner::GetPosition(Stage inStage) const
{
	TDDebug::Log("Spanwer Generating position for " + EnumName(inStage));
	const SpawnerConstraints* range = GetConstraint(inStage);
	if (!range)
		return pTransform().pPosition();
	const float radius = Random::Between(range->minDistance, range->maxDistance);
	const int angle = Random::Whole(range->minAngle, range->maxAngle);
	return pTransform().pPosition() + CalcPointAtAngle(static_cast<float>(angle) + 90.0f, radius);
}

Vec3 PrototypeSpawner::CalcPointAtAngle(float inAngle, float inRadius)
{
	const float angle = inAngle * std::numbers::pi_v<float> / 180.0f;
	return Vec3{std::sin(angle), 0.0f, std::cos(angle)} * inRadius;
}
