#include "app/GSUserData.h"

#include "app/PlayerStatistics.h"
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
