#include "gameplay/scenario/ScenarioSceneController.h"

REGISTER(ScenarioSceneController)
