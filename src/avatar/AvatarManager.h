#pragma once

#include "platform/core/Event.h"

class PrototypePlayer;

/// Knows which figure is the player's.
class AvatarManager
{
public:
	static Event<>& OnPlayerInitialized();
	static Ref<PrototypePlayer> pCurrentPlayer();
	static void pCurrentPlayer(Ref<PrototypePlayer> inPlayer);		// raises the event
};
