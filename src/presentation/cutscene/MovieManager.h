#pragma once

#include "framework/core/BaseBehaviour.h"
#include "platform/device/Device.h"

/// Plays films that fill the screen.
class MovieManager : public BaseBehaviour
{
public:
	static Ref<MovieManager> pInstance();

	/// Turns the screen for the film, and back. The caller runs it.
	static Routine PlayVideo(std::string inFileName, ScreenOrientation inRotation);

	DESCRIBE(MovieManager, BASE(BaseBehaviour))

protected:
	void Created() override;
};
