#pragma once

#include <string>

class Arguments;

/// Puts the engine's folders together in a desktop window.
namespace Desktop
{
	struct Options
	{
		std::string mTitle = "Free Kick";
		int mWidth = 540, mHeight = 960;							// pixels; any size will do
		bool mFits = true;											// a smaller screen makes it smaller, in real time
		float mFixedFrame = 0.0f;									// above 0: virtual time, so many seconds a frame, as fast as it goes
		int mFrames = 0;											// above 0: quits after so many frames
		std::string mScreenshot;									// PNG file of the last frame
		int mScreenshotEvery = 0;									// above 0: of every so many frames; "%d" in the name is the frame's number
		int mQuality = -1;											// level; -1: what suits the machine
		bool mWindow = true;										// without one: no pictures, no sound
		std::string mData;											// folder of the player's progress and settings, in place of his own

		/// "--size 720x1280 --quality 3 --fixed 0.02 --frames 100 --screenshot shot.png --every 10 --no-window --data folder". Others are left.
		static Options Take(Arguments& ioArguments);
	};

	/// Sets the folder of what came with the game. `Start` does so, too.
	void	FindShippedFolder();

	/// Window, sound device and all folders. False, after a clear sentence for the player, when there is no display.
	bool	Start(const Options& inOptions);
	/// In a box of its own, for when the game can't show one. Until the player has read it.
	void	Tell(const std::string& inMessage);
	/// Plays until the window closes or the game quits.
	void	Run();
	/// Closes everything and empties all services.
	void	Stop();
}
