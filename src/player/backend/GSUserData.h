#pragma once

#include "platform/core/Callback.h"
#include "platform/core/Event.h"
#include "player/profile/PlayerData.h"

/// What the backend does with the player's data. There is none yet: nothing is sent, and nobody answers.
class GSUserData
{
public:
	static void ChangeUserDetails(const Callback<bool>&)			{ }
	static void ResetPlayerData(const Callback<bool>&)				{ }
	static void CreditEnergy(const Callback<int64_t, int64_t, int>&)			{ }		// credited and server time in Unix seconds, the new balance
	static void GetCareerModeProgressData()							{ }
	static void SetDebugStatus(bool, const Callback<bool>&)			{ }
	static void GetPlayerData(const std::string&, const Callback<const PlayerData&>&)		{ }
	static void SavePlayerData(const Value::Map&, const Callback<bool>& = {}, bool = false)	{ }
	/// The name is kept on this device, so it is always accepted.
	static void SetNewDisplayName(const std::string& inName, bool inIsBotName, const Callback<bool>& inCallback);

	static void OnResult(const std::string& inResult, bool inIsSuccess)	{ }

	static Event<>& OnPlayerDataChanged();
};
