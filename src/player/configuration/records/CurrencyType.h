#pragma once

#include <algorithm>
#include <cstdint>
#include <limits>

/// What things are paid with.
enum class CurrencyType { None, SoftCurrency, HardCurrency, RealCurrency, Ads, Energy, Bag, Item };

/// What a purse holds with this amount more. One that is full stays full.
constexpr int PurseWith(int inPurse, int inMore)
{
	return static_cast<int>(std::min<int64_t>(int64_t{inPurse} + inMore, std::numeric_limits<int>::max()));
}
