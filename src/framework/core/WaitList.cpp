#include "framework/core/WaitList.h"

REGISTER(WaitList)
