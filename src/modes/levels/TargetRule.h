#pragma once

/// What a kick is worth that has met a target, where a round asks for targets.
enum class TargetVerdict
{
	Wrong,									///< another target than the one that this kick was for
	TooLate,								///< the level is lost already
	Hit,
	Known									///< the same kick has hit before
};

/// Each kick is for the next target: as many have been hit as there were kicks, or it was the wrong one.
constexpr TargetVerdict JudgeTarget(int inTargetsHit, int inKicks, bool inIsLost, bool inHasHit)
{
	if (inTargetsHit != inKicks)
		return TargetVerdict::Wrong;
	return inIsLost ? TargetVerdict::TooLate : inHasHit ? TargetVerdict::Known : TargetVerdict::Hit;
}
