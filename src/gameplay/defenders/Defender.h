#pragma once

#include "framework/core/BaseBehaviour.h"
#include "gameplay/defenders/DefenderOutfitData.h"
#include "gameplay/defenders/ObstacleData.h"

/// A player between the kicker and the goal.
class Defender : public BaseBehaviour
{
public:
	void Initialize(const ObstacleData& inData, float inMoveDistance, float inNormalizedPos, const DefenderOutfitData* inOutfit, int inInstanceIndex) { }
	void SetFinalApproachTarget(int inCount, bool inIsMultipleApproach)	{ }
	void Deinitialize()												{ }

	int mCurrentVariation = 0;
	Ref<SceneObject> _PlayerModel;

	DESCRIBE(Defender, BASE(BaseBehaviour), _PlayerModel)
};
