#include "presentation/camera/GoalSign.h"

#include "platform/render/Camera.h"
#include "platform/scene/Scenes.h"
#include "presentation/camera/GoalCloseUp.h"

REGISTER(GoalSign)

void GoalSign::AfterFrame()
{
	constexpr Vec3 cAbove{0.0f, 0.3f, 0.0f};						// metres
	const Ref<GoalCloseUp> closeUp = Scenes::First<GoalCloseUp>();
	const bool isNear = closeUp && closeUp->pShowsGoal();
	const Ref<Camera> camera = isNear ? closeUp->pCamera() : Camera::pMain();
	if (!camera)
		return;
	const Transform& eye = camera->pTransform();
	pTransform().pPose({isNear ? closeUp->PlaceForSign() : pObject().pParent()->pTransform().pPosition() + cAbove, eye.pRotation()});
	const float height = 2.0f * std::tan(camera->pFieldOfView() * cDegToRad / 2.0f) * eye.ToLocal(pTransform().pPosition()).z;		// of the picture there
	pTransform().pLocalScale(Vec3::One() * (height * _Size));
}
