#include "gameplay/powers/Banana.h"

#include "gameplay/input/FlickInterpreter.h"
#include "gameplay/kick/AimControlManager.h"
#include "gameplay/kick/KickHandler.h"
#include "gameplay/powers/PowerupManager.h"
#include "gameplay/scenario/ScenarioLogic.h"

REGISTER(Banana)

static Ref<KickHandler> Kick()
{
	const Ref<ScenarioLogic> scenario = PowerupManager::pScenarioLogic();
	return scenario ? scenario->kickHandler : Ref<KickHandler>();
}

void Banana::Initialize(SceneObject& inBall, SceneObject& inFoot, Vec3 inGoalPoint)
{
	const Ref<KickHandler> kick = Kick();
	if (kick && AimControlManager::Instance())
	{
		mPreviousCurl = {kick->curlMaxForceX, kick->curlMaxForceY};
		AimControlManager::OnCurveSliderValueChange(_CurveToIncrease);
		float& rate = kick->TheFlickInterpreter()->baseCurlRate;
		mPreviousRate = std::exchange(rate, rate * _CurlOfSwipe);
	}
	PowerupEffect::Initialize(inBall, inFoot, inGoalPoint);
}

void Banana::PutBack()
{
	const Ref<KickHandler> kick = Kick();
	if (!kick || mPreviousCurl == Vec2{})
		return;
	kick->curlMaxForceX = mPreviousCurl.x;
	kick->curlMaxForceY = mPreviousCurl.y;
	kick->TheFlickInterpreter()->baseCurlRate = mPreviousRate;
}
