#include "player/backend/GSUserData.h"

#include "platform/core/Service.h"
#include "player/profile/PlayerCard.h"

void GSUserData::SetNewDisplayName(const std::string& inName, bool, const Callback<bool>& inCallback)
{
	PlayerCard::SetPlayerName(inName);
	inCallback(true);
}

Event<>& GSUserData::OnPlayerDataChanged()
{
	struct Backend { Event<> mChanged; };
	return State<Backend>().mChanged;
}
