#include "player/profile/UserDataBehaviorHelper.h"

REGISTER(UserDataBehaviorHelper)
