#include "app/UserData.h"

#include "platform/core/Service.h"

LocalPlayerData& UserData::mPlayer()
{
	return State<LocalPlayerData>();
}
