#include "match/WayOut.h"

#include "framework/core/TarrowFSM.h"
#include "match/hud/PauseMenu.h"
#include "platform/core/Service.h"

#include <map>

namespace
{
	struct Ways
	{
		std::map<std::string, Callback<>> mOf;						// by state
	};
}

void WayOut::Set(const std::string& inState, const Callback<>& inLeave)		{ State<Ways>().mOf[inState] = inLeave; }

void WayOut::Take()
{
	PauseMenu::OnGivingUp()();
	const auto& ways = State<Ways>().mOf;
	if (const auto way = ways.find(TarrowFSM::pCurrentStateName()); way != ways.end())
		way->second();
}
