#include "platform/audio/SoundTweens.h"

REGISTER(TweenVolume)
REGISTER(TweenPitch)
