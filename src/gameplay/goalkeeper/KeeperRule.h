#pragma once

#include "gameplay/goalkeeper/GoalieController.h"

/// What a keeper does about a ball in flight.
enum class KeeperMove
{
	Wait,
	Reach,									///< with hands and arms, on his feet
	Dive
};

/// Chooses by where the ball is, and where it will cross the keeper's plane, both seen from his centre of mass.
inline KeeperMove ChooseMove(const GoalieController::GoalieData& inSkill, bool inMayDive, Vec3 inBall, Vec3 inSpot)
{
	if (inBall.Length() >= std::min(inSkill.checkRadius, inSkill.jumpCheckThreshold))
		return KeeperMove::Wait;
	const bool isBeside = std::abs(inSpot.x) > inSkill.jumpDetectRange && inSpot.Length() > inSkill.jumpDeadDistance;
	return !isBeside ? KeeperMove::Reach : inMayDive ? KeeperMove::Dive : KeeperMove::Wait;
}
