#pragma once

#include "framework/core/BaseBehaviour.h"
#include "match/MatchData.h"
#include "match/boosters/BoosterData.h"

class MatchLogic;
class PurchaseBooster;

/// Gives the powers of a match for a free charge or for their price, and notes which ones a shot has used. A power belongs to the next
/// kick, whichever free kick that is.
class BoosterShop : public BaseBehaviour
{
public:
	static Ref<BoosterShop> Instance();								// or none

	bool IsOffered(PowerupType inType) const;						// in this match
	bool CanStart(PowerupType inType) const;						// now
	void Offer(PowerupType inType, int = 0);						// for a free charge, or for its price; then it is active

	// Charges that cost nothing, for one match
	void FreePowerUps(const std::vector<MatchData::FreePowerup>& inPowerups, bool inUpdate);		// an update forgets those from before
	void FetchBoosters();											// adds those that the profile holds
	int	 pCharges(PowerupType inType) const;

	// Prices, from "booster_data.xml"; none until it is loaded
	static bool IsReady()											{ return pBoosterData() != nullptr; }
	static BoosterPricingData* pBoosterData();
	const PowerUpCostDetail* pCost(PowerupType inType) const;		// of its next use; none: it isn't for sale
	std::vector<PowerUpUnLockData> _UnlockData;						// those that aren't there from the start

	std::string GetDescriptionText(PowerupType inType) const;

	DESCRIBE(BoosterShop, BASE(BaseBehaviour), _UnlockData, _MatchLogic, _PurchaseBooster, _FireBallDescriptionText, _FreezeBallDescriptionText,
			 _MagnetBallDescriptionText, _MultiBallDescriptionText, _RetakeDescriptionText)

protected:
	void Created() override;

private:
	void HandleOnActivated(PowerupType inType);
	void HandleOnPaid(bool inPaid);
	bool TakeCharge(PowerupType inType);
	void Start(bool inIsGift);
	void GivePowers();
	static std::vector<PowerupType> Paid();							// that no kick has had yet; he keeps them when he ends the game
	static void Paid(const std::vector<PowerupType>& inPowers);
	void HandleOnKick();
	void HandleOnTakenBack();
	Routine PopupPurchasePanel(float inDelay);
	void OnPurchaseUiClosed();

	Ref<MatchLogic> _MatchLogic;
	Ref<PurchaseBooster> _PurchaseBooster;
	std::string _FireBallDescriptionText = "This is Fire Ball", _FreezeBallDescriptionText = "This is Freeze Ball", _MagnetBallDescriptionText = "This is Magnet Ball",
		_MultiBallDescriptionText = "This is Multi Ball", _RetakeDescriptionText = "This is Retake";

	OrderedMap<PowerupType, int> freePowerUps;
	PowerupType mWanted = PowerupType::Undefined;					// that is being bought
	std::vector<PowerupType> mGifts;								// that no kick has had yet; for one match
	std::vector<PowerupType> mKickedGifts, mKickedPaid;				// that the last kick has had
	std::vector<PowerupType> mTakenBack;							// that come first, as their shot comes again
	CurrencyType mCurrencyType = CurrencyType::None;				// whose purchase screen opens when it can't be paid
};
