#pragma once

#include "framework/core/BaseBehaviour.h"
#include "player/configuration/records/CurrencyType.h"

/// Writes what the player has of a currency into its object's label. When it changes, the number runs to the new one.
class CurrencyDisplay : public BaseBehaviour
{
public:
	DESCRIBE(CurrencyDisplay, BASE(BaseBehaviour), AS_NAME(_Currency), _IsOfLevels)

protected:
	void	Enabled() override;
	void	Disabled() override;

private:
	int		Balance() const;
	void	Listen(bool inStart);
	void	HandleOnCurrencyUpdate()								{ HandleOnAnimatedUpdate(0.5f); }
	void	HandleOnEnergyUpdated(int, int)							{ HandleOnCurrencyUpdate(); }
	void	HandleOnAnimatedUpdate(float inSeconds);
	Routine	Count(float inSeconds);
	void	Write(int inAmount);

	CurrencyType _Currency = CurrencyType::SoftCurrency;
	bool _IsOfLevels = false;										// the level mode's coins instead
	int mShown = 0;
};

/// What the player has of everything, and the way to more of it.
class PurseBar : public BaseBehaviour
{
public:
	void	OnClicked(CurrencyType inType);							// leads to what is sold of it
	void	OnCoinsClicked();
	void	OnVipClicked();

	DESCRIBE(PurseBar, BASE(BaseBehaviour), METHOD(OnClicked), METHOD(OnCoinsClicked), METHOD(OnVipClicked))
};
