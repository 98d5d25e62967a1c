#include "services/adverts/OtherAdNetworks.h"

#include "framework/log/TDDebug.h"

void TDAppodeal::Tell(const char* inText)							{ TDDebug::Log(inText); }

void TDAppodeal::AdEventCallback(AdState inState, AdType inType)
{
	std::exchange(mAdStateHandler, {})(inState, inType, {});
}
