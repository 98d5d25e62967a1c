#pragma once

#include "framework/assets/ResourceTypes.h"
#include "gameplay/powers/PowerupEffect.h"
#include "gameplay/powers/PowerupType.h"
#include "player/configuration/records/GameItem.h"

class ScenarioLogic;

/// The power-ups of the shot that is being played: starts them, tells them how the shot goes, and takes them off again.
///
/// They can be activated between `Initialize`, at the end of the run-up, and the kick.
class PowerupManager : public BaseBehaviour
{
public:
	static Ref<PowerupManager> Instance();							// or none
	static Event<PowerupType>& OnPowerupActivated();
	static Event<>& OnReady();										// power-ups can be activated

	// Active from the activation until the next shot is set up.
	static bool PowerupIsActive(PowerupType inType);
	static bool IsPowerActive();									// any
	static std::vector<Ref<PowerupEffect>> ActivePowerups();
	template <class T>
	static Ref<T> FindFirstPowerupOfType()
	{
		for (const Ref<PowerupEffect>& effect : ActivePowerups())
			if (T* found = dynamic_cast<T*>(effect.Get()))
				return found;
		return {};
	}
	static Ref<ScenarioLogic> pScenarioLogic();						// of the match that the manager belongs to

	// One shot
	void Initialize(SceneObject& inBall, SceneObject& inOrigin, Vec3 inLookAt);		// new effects begin at the origin
	void ActivatePowerup(PowerupType inType);
	bool CanBegin(PowerupType inType) const							{ return initialized && purchasingEnabled && !activePowerups.contains(inType) && IsOfUse(inType); }
	void Begin(PowerupType inType);									// whether it can or not
	void HandleOnKick();
	void HandleOnGoal();
	void HandleOnMiss();
	void HandleScenarioEnd();
	void End(PowerupType inType);									// this one alone, in the middle of the shot
	void Deinitialize();
	bool pInitialized() const										{ return initialized; }
	void EnablePurchasing()											{ purchasingEnabled = true; }
	void DisablePurchasing()										{ purchasingEnabled = false; }
	bool PurchasingEnabled() const									{ return purchasingEnabled; }

	static PowerupType GetPowerupTypeForGameItemType(GameItem::AbilityType inAbility);

	DESCRIBE(PowerupManager, BASE(BaseBehaviour), powerupPrefabs, _ScenarioLogic)

protected:
	void Created() override;

private:
	bool IsOfUse(PowerupType inType) const;							// against what there is in this free kick
	Ref<PowerupEffect> CreateEffect(PowerupType inType, int inTemplate) const;
	void Clear();

	std::vector<Ref<SceneObject>> powerupPrefabs;					// see the table in the source file
	Ref<ScenarioLogic> _ScenarioLogic;

	OrderedMap<PowerupType, Ref<PowerupEffect>> activePowerups;
	bool initialized = false, purchasingEnabled = false;
	bool mHasWall = false;											// be it of dummies
	Ref<SceneObject> ball, originObject;
	Vec3 lookAt;
};
