#include "gameplay/powers/ExtraBalls.h"

#include "avatar/articles/BallData.h"
#include "avatar/figure/PrototypePlayer.h"
#include "gameplay/goal/Net.h"
#include "gameplay/kick/AimControlManager.h"
#include "gameplay/powers/PowerupManager.h"
#include "gameplay/scenario/ScenarioLogic.h"
#include "platform/core/Random.h"
#include "platform/physics/Body.h"
#include "platform/render/Particles.h"
#include "platform/render/Trail.h"

REGISTER(Mirror)
REGISTER(MultiBall)
REGISTER(MultiBallCurveCone)

static constexpr float cSideAngle = 10.0f;							// degrees

void ExtraBalls::Initialize(SceneObject& inBall, SceneObject& inFoot, Vec3 inGoalPoint)
{
	PowerupEffect::Initialize(inBall, inFoot, inGoalPoint);
	if (!_BallRoot)
		return;
	mExtraBalls = _BallRoot->AllBelow<Body>(true);
	_BallRoot->SetParent(nullptr);									// the balls fly their own way
	for (const Ref<Body>& ball : mExtraBalls)
		ball->pObject().Add<BallMissTracker>();
	ChangeMaterialToMatchCurrentBall();
	BallData::OnBallLoad().Add(*this, [this](auto&&) { ChangeMaterialToMatchCurrentBall(); });		// the player may choose another one yet
}

void ExtraBalls::ChangeMaterialToMatchCurrentBall()
{
	const Ref<ScenarioLogic> scenario = PowerupManager::pScenarioLogic();
	const Ref<Renderer> look = scenario && scenario->player ? scenario->player->_BallRenderer : Ref<Renderer>();
	for (const Ref<Body>& ball : mExtraBalls)
		if (const Ref<MeshRenderer> own = look && ball ? ball->Below<MeshRenderer>(true) : Ref<MeshRenderer>())
			own->SetMaterials(look->SharedMaterials());
}

void ExtraBalls::Frame()
{
	PowerupEffect::Frame();
	const Ref<SceneObject> places[] = {ballATarget, ballBTarget};
	for (size_t i = 0; !kicked && i < std::min(mExtraBalls.size(), std::size(places)); ++i)
		if (mExtraBalls[i] && places[i])
		{
			mExtraBalls[i]->pObject().pActive(true);
			mExtraBalls[i]->pPosition(places[i]->pTransform().pPosition());
			mExtraBalls[i]->pTransform().pLocalScale(Vec3::One() * preKickExtraBallScale);
		}
}

void ExtraBalls::HandleOnKick()
{
	PowerupEffect::HandleOnKick();
	for (const Ref<Body>& ball : mExtraBalls)
		if (ball && ballRigidbody)
		{
			ball->pObject().pActive(true);
			ball->pPosition(ballRigidbody->pPosition());
			ball->pTransform().pLocalScale(ballRigidbody->pTransform().pLocalScale());
			if (const Ref<Trail> trail = ball->Below<Trail>(true))
				trail->pEnabled(true);
		}
}

void ExtraBalls::HandleEndScenario()
{
	PowerupEffect::HandleEndScenario();
	for (const auto* looks : {&initializationParticles, &kickParticles})
		for (const Ref<Particles>& particles : *looks)
			if (particles)
				particles->Stop();
}

int ExtraBalls::Count()
{
	int count = 0;
	for (const Ref<PowerupEffect>& effect : PowerupManager::ActivePowerups())
		if (const auto* power = dynamic_cast<const ExtraBalls*>(effect.Get()))
			count += static_cast<int>(power->mExtraBalls.size());
	return count;
}

void ExtraBalls::KickAll(Vec3 inVelocity)
{
	for (const Ref<PowerupEffect>& effect : PowerupManager::ActivePowerups())
		if (const auto* power = dynamic_cast<const ExtraBalls*>(effect.Get()))
			power->Kick(inVelocity);
}

void ExtraBalls::Kick(Vec3 inVelocity) const
{
	for (size_t i = 0; i < mExtraBalls.size(); ++i)
		if (const Ref<Body>& ball = mExtraBalls[i])
		{
			ball->pKinematic(false);
			ball->pVelocity(LaunchVelocity(static_cast<int>(i), inVelocity));
		}
}

void ExtraBalls::CurlAll(Vec3 inVelocityChange)
{
	for (const Ref<PowerupEffect>& effect : PowerupManager::ActivePowerups())
		if (const auto* power = dynamic_cast<const ExtraBalls*>(effect.Get()))
			for (const Ref<Body>& ball : power->mExtraBalls)
				if (ball)
					ball->pVelocity(ball->pVelocity() + power->Curl(inVelocityChange));
}

void ExtraBalls::Cleanup(float inLookDelay, float inOwnDelay)
{
	if (_BallRoot)
		_BallRoot->Destroy(inLookDelay);
	PowerupEffect::Cleanup(inLookDelay, inOwnDelay);
}

Vec3 MultiBall::LaunchVelocity(int inIndex, Vec3 inVelocity) const
{
	return Quat::AboutAxis(Vec3::Up(), inIndex == 0 ? cSideAngle : -cSideAngle) * inVelocity;
}

void Mirror::Initialize(SceneObject& inBall, SceneObject& inFoot, Vec3 inGoalPoint)
{
	ExtraBalls::Initialize(inBall, inFoot, inGoalPoint);
	mAcross = Vec3::Up().Cross(inGoalPoint - inFoot.pTransform().pPosition()).Normalised();
}

Vec3 MultiBallCurveCone::LaunchVelocity(int, Vec3 inVelocity) const
{
	const Ref<AimControlManager> aim = AimControlManager::Instance();
	const float curve = aim ? 1.0f - aim->pCurvePercentage() : 0.0f;
	const float x = std::max(_XAxisVariation * curve, _XYAxisMinimumVariation), y = std::max(_YAxisVariation * curve, _XYAxisMinimumVariation);
	return inVelocity + Vec3{Random::Between(-x, x), -y, 0.0f};			// higher, all would go over the bar together
}
