#pragma once

#include "app/configuration/records/GameItem.h"
#include "framework/assets/ResourceTypes.h"
#include "gameplay/powers/BoosterData.h"
#include "gameplay/powers/PowerupEffect.h"
#include "match/MatchData.h"

class MatchLogic;
class PurchaseBooster;
class ScenarioLogic;

/// The power-ups of the shot that is being played: starts them, tells them how the shot goes, and takes them off again.
///
/// They can be activated between `Initialize`, at the end of the run-up, and the kick.
class PowerupManager : public BaseBehaviour
{
public:
	static Ref<PowerupManager> Instance();							// or none
	static Event<PowerupType>& OnPowerupActivated();
	static Event<bool>& OnOutOfCurrency();							// false: the purchase screen opens; true: it has closed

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
	bool CanStart(PowerupType inType) const;						// now
	void Offer(PowerupType inType, int = 0);						// for a free charge, or for its price; then it is active
	void HandleOnKick();
	void HandleOnGoal();
	void HandleOnMiss();
	void HandleScenarioEnd();
	void Deinitialize();
	bool pInitialized() const										{ return initialized; }
	void EnablePurchasing()											{ purchasingEnabled = true; }
	void DisablePurchasing()										{ purchasingEnabled = false; }
	bool PurchasingEnabled() const									{ return purchasingEnabled; }
	bool _HasCompletedApproachAnimation = false;

	// Charges that cost nothing, for one match
	void FreePowerUps(const std::vector<MatchData::FreePowerup>& inPowerups, bool inUpdate);		// an update forgets those from before
	void FetchBoosters();											// adds those that the profile holds
	int	 pPrice(PowerupType inType) const;							// of its next use; -1: not for sale
	/// The power that the equipped ball brings, once a match.
	std::vector<std::string> TakeBallsPower();
	static PowerupType GetPowerupTypeForGameItemType(GameItem::AbilityType inAbility);
	const OrderedMap<PowerupType, int>& pFreePowerUps() const		{ return freePowerUps; }

	// Prices, from "booster_data.xml"; none until it is loaded
	static bool IsReady()											{ return pBoosterData() != nullptr; }
	static BoosterPricingData* pBoosterData();
	void UpdatePowerupPrice(PowerupType inType, const PowerUpUsageDetail& inDetail);
	OrderedMap<PowerupType, int> powerupPrice;
	std::vector<PowerUpUnLockData> _UnlockData;						// those that aren't there from the start
	CurrencyType mCurrencyType = CurrencyType::None;				// whose purchase screen opens when a booster can't be paid

	std::string GetDescriptionText(PowerupType inType) const;

	DESCRIBE(PowerupManager, BASE(BaseBehaviour), powerupPrefabs, _UnlockData, _MatchLogic, _PurchaseBooster, _FireBallDescriptionText, _FreezeBallDescriptionText,
			 _MagnetBallDescriptionText, _MultiBallDescriptionText, _RetakeDescriptionText)

protected:
	void Created() override;

private:
	void HandleOnPaid(bool inPaid);
	void HandleOnBoosterPurchased(bool inResult);
	void InitPowerup(PowerupType inType);
	Ref<PowerupEffect> CreateEffect(PowerupType inType, int inTemplate) const;
	void Clear();
	Routine PopupPurchasePanel(float inDelay);
	void OnPurchaseUiClosed();

	std::vector<Ref<SceneObject>> powerupPrefabs;					// see the table in the source file
	Ref<MatchLogic> _MatchLogic;
	Ref<PurchaseBooster> _PurchaseBooster;
	std::string _FireBallDescriptionText = "This is Fire Ball", _FreezeBallDescriptionText = "This is Freeze Ball", _MagnetBallDescriptionText = "This is Magnet Ball",
		_MultiBallDescriptionText = "This is Multi Ball", _RetakeDescriptionText = "This is Retake";

	OrderedMap<PowerupType, Ref<PowerupEffect>> activePowerups;
	OrderedMap<PowerupType, int> freePowerUps;
	bool mAbilityUsed = false;										// in this match
	PowerupType mCurrentPowerUpType = PowerupType::Undefined;		// that is being bought
	bool initialized = false, purchasingEnabled = false;
	Ref<SceneObject> ball, originObject;
	Vec3 lookAt;
};
