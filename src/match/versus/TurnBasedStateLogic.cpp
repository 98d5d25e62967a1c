#include "match/versus/TurnBasedStateLogic.h"

REGISTER(TurnBasedStateLogic)
