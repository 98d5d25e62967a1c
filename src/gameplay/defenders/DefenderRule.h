#pragma once

#include "gameplay/defenders/ObstacleData.h"

/// What a defender does about a ball that comes past.
enum class DefenderMove
{
	Wait,
	Stand,									///< the ball is his, and meets him as he stands
	Jump,
	Stretch,								///< a leg
	Step									///< to the ball's side
};

/// Chooses by how far beside and above him the ball is. He reaches equally far to each side and upwards. All in metres.
inline DefenderMove ChooseMove(ObstacleType inType, float inReach, float inBeside, float inAbove)
{
	if (inType == ObstacleType::StationaryDefender)
		return inBeside < inReach ? DefenderMove::Stretch : DefenderMove::Step;
	if (inBeside >= inReach)
		return DefenderMove::Wait;
	return inType == ObstacleType::WallDefender && inAbove > inReach ? DefenderMove::Jump : DefenderMove::Stand;
}
