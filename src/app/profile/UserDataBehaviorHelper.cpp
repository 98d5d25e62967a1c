#include "app/profile/UserDataBehaviorHelper.h"

REGISTER(UserDataBehaviorHelper)
