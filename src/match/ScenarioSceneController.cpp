#include "match/ScenarioSceneController.h"

REGISTER(ScenarioSceneController)
