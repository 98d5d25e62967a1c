#include "gameplay/powers/PowerupManager.h"

#include "gameplay/defenders/Defender.h"
#include "gameplay/goalkeeper/GoalieController.h"
#include "gameplay/obstacles/TrainingDummyAnimation.h"
#include "gameplay/scenario/ScenarioLogic.h"
#include "platform/core/Service.h"
#include "platform/scene/Scenes.h"

REGISTER(PowerupManager)

namespace
{
	struct Powerups
	{
		Ref<PowerupManager> mInstance;
		Event<PowerupType> mOnActivated;
		Event<> mOnReady;
	};

	/// What an activation does besides the effect's own work.
	struct Activation
	{
		enum class Announced { Never, First, Last };				// before or after the effect begins

		PowerupType mType;
		int mTemplate;												// -1: nothing to see
		Announced mAnnounced;
	};
	using enum PowerupType;
	using enum Activation::Announced;
	constexpr Activation cActivations[] = {
		{FireBall, 0, First},	{MagnetBall, 1, First},	{GoldenBall, 2, First},		{FreezeBall, 3, First},	{MultiBall, 4, First},	{BonusShot, 5, Never},	{ComboBooster, -1, First},
		{Slacken, 6, Last},		{EagleEye, 7, Last},	{MultiBallCurveCone, 8, Last}, {Mirror, 9, Last},	{AeroDynamic, 10, Last}, {Banana, 11, Last},	{Teleport, 12, Last}};
}

void PowerupManager::Created()
{
	BaseBehaviour::Created();
	State<Powerups>().mInstance = *this;
}

Ref<PowerupManager>		PowerupManager::Instance()				{ return State<Powerups>().mInstance; }
Event<PowerupType>&		PowerupManager::OnPowerupActivated()	{ return State<Powerups>().mOnActivated; }
Event<>&				PowerupManager::OnReady()				{ return State<Powerups>().mOnReady; }

bool PowerupManager::PowerupIsActive(PowerupType inType)
{
	const Ref<PowerupManager> self = Instance();
	return self && self->activePowerups.contains(inType);
}

bool PowerupManager::IsPowerActive()
{
	const Ref<PowerupManager> self = Instance();
	return self && !self->activePowerups.empty();
}

std::vector<Ref<PowerupEffect>> PowerupManager::ActivePowerups()
{
	std::vector<Ref<PowerupEffect>> effects;
	if (const Ref<PowerupManager> self = Instance())
		for (const auto& [type, effect] : self->activePowerups)
			if (effect)												// some are seen for a moment only
				effects.push_back(effect);
	return effects;
}

Ref<ScenarioLogic> PowerupManager::pScenarioLogic()
{
	const Ref<PowerupManager> self = Instance();
	return self ? self->_ScenarioLogic : Ref<ScenarioLogic>();
}

// One shot -----------------------------------------------------------------------------------------------------------

void PowerupManager::Initialize(SceneObject& inBall, SceneObject& inOrigin, Vec3 inLookAt)
{
	ball = inBall;
	originObject = inOrigin;
	lookAt = inLookAt;
	mHasWall = Scenes::First<Defender>() || Scenes::First<TrainingDummyAnimation>();
	initialized = purchasingEnabled = true;
	OnReady()();
}

bool PowerupManager::IsOfUse(PowerupType inType) const
{
	const bool hasKeeper = _ScenarioLogic->goalieController && _ScenarioLogic->goalieController->IsGoalieActive();
	switch (inType)
	{
		case FireBall:
		case FreezeBall:	return mHasWall && !PowerupIsActive(FireBall) && !PowerupIsActive(FreezeBall) && !PowerupIsActive(Teleport);	// one way through is enough
		case MultiBall:		return !PowerupIsActive(Teleport);		// which always arrives
		case Teleport:		return mHasWall || hasKeeper;
		case Slacken:		return hasKeeper;
		case AeroDynamic:	return _ScenarioLogic->pScenarioData()->_WindForce != 0.0f;
		default:			return true;
	}
}

