#pragma once

#include <cstdint>

class VibrationUtility
{
public:
	static void Vibrate(int64_t inMilliseconds)						{ }
};
