#include "presentation/lights/MainCameraLightMaker.h"

#include "framework/log/TDDebug.h"
#include "platform/render/Camera.h"

REGISTER(MainCameraLightMaker)

void MainCameraLightMaker::Started()
{
	if (applyLightOnStart)
		ApplyLight();
}

void MainCameraLightMaker::ApplyLight()
{
	if (!sourceLight)
		return TDDebug::LogError("Can't apply light. sourceLight is not defined.", TDDebug::Mask::None, TDDebug::Priority::High);
	if (lightInstance)
		lightInstance->DestroyNow();
	const Ref<Camera> camera = Camera::pMain();
	lightInstance = SceneObject::Copy(sourceLight);
	if (camera)
		lightInstance->SetParent(camera->pObject(), Placement::Zero);
}

void MainCameraLightMaker::DestroyLight()
{
	if (lightInstance)
		lightInstance->DestroyNow();
	else
		TDDebug::LogWarning("No light instance to destroy.");
}
