#include "presentation/cutscene/MovieManager.h"

#include "framework/assets/PlatformUtilities.h"
#include "framework/log/TDDebug.h"
#include "platform/core/Service.h"
#include "platform/device/VideoScreen.h"

REGISTER(MovieManager)

namespace
{
	struct Instances
	{
		Ref<MovieManager> mInstance;
	};
}

Ref<MovieManager> MovieManager::pInstance()							{ return State<Instances>().mInstance; }

void MovieManager::Created()
{
	BaseBehaviour::Created();
	if (pInstance())
		pObject().Destroy();
	else
		State<Instances>().mInstance = *this;
}

Routine MovieManager::PlayVideo(std::string inFileName, ScreenOrientation inRotation)
{
	co_await NextFrame{};
	co_await NextFrame{};
	const ScreenOrientation before = Device::Get().pOrientation();
	Device::Get().pOrientation(inRotation);
	co_await Seconds{0.5f};
	co_await EndOfFrame{};

	const std::string path = PlatformUtilities::GetPlatformAssetPath(inFileName);
	TDDebug::Log("Movie path : " + path + "\n Orientation : " + EnumName(inRotation), TDDebug::Mask::Resources);
	const auto played = std::make_shared<std::optional<bool>>();	// at the film's end
	VideoScreen::Get().Play(path, Callback<bool>::Free([played](bool inPlayed) { *played = inPlayed; }));
	if (!*played)
		co_await Until{[played] { return played->has_value(); }};
	TDDebug::Log(std::string("PlayFullScreenMovie result : ") + (**played ? "True" : "False"));

	co_await Seconds{0.1f};
	Device::Get().pOrientation(before);
	co_await NextFrame{};
}
