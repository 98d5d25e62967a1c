#pragma once

#include "platform/core/Describe.h"
#include "player/configuration/records/CollectibleType.h"

#include <vector>

/// A named movement of the model, in place of a path.
enum class CollectibleMoveType { NONE, Vertical, Horizontal, LShape };

/// Where a target or ring of a free kick hangs, and how it moves.
struct CollectiblesData
{
	CollectibleType _CollectibleType{};
	CollectibleMoveType _CollectibleMoveType{};
	float _Speed = 0.0f;											// metres per second along the path
	std::vector<Vec3> _MovementPos;									// the path: it goes to and fro; a single point is its place
	Vec3 _Size{0.5f, 0.5f, 0.5f};									// scale
	Vec3 _Rotation;													// degrees
	CollectibleSubType _CollectibleSubType{};						// dealt when it is set up

	DESCRIBE(CollectiblesData, AS_NAME(_CollectibleType), AS_NAME(_CollectibleMoveType), _Speed, _MovementPos, _Size, _Rotation)
};
