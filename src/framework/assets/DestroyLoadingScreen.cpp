#include "framework/assets/DestroyLoadingScreen.h"

#include "framework/assets/ResourceManager.h"
#include "platform/scene/Scenes.h"

REGISTER(DestroyLoadingScreen)

void DestroyLoadingScreen::Created()
{
	BaseBehaviour::Created();
	Scenes::OnLoaded().Add(*this, &DestroyLoadingScreen::HandleSceneLoaded);
}

void DestroyLoadingScreen::HandleSceneLoaded(const std::string&)
{
	ResourceManager::DestroyLoadingScreen();
	pObject().Destroy();
}
