#pragma once

/// The sections of the main store.
enum class StoreType { SPECIALOFFER, GACHA, HARDCURRENCY, SOFTCURRENCY, ENERGY, ROTATINGDEALS, NONE };
