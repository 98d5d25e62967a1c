#include "screens/lockerroom/LockerRoomCamera.h"

#include "avatar/figure/AvatarManager.h"
#include "avatar/figure/PrototypePlayer.h"
#include "framework/util/MobileUtilities.h"
#include "platform/core/Time.h"
#include "platform/render/Camera.h"
#include "presentation/camera/CameraDolly.h"
#include "ui/panels/UserInput.h"

REGISTER(LockerRoomCamera)

void LockerRoomCamera::Created()
{
	BaseBehaviour::Created();
	if (const Ref<Camera> camera = Get<Camera>())
		camera->pEnabled(false);
	_cameraDolly = Get<CameraDolly>();
	if (MobileUtilities::IsIPhoneX())
		pTransform().pLocalPosition({-4.37f, 1.64f, -6.84f});
}

void LockerRoomCamera::Init()
{
	if (const Ref<Camera> camera = Get<Camera>())
		camera->pEnabled(true);
	UserInput::OnDragEvent().AddOnce(*this, &LockerRoomCamera::HandleOnDragEvent);
	const Ref<PrototypePlayer> player = AvatarManager::pCurrentPlayer();
	mPlayerTransform = player ? Ref<SceneObject>(player->pObject()) : nullptr;
}

void LockerRoomCamera::DeInit()
{
	if (const Ref<Camera> camera = Get<Camera>())
		camera->pEnabled(false);
	if (_cameraDolly)
		_cameraDolly->DeInit(true);
}

void LockerRoomCamera::HandleOnDragEvent(Vec2 inDelta)
{
	const float yaw = pTransform().pEuler().y;
	const bool isAtEnd = (inDelta.x > 0.0f && yaw > _MaxYRightRotation) || (inDelta.x < 0.0f && yaw < _MinYLeftRotation);
	if (inDelta.x == 0.0f || isAtEnd || !mPlayerTransform || !pObject().pActiveInTree())
		return;
	const float speed = _SmoothSpeed * std::clamp(std::abs(inDelta.x), _SmoothSpeed * 0.5f, _SmoothSpeed);		// degrees a second
	pTransform().Orbit(mPlayerTransform->pTransform().pPosition(), inDelta.x > 0.0f ? Vec3::Up() : -Vec3::Up(), speed * Time::pStep());
}

// Nodes --------------------------------------------------------------------------------------------------------------

std::string LockerRoomCamera::GetNodeName(ArticleType inType) const
{
	switch (inType)
	{
		case ArticleType::Skin:		return skinNode;
		case ArticleType::Hair:		return headNode;
		case ArticleType::Shirt:	return torsoNode;
		case ArticleType::Shorts:	return legsNode;
		case ArticleType::Socks:
		case ArticleType::Shoes:	return feetNode;
		case ArticleType::Ball:		return BallNode;
		default:					return defaultNode;
	}
}

void LockerRoomCamera::ZoomCameraIn(ArticleType inType, Callback<> inOnComplete)	{ ZoomCameraIn(GetNodeName(inType), std::move(inOnComplete)); }

void LockerRoomCamera::ZoomCameraIn(const std::string& inNodeName, Callback<> inOnComplete)
{
	if (inOnComplete)
		OnCameraZoomInComplete.Add(std::move(inOnComplete));
	if (_cameraDolly)
		_cameraDolly->TruckIn(inNodeName, {*this, [this] { OnCameraZoomInComplete(); }});
}

void LockerRoomCamera::ZoomCameraOut()
{
	if (_cameraDolly)
		_cameraDolly->TruckOut({*this, [this] { OnCameraZoomOutComplete(); }});
}
