#pragma once

#include "platform/core/Callback.h"

/// Says that a file of the game is missing or damaged, and offers another try; "Cancel" only where the game goes on without it.
void TellOfMissingFile(Callback<> inTryAgain, bool inGoesOnWithoutIt);
