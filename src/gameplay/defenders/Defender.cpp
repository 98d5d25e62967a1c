#include "gameplay/defenders/Defender.h"

REGISTER(Defender)
