#include "career/MapScrollView.h"

#include "platform/ui/UiPanel.h"

REGISTER(MapScrollView)
