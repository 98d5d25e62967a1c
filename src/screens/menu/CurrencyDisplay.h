#pragma once

#include "app/configuration/records/CurrencyType.h"
#include "framework/core/BaseBehaviour.h"

/// Writes what the player has of a currency into its object's label. After a purchase the number runs to the new one.
class CurrencyDisplay : public BaseBehaviour
{
public:
	DESCRIBE(CurrencyDisplay, BASE(BaseBehaviour), AS_NAME(_Currency))

protected:
	void	Enabled() override;
	void	Disabled() override;

private:
	int		Balance() const;
	void	HandleOnCurrencyUpdate();
	void	HandleOnAnimatedUpdate(float inSeconds);
	Routine	Count(float inSeconds);
	void	Write(int inAmount);

	CurrencyType _Currency = CurrencyType::SoftCurrency;
	int mShown = 0;
};
