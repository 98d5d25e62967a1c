#include "match/TurnBasedStateLogic.h"

REGISTER(TurnBasedStateLogic)
