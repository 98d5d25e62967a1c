#include "match/GameManager.h"

#include "match/room/TurnManager.h"
#include "platform/core/Service.h"
#include "platform/scene/Scenes.h"

REGISTER(GameManager)
REGISTER(TDTurnBasedGameplay)

namespace
{
	struct Games
	{
		Ref<GameManager> mInstance;
	};
}

Ref<GameManager> GameManager::Instance()
{
	Ref<GameManager>& instance = State<Games>().mInstance;
	if (!instance)
		instance = Scenes::First<GameManager>();
	return instance;
}

GameMode GameManager::CurrentMode()									{ return Instance() ? Instance()->Mode : GameMode::Singleplayer; }

void GameManager::Created()
{
	Ref<GameManager>& instance = State<Games>().mInstance;
	if (instance && !(instance == this))
		Destroy();
	else
		instance = *this;
}
