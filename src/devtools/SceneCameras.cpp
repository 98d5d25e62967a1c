#include "devtools/SceneCameras.h"

#include "framework/core/ObjectUtilities.h"
#include "platform/render/Camera.h"
#include "platform/ui/Label.h"

REGISTER(SceneCamera)
REGISTER(SceneCameras)

void SceneCameras::OnClickRefresh()
{
	mAllCameras = AllByName<Camera>();
	mCameraObjects = Fill<SceneCamera>(mAllCameras);
}

void SceneCameras::OnChangeStateAll()
{
	_Active = !_Active;
	for (const Ref<Camera>& camera : mAllCameras)
		if (camera)
			camera->pObject().pActive(_Active);
	for (const Ref<SceneCamera>& row : mCameraObjects)
		row->OnPropertyUpdated();
}

void SceneCameras::OnChangeReceiveShadowsAll()
{
	_ReceiveSahdows = !_ReceiveSahdows;
	for (const Ref<SceneCamera>& row : mCameraObjects)
		row->OnPropertyUpdated();
}

void SceneCamera::Init(Ref<Camera> inCamera)
{
	_Camera = inCamera;
	_Name->pText(inCamera->pObject().pName());
	OnPropertyUpdated();
}

void SceneCamera::OnPropertyUpdated()
{
	Log::Info(Utilities::GetObjectPath(*this));
	SceneObjects::Tint(_ObjectBtn, _Camera && _Camera->pObject().pActive());
}

void SceneCamera::OnChangeState()
{
	if (_Camera)
		_Camera->pObject().pActive(!_Camera->pObject().pActive());
	OnPropertyUpdated();
}
