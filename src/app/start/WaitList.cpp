#include "app/start/WaitList.h"

REGISTER(WaitList)
