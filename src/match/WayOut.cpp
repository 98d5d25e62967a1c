#include "match/WayOut.h"

#include "framework/core/TarrowFSM.h"
#include "match/NextLevel.h"
#include "match/hud/PauseMenu.h"
#include "platform/core/Service.h"
#include "ui/messages/Notices.h"
#include "ui/messages/UiTransitionPanel.h"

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

void WayOut::TakeForMissingFile()
{
	const Ref<TarrowFSM> machine = TarrowFSM::pInstance();
	const std::string state = TarrowFSM::pCurrentStateName();
	machine->CallLater(0.0f, {*machine, [machine, state] {			// it may be in the middle of being entered
		machine->ChangeState(state == States::SinglePlayer ? States::CareerMap : States::MainMenu);
		NextLevel::Get().mShowMenus(false);
		if (const Ref<UiTransitionScreen> cover = UiTransitionScreen::Instance())
			cover->Clear();
		TellOfMissingFile({*machine, [machine, state] { machine->ChangeState(state); }}, true);
	}});
}
