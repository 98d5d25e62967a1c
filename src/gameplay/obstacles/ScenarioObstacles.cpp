#include "gameplay/obstacles/ScenarioObstacles.h"

REGISTER(ScenarioObstacles)
REGISTER(ObstaclesParent)
