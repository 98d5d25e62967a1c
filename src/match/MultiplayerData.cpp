#include "match/MultiplayerData.h"

#include "match/TDMatchArenaSettings.h"

REGISTER(MultiplayerData)
REGISTER(TDMatchArenaSettings)
