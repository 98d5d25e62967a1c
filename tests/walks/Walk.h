#pragma once

#include "devtools/PlayedGame.h"
#include "devtools/Visitor.h"

#include "framework/core/TarrowFSM.h"
#include "gameplay/scenario/ScenarioLogic.h"
#include "match/MatchLogic.h"
#include "platform/core/Engine.h"
#include "platform/core/Log.h"
#include "platform/core/Screen.h"
#include "platform/input/Input.h"
#include "platform/scene/Scenes.h"
#include "platform/ui/HitBox.h"
#include "platform/ui/Label.h"
#include "platform/ui/Ui.h"

/// The whole game, played by touches alone.
struct Walk : StartedGame, Visitor
{
};
