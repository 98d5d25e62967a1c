#include "platform/animation/TweenScale.h"

REGISTER(TweenScale)
