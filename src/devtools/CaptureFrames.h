#pragma once

#include "platform/scene/Component.h"

/// Records the game as numbered pictures. While it does, the game's time runs by the recorded frames, however long they take.
class CaptureFrames : public Component
{
public:
	static void	StartCapture(int inFrameRate);						// frames per second of game time
	static void	EndCapture();

	DESCRIBE(CaptureFrames, _OutFolder, _FrameRate)

protected:
	void		Created() override;
	void		Started() override;
	void		Frame() override;
	void		Destroyed() override;

private:
	std::string _OutFolder = "ScreenshotFolder";					// from the working folder
	int _FrameRate = 25;
	float mFrameBefore = 0.0f;										// what the clock ran by, comes back at the end
};
