#include "gameplay/powers/EagleEye.h"

#include "avatar/articles/BallData.h"
#include "avatar/figure/Mannequin.h"
#include "gameplay/kick/AimControlManager.h"

REGISTER(EagleEye)

void EagleEye::Initialize(SceneObject& inBall, SceneObject& inFoot, Vec3 inGoalPoint)
{
	PowerupEffect::Initialize(inBall, inFoot, inGoalPoint);
	if (!AimControlManager::Instance())
		return;
	if (const Ref<BallData> equipped = Mannequin::Instance().ball())
		mPreviousAccuracy = equipped->_Accuracy;
	AimControlManager::OnAccuracySliderValueChange(_AccuracyToIncrease);
}

void EagleEye::PutBack()
{
	if (mPreviousAccuracy && AimControlManager::Instance())
		AimControlManager::OnAccuracySliderValueChange(*mPreviousAccuracy);
}
