#pragma once

#include "platform/device/Adverts.h"

/// Shows what a `PlaceholderAdverts` has on the screen: a card over the whole game that counts down.
void ShowAdvertCards(PlaceholderAdverts& inAdverts);
