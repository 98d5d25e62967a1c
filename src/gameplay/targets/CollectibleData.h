#pragma once

#include "platform/core/Describe.h"
#include "player/configuration/records/CollectibleType.h"

#include <string>
#include <vector>

enum class ItemListType { NONE, CROWNS, TICKETS, EQUIPMENT, VIDEO, TIME, CASH, SCORE, ENERGY };

struct CollectibleRewards
{
	ItemListType rewardType{};
	std::string reward;												// an amount or an item's id

	DESCRIBE(CollectibleRewards, AS_NAME(rewardType), reward)
};

/// How a card or target board moves, and what it gives. Those that share one of these move alike.
struct CollectibleData
{
	CollectibleType _Type{};
	float _Speed = 0.5f;											// metres per second
	Vec3 _MovementDirection{1.0f, 0.0f, 0.0f};						// along its own axes
	Vec3 _StartingPosition{3.15f, 1.0f, 0.0f};
	Vec2 _FloatingValues;											// how far it floats to each side, and up and down; 0: until something turns it
	std::vector<CollectibleRewards> _Rewards;

	DESCRIBE(CollectibleData, AS_NAME(_Type), _Speed, _MovementDirection, _StartingPosition, _FloatingValues, _Rewards)
};
