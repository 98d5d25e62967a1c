#include "presentation/stadium/SceneMarks.h"

REGISTER(ObVisibilityNotify)
REGISTER(ObBoat)
REGISTER(ObCliff)
REGISTER(RendererControlOptions)
