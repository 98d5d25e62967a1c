#pragma once

/// What things are paid with.
enum class CurrencyType { None, SoftCurrency, HardCurrency, RealCurrency, Ads, Energy, Bag, Item };
