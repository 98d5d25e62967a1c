#pragma once

/// Message boxes of the level mode's screens.
namespace LevelMessages
{
	void ShowNoAds();												// no video is ready
	/// Whether there is a network; says so if not.
	bool CheckNetwork();
}
