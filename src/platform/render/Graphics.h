#pragma once

#include "platform/core/Maths.h"
#include "platform/data/Asset.h"

#include <string>

class Texture;

/// The drawing of frames. Culling, visibility and particle clocks work whether it is started or not.
namespace Graphics
{
	/// Registers the work of this folder with the frame and the loaders of its assets. Call once after `Engine::Reset()`.
	void	Install();

	/// Draws into a window from now on. The window must outlive `Stop()`.
	void	StartInWindow(void* inNativeWindow);
	/// Does all that drawing takes but the pictures: for tests and measurements of the drawing code.
	void	StartWithoutScreen();
	void	Stop();
	bool	pHasScreen();

	/// For tools that only want single pictures: frames in between aren't drawn, which is most of their work. `SaveScreen` draws its own.
	void	pDrawsFrames(bool inDraws);

	/// The finished frame, as it is on the screen. Without a screen: a black one.
	AssetOf<Texture> ReadScreen();
	/// Writes the next finished frame to a PNG file.
	void	SaveScreen(std::string inPath);

	struct Numbers
	{
		int64_t mPictures = 0;										// so far; a late graphics card gets fewer of them than there are frames
		int mRenderers = 0, mTriangles = 0;							// of the last frame
		float mMilliseconds = 0.0f;									// of the main thread, for handing over the last frame
	};
	Numbers	pNumbers();

	/// One line of the lists on developer screens: all that is loaded of a kind.
	struct LoadedAsset
	{
		std::string mName, mFormat, mSize, mShader;
		size_t mBytes = 0;
	};
	std::vector<LoadedAsset> Loaded(AssetKind inKind);				// Texture, Mesh or Material
}
