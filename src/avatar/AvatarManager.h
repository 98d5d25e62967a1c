#pragma once

#include "platform/core/Event.h"

class PrototypePlayer;

/// Knows which figure is the player's.
class AvatarManager
{
public:
	static AvatarManager& Instance();
	static Event<>& OnPlayerInitialized();
	static Ref<PrototypePlayer> pCurrentPlayer();
	static void pCurrentPlayer(Ref<PrototypePlayer> inPlayer);		// raises the event
	void PickPlayerWithGender(bool inIsMale, bool inUsePreviousTransforms)		{ }		// there is one figure only
};
