#include "avatar/SkinLoader.h"

REGISTER(SkinLoader)
