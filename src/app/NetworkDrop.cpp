#include "app/NetworkDrop.h"

REGISTER(UIClientNetworkDrop)
REGISTER(UINetworkDropComponent)
