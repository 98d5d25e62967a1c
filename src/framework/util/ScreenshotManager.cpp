#include "framework/util/ScreenshotManager.h"

#include "framework/log/TDDebug.h"
#include "platform/data/Files.h"
#include "platform/render/Camera.h"
#include "platform/render/Graphics.h"
#include "platform/ui/TextureWidget.h"

REGISTER(ScreenshotManager)

void ScreenshotManager::Created()
{
	BaseBehaviour::Created();
	RegisterSingleton(*this);
}

void ScreenshotManager::TakeScreenShot(Camera& inCamera)
{
	TDDebug::Log("Taking Screenshot of camera " + inCamera.pObject().pName());
	const Rect pixels = inCamera.pPixels();
	_cameraTexture = Picture::Create("Screenshot", static_cast<int>(pixels.mWidth), static_cast<int>(pixels.mHeight), 16, TextureFormat::RGB565);
	const AssetOf<Picture> target = inCamera.pTarget();
	inCamera.pTarget(_cameraTexture);
	inCamera.DrawNow();
	inCamera.pTarget(target);
}

Routine ScreenshotManager::_SaveScreenShot(std::string inName, bool inWithBackground, Answer inAnswer)
{
	screenShotUICamera->pEnabled(true);
	co_await NextFrame{};
	if (inWithBackground)
	{
		screenShotHolder->pObject().pActive(true);
		co_await EndOfFrame{};
		screenShotHolder->pTexture(Graphics::ReadScreen());
		co_await EndOfFrame{};										// the widget is laid out and drawn with it
	}
	TakeScreenShot(*screenShotUICamera);

	const FilePath file(Place::Persistent, inName + ".png");
	Files::Write(file, _cameraTexture->ToPng());					// whole, or it throws
	TDDebug::Log("File verrivied and saved to: " + file.pFull());
	const AssetOf<Texture> picture = std::exchange(_cameraTexture, {});
	screenShotHolder->pObject().pActive(false);
	screenShotUICamera->pEnabled(false);
	inAnswer(file.pFull(), picture);
}
