#include "match/PowerupManager.h"

#include "match/MatchLogic.h"
#include "match/ScenarioLogic.h"
#include "platform/core/Service.h"

REGISTER(PowerupManager)

namespace
{
	struct Powerups
	{
		Ref<PowerupManager> mInstance;
		Event<bool> mOnOutOfCurrency;
	};
}

void PowerupManager::Created()
{
	BaseBehaviour::Created();
	State<Powerups>().mInstance = *this;
}

Ref<PowerupManager>	PowerupManager::Instance()				{ return State<Powerups>().mInstance; }
Event<bool>&		PowerupManager::OnOutOfCurrency()		{ return State<Powerups>().mOnOutOfCurrency; }
bool				PowerupManager::PowerupIsActive(PowerupType)	{ return false; }
bool				PowerupManager::AnyPowerupIsActive()			{ return false; }

Ref<ScenarioLogic> PowerupManager::pScenarioLogic()
{
	const Ref<PowerupManager> self = Instance();
	return self && self->_MatchLogic ? self->_MatchLogic->scenarioLogic : Ref<ScenarioLogic>();
}

void PowerupManager::ApplyKickToExtraBalls(Vec3)				{ }
void PowerupManager::ApplyCurlToExtraBalls(Vec3)				{ }
void PowerupManager::Initialize(SceneObject&, SceneObject&, Vec3)	{ mInitialized = true; }
void PowerupManager::Deinitialize()								{ mInitialized = false; }