void PowerupManager::Deinitialize()
{
	Clear();
	initialized = purchasingEnabled = false;
	ball = originObject = nullptr;
}

void PowerupManager::Clear()
{
	const auto effects = ActivePowerups();
	activePowerups.clear();
	for (const Ref<PowerupEffect>& effect : effects)
		effect->Cleanup();
}

void PowerupManager::End(PowerupType inType)
{
	const auto active = activePowerups.find(inType);
	if (active == activePowerups.end())
		return;
	const Ref<PowerupEffect> effect = active->second;
	activePowerups.erase(inType);
	if (effect)
		effect->Cleanup();
}

void PowerupManager::HandleOnKick()
{
	for (const auto& effect : ActivePowerups())
		effect->HandleOnKick();
}

void PowerupManager::HandleOnGoal()			{ for (const auto& effect : ActivePowerups()) effect->HandleOnGoal(); }
void PowerupManager::HandleOnMiss()			{ for (const auto& effect : ActivePowerups()) effect->HandleOnMiss(); }
void PowerupManager::HandleScenarioEnd()	{ for (const auto& effect : ActivePowerups()) effect->HandleEndScenario(); }

// Activation ---------------------------------------------------------------------------------------------------------

void PowerupManager::ActivatePowerup(PowerupType inType)
{
	if (activePowerups.contains(inType))
		return Log::Warning(EnumName(inType) + "powerup already active");
	if (!initialized)
		return Log::Warning("Powerup manager not initialized before use");
	if (!purchasingEnabled)
		return Log::Warning("Purchasing not enabled");
	Begin(inType);
}

PowerupType PowerupManager::GetPowerupTypeForGameItemType(GameItem::AbilityType inAbility)
{
	using Ability = GameItem::AbilityType;
	static const OrderedMap<Ability, PowerupType> powers{{Ability::EagleEye, EagleEye}, {Ability::Freeze, FreezeBall}, {Ability::Slow, Slacken}, {Ability::Ghost, FireBall},
		{Ability::MultiBall, MultiBallCurveCone}, {Ability::MirrorImage, Mirror}, {Ability::AeroDynamic, AeroDynamic}, {Ability::Banana, Banana}, {Ability::Teleport, Teleport},
		{Ability::Golden, GoldenBall}};
	const auto power = powers.find(inAbility);
	return power == powers.end() ? Undefined : power->second;
}

void PowerupManager::Begin(PowerupType inType)
{
	const auto activation = std::find_if(std::begin(cActivations), std::end(cActivations), [&](const Activation& a) { return a.mType == inType; });
	if (activation == std::end(cActivations))
		return;
	const Ref<PowerupEffect> effect = CreateEffect(inType, activation->mTemplate);
	if (!effect && activation->mTemplate >= 0)
		return;

	if (effect)
		activePowerups[inType] = effect;
	if (activation->mAnnounced == First)
		OnPowerupActivated()(inType);
	if (effect)
		effect->Initialize(*ball, *originObject, lookAt);
	if (activation->mAnnounced == Last)
		OnPowerupActivated()(inType);
}

Ref<PowerupEffect> PowerupManager::CreateEffect(PowerupType inType, int inTemplate) const
{
	if (inTemplate < 0 || !ball || !originObject)
		return {};
	const size_t index = static_cast<size_t>(inTemplate);
	const Ref<SceneObject> model = index < powerupPrefabs.size() ? powerupPrefabs[index] : Ref<SceneObject>();
	const Ref<PowerupEffect> effect = model ? SceneObject::Copy(model, {}, originObject->pTransform().pPose()).Get<PowerupEffect>() : Ref<PowerupEffect>();
	if (!effect)
		Log::Error("The power " + EnumName(inType) + " has no template with an effect");
	return effect;
}
