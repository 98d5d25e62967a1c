#include "app/UserDataBehaviorHelper.h"

REGISTER(UserDataBehaviorHelper)
