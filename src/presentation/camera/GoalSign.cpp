#include "presentation/camera/GoalSign.h"

#include "platform/render/Camera.h"
#include "platform/scene/Scenes.h"
#include "presentation/camera/GoalCloseUp.h"

REGISTER(GoalSign)

void GoalSign::AfterFrame()
{
	constexpr Vec3 cAbove{0.0f, 0.3f, -1.0f};						// metres; and before the goal's frame
	constexpr float cLowestLine = 1.6f;								// of the sign's own metres that lie below its middle
	constexpr float cMultiplier = 1.9f, cSum = 1.1f;				// the same to its left and right
	const Ref<GoalCloseUp> closeUp = Scenes::First<GoalCloseUp>();
	const bool isNear = closeUp && closeUp->pShowsGoal();
	const Ref<Camera> camera = isNear ? closeUp->pCamera() : Camera::pMain();
	if (!camera)
		return;
	const Transform& eye = camera->pTransform();
	Vec3 place = isNear ? closeUp->PlaceForSign() : pObject().pParent()->pTransform().pPosition() + cAbove;
	const Vec3 seen = eye.ToLocal(place);
	const Vec2 half = camera->HalfPicture() * seen.z;				// of the picture there
	const float size = 2.0f * half.y * _Size;
	const float x = std::max(std::min(seen.x, half.x - cSum * size), cMultiplier * size - half.x);
	place = eye.ToWorld({_InMiddle ? 0.0f : x, seen.y, seen.z});
	if (!isNear)
		place.y = std::max(place.y, cLowestLine * size);			// else the ground hides the sum of a low shot
	pTransform().pPose({place, eye.pRotation()});
	pTransform().pLocalScale(Vec3::One() * size);
}
