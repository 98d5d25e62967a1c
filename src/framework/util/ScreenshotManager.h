#pragma once

#include "framework/core/Singleton.h"
#include "platform/render/Picture.h"

class Camera;
class TextureWidget;

/// Films what a camera sees into a picture, and into a PNG file of the persistent folder.
class ScreenshotManager : public Singleton<ScreenshotManager>
{
public:
	using Answer = Callback<const std::string&, const AssetOf<Texture>&>;		// the file's full path and the picture

	/// Into `pCameraTexture()`.
	void				TakeScreenShot(Camera& inCamera);
	AssetOf<Picture>	pCameraTexture() const						{ return _cameraTexture; }

	/// Of the UI's own camera, with the screen of this moment behind it if so.
	Routine				_SaveScreenShot(std::string inName, bool inWithBackground, Answer inAnswer);

	Ref<TextureWidget> screenShotHolder;							// shows the background
	Ref<Camera> screenShotUICamera;

	DESCRIBE(ScreenshotManager, BASE(BaseBehaviour), screenShotHolder, screenShotUICamera)

protected:
	void Created() override;

private:
	AssetOf<Picture> _cameraTexture;
};
