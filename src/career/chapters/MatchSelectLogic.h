#pragma once

#include "ui/panels/StateBase.h"

/// The state of the app in which a match of the career is chosen. Whoever enters it shows the screen.
class MatchSelectLogic : public StateBase
{
	DESCRIBE(MatchSelectLogic, BASE(StateBase))
};
