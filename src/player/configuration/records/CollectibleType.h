#pragma once

/// What a shot can hit on its way.
enum class CollectibleType { NONE, Collectible1, Collectible2, CollectableColor, CollectableRing };

/// The colour of a colour target.
enum class CollectibleSubType { NONE, Blue, Red, Yellow };
