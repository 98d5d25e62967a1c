#include "app/backend/GSUserData.h"

#include "app/profile/PlayerStatistics.h"
#include "platform/core/Service.h"

void GSUserData::SetNewDisplayName(const std::string& inName, bool, const Callback<bool>& inCallback)
{
	PlayerStatistics::SetPlayerName(inName);
	inCallback(true);
}

Event<>& GSUserData::OnPlayerDataChanged()
{
	struct Backend { Event<> mChanged; };
	return State<Backend>().mChanged;
}
