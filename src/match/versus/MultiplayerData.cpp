#include "match/versus/MultiplayerData.h"

#include "match/room/TDMatchArenaSettings.h"

REGISTER(MultiplayerData)
REGISTER(TDMatchArenaSettings)
