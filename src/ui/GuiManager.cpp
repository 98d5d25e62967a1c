#include "ui/GuiManager.h"

REGISTER(GuiManager)
REGISTER(PopupPanel)
