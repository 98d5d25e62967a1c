#include "devtools/DebugMarker.h"

REGISTER(DebugMarker)
