#include "career/chapters/MapScrollView.h"

#include "platform/ui/UiPanel.h"

REGISTER(MapScrollView)
