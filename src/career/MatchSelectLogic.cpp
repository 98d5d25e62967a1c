#include "career/MatchSelectLogic.h"

REGISTER(MatchSelectLogic)
