#include "match/hud/UiWindInfo.h"

#include "gameplay/kick/WindManager.h"
#include "platform/core/Text.h"

REGISTER(UiWindInfo)

std::string UiWindInfo::Compose() const
{
	const Ref<WindManager> wind = WindManager::Instance();
	return wind ? Format("Wind Speed Affected : {0} mps\nWind Distance Affected : {1} m", wind->_SpeedAffected, std::abs(wind->_DistanceAffected)) : std::string();
}
