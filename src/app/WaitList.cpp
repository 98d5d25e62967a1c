#include "app/WaitList.h"

REGISTER(WaitList)
