#include "match/VersusButton.h"

#include "app/NoPlayFlowManager.h"
#include "app/TarrowFSM.h"
#include "modes/SwazzleManager.h"

REGISTER(VersusButton)

void VersusButton::OnClicked()
{
	if (const Ref<NoPlayFlowManager> flow = SwazzleManager::pNoPlayFlowManager())
		flow->ShowAllMenu(false);
	if (TarrowFSM::pInstance())
		TarrowFSM::pInstance()->ChangeState(States::TurnBased);
}
