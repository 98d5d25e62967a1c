#pragma once

#include <cstdint>
#include <vector>

/// Shakes the phone, if the player wants it to.
class VibrationUtility
{
public:
	static bool CanVibrate();										// the player's choice, on at first
	static void ToggleVibration();

	static void Vibrate();
	static void Vibrate(int64_t inMilliseconds);
	static void Vibrate(const std::vector<int64_t>& inOffAndOn, int inRepeat);		// milliseconds, see `Device::Vibrate`
};
