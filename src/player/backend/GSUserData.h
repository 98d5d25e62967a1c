#pragma once

#include "platform/core/Callback.h"
#include "platform/core/Event.h"
#include "player/profile/PlayerData.h"

/// What the backend does with the player's data. There is none yet: nothing is sent, and nobody answers.
class GSUserData
{
public:
	static void ChangeUserDetails(const Callback<bool>&)			{ }
	static void SavePlayerData(const Value::Map&, const Callback<bool>& = {}, bool = false)	{ }
	/// The name is kept on this device, so it is always accepted.
	static void SetNewDisplayName(const std::string& inName, bool inIsBotName, const Callback<bool>& inCallback);

	static Event<>& OnPlayerDataChanged();
};
