#include "player/configuration/records/VirtualGood.h"

bool VirtualGood::isDiscounted() const
{
	const auto cost = currencyCosts.find(Currencies::hardCurrency);
	return cost != currencyCosts.end() && cost->second < hardCurrencyValue;
}
