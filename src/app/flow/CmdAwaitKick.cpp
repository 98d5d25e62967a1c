#include "app/flow/CmdAwaitKick.h"

#include "framework/core/TarrowFSM.h"
#include "gameplay/scenario/ScenarioLogic.h"
#include "match/MatchLogic.h"
#include "platform/input/Input.h"
#include "platform/scene/Scenes.h"

static bool IsKickUnderWay()
{
	const Ref<ScenarioLogic> scenario = Scenes::First<ScenarioLogic>();
	return scenario && MatchLogic::pIsMatchOngoing() && (!scenario->AcceptingSwipes() || !Input::pTouches().empty());
}

void CmdAwaitKick::Execute()
{
	if (const Ref<TarrowFSM> machine = TarrowFSM::pInstance())
		machine->StartRoutine(Wait());
	else
		Release();
}

Routine CmdAwaitKick::Wait()
{
	co_await Until{[] { return !IsKickUnderWay(); }};
	Release();
}
