#pragma once

#include "platform/core/Maths.h"

#include <cstdint>
#include <string>
#include <vector>

class Camera;
class Picture;

/// Draws frames with what the scene's components say. Does nothing until it is started.
struct Drawing
{
	static void Start(void* inNativeWindow);						// none: all the work, no pictures
	static void Stop();
	static bool pIsStarted();
	static bool pHasScreen();

	static void Frame();
	static void DrawNow(Camera& inCamera);							// into its target
	static void Clear(Picture& inPicture);

	// RGBA, rows from the bottom. False without a screen.
	static bool ReadScreen(std::vector<uint8_t>& outPixels);
	static bool Read(const Picture& inPicture, std::vector<uint8_t>& outPixels);

	struct Numbers
	{
		int64_t mPictures = 0;										// so far; a late graphics card gets fewer of them than there are frames
		int mRenderers = 0, mTriangles = 0;
		float mMilliseconds = 0.0f;									// of this thread, for handing over the frame
	};
	static const Numbers& pLastFrame();
};
