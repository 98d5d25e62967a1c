#include "presentation/camera/GoalSign.h"

#include "platform/render/Camera.h"
#include "platform/scene/Scenes.h"
#include "presentation/camera/GoalCloseUp.h"

REGISTER(GoalSign)

void GoalSign::AfterFrame()
{
	constexpr Vec3 cAbove{0.0f, 0.3f, 0.0f};						// metres
	constexpr float cLowestLine = 1.6f;								// of the sign's own metres that lie below its middle
	const Ref<GoalCloseUp> closeUp = Scenes::First<GoalCloseUp>();
	const bool isNear = closeUp && closeUp->pShowsGoal();
	const Ref<Camera> camera = isNear ? closeUp->pCamera() : Camera::pMain();
	if (!camera)
		return;
	const Transform& eye = camera->pTransform();
	Vec3 place = isNear ? closeUp->PlaceForSign() : pObject().pParent()->pTransform().pPosition() + cAbove;
	const Vec3 seen = eye.ToLocal(place);
	if (_InMiddle)
		place = eye.ToWorld({0.0f, seen.y, seen.z});
	const float height = 2.0f * std::tan(camera->pFieldOfView() * cDegToRad / 2.0f) * seen.z;		// of the picture there
	const float size = height * _Size;
	if (!isNear)
		place.y = std::max(place.y, cLowestLine * size);			// else the ground hides the sum of a low shot
	pTransform().pPose({place, eye.pRotation()});
	pTransform().pLocalScale(Vec3::One() * size);
}
