#pragma once

#include "framework/core/BaseBehaviour.h"
#include "match/PowerupType.h"

class MatchLogic;
class ScenarioLogic;

/// The power-ups of the shot that is being played.
class PowerupManager : public BaseBehaviour
{
public:
	static Ref<PowerupManager> Instance();							// or none
	static bool PowerupIsActive(PowerupType inType);
	static bool AnyPowerupIsActive();
	static Ref<ScenarioLogic> pScenarioLogic();						// of the match that the manager belongs to

	/// Extra balls fly along: they get the same launch and the same curl.
	static void ApplyKickToExtraBalls(Vec3 inVelocity);
	static void ApplyCurlToExtraBalls(Vec3 inVelocityChange);

	static Event<bool>& OnOutOfCurrency();

	void Initialize(SceneObject& inBall, SceneObject& inGhostBall, Vec3 inGoal);
	void Deinitialize();
	bool pInitialized() const										{ return mInitialized; }
	void HandleOnKick()												{ }
	void HandleOnGoal()												{ }
	void HandleOnMiss()												{ }
	void HandleScenarioEnd()										{ }
	void StopPurchases()											{ }
	bool _HasCompletedApproachAnimation = false;

protected:
	void Created() override;

private:
	Ref<MatchLogic> _MatchLogic;
	bool mInitialized = false;

	DESCRIBE(PowerupManager, BASE(BaseBehaviour), _MatchLogic)
};
