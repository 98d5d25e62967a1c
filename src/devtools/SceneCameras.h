#pragma once

#include "devtools/SceneObjects.h"

class Camera;

/// A line about a camera.
class SceneCamera : public Component
{
public:
	void	Init(Ref<Camera> inCamera);
	void	OnPropertyUpdated();									// shows it as it is now
	void	OnChangeState();
	void	OnChangeReceiveShadows()								{ OnPropertyUpdated(); }		// cameras have no shadows of their own
	void	OnChangeCastShadows()									{ OnPropertyUpdated(); }

	Ref<Label> _Name;
	Ref<Widget> _ReceiveShadowsBtn, _CastShadowsBtn, _ObjectBtn;
	Ref<Camera> _Camera;

	DESCRIBE(SceneCamera, _Name, _ReceiveShadowsBtn, _CastShadowsBtn, _ObjectBtn, METHOD(OnChangeState), METHOD(OnChangeReceiveShadows), METHOD(OnChangeCastShadows))
};

/// Lists the cameras.
class SceneCameras : public SceneObjects
{
public:
	void	OnClickRefresh() override;
	void	OnChangeStateAll();
	void	OnChangeReceiveShadowsAll();
	void	OnChangeCastShadowsAll()								{ }
	void	OnValueChange(bool)										{ OnClickRefresh(); }

	DESCRIBE(SceneCameras, BASE(SceneObjects), _Active, _ReceiveSahdows, METHOD(OnChangeStateAll), METHOD(OnChangeReceiveShadowsAll), METHOD(OnChangeCastShadowsAll))

private:
	bool _Active = true, _ReceiveSahdows = true;					// what was last set for all
	std::vector<Ref<Camera>> mAllCameras;
	std::vector<Ref<SceneCamera>> mCameraObjects;
};
