#include "app/HomeLogic.h"

#include "app/NoPlayFlowManager.h"
#include "avatar/AvatarManager.h"
#include "avatar/PrototypePlayer.h"
#include "framework/assets/ResourceManager.h"
#include "modes/SwazzleManager.h"

REGISTER(HomeLogic)

void HomeLogic::Started()
{
	AvatarManager::pCurrentPlayer(_Player);
	ResourceManager::Load("strikoradata/LevelData", CallbackTo<&HomeLogic::OnLevelDataLoaded>(*this));
}

void HomeLogic::OnLevelDataLoaded(ResourceEvent inEvent, const std::string&, const Asset& inData)
{
	if (inEvent == ResourceEvent::PROGRESS)
		return;
	SwazzleManager::SetLevelData(inData);
	SwazzleManager::pNoPlayFlowManager()->OnPlayerReady();
}
