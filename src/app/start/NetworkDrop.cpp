#include "app/start/NetworkDrop.h"

REGISTER(UIClientNetworkDrop)
REGISTER(UINetworkDropComponent)
