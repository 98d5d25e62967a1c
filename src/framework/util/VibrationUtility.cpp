#include "framework/util/VibrationUtility.h"

#include "framework/util/Utilities.h"
#include "platform/device/Device.h"

static constexpr const char* cKey = "GamePlayVibrate";

bool VibrationUtility::CanVibrate()			{ return Utilities::GetPrefBool(cKey, true); }
void VibrationUtility::ToggleVibration()	{ Utilities::SetPrefBool(cKey, !CanVibrate()); }

void VibrationUtility::Vibrate()
{
	if (CanVibrate())
		Device::Get().Vibrate();
}

void VibrationUtility::Vibrate(int64_t inMilliseconds)
{
	if (CanVibrate())
		Device::Get().Vibrate(inMilliseconds);
}

void VibrationUtility::Vibrate(const std::vector<int64_t>& inOffAndOn, int inRepeat)
{
	if (CanVibrate())
		Device::Get().Vibrate(inOffAndOn, inRepeat);
}
