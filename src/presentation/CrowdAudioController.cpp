#include "presentation/CrowdAudioController.h"

REGISTER(CrowdAudioController)
