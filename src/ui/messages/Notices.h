#pragma once

#include "platform/core/Callback.h"

/// A message box with nothing but "OK". Texts are keys.
void ShowNotice(const std::string& inMessage, const std::string& inTitle = {});

/// Says that a file of the game is missing or damaged, and offers another try; "Cancel" only where the game goes on without it.
void TellOfMissingFile(Callback<> inTryAgain, bool inGoesOnWithoutIt);

/// Whether there is a network; tells the player if not.
bool CheckNetwork();
