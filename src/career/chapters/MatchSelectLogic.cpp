#include "career/chapters/MatchSelectLogic.h"

REGISTER(MatchSelectLogic)
