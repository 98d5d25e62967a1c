#pragma once

#include "gameplay/scenario/AudibleType.h"
#include "platform/core/Maths.h"
#include "platform/data/Asset.h"

#include <optional>

class ScenarioData;
enum class ObstacleType;

/// What a card changes: the free kick before it is placed, and the ball on its way.
namespace AudibleRules
{
	/// The kind of defender that a card brings into play, or none.
	std::optional<ObstacleType> DefenderOf(AudibleType inCard);
	AssetOf<ScenarioData> Harden(const AssetOf<ScenarioData>& inFreeKick, AudibleType inCard);		// a copy
	Vec3	Push(AudibleType inCard, Vec3 inVelocity);				// metres/s² on the flying ball
}
