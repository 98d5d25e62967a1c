#pragma once

/// How rare an item is, rising.
enum class Rarity { Common, Rare, Epic, Legendary };
