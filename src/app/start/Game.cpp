#include "app/start/Game.h"

#include "framework/assets/ResourceManager.h"
#include "platform/data/Builtin.h"
#include "platform/physics/Physics.h"
#include "platform/scene/Scenes.h"
#include "platform/ui/Font.h"
#include "platform/ui/Localization.h"
#include "platform/ui/Ui.h"
#include "player/configuration/GSLocalization.h"
#include "ui/messages/Notices.h"
#include "ui/panels/TDSoundEventHandler.h"

#include <array>

static constexpr std::array cLayers{"Default", "Ball", "Defender", "Player", "TargetBoard", "LoadingScreen", "Goal", "UI", "Signs", "OnShow"};

void Game::SetUpLayers()
{
	for (size_t i = 0; i < cLayers.size(); ++i)
		Layers::Define(static_cast<int>(i), cLayers[i]);
	const int ball = Layers::Number("Ball");
	Physics::SetMeet(ball, ball, false);							// extra balls start in one place
}

void Game::Start()
{
	SetUpLayers();
	Font::pStandard(Builtin::Find("font"));							// not every machine has it
	Localization::pText(&GSLocalization::Get);
	Ui::OnAnswer().Add(Callback<SceneObject&>::Free(&TDSoundEventHandler::PlayDefault));
	ResourceManager::OnFileMissing().Add(Callback<Callback<>, bool>::Free(&TellOfMissingFile));
	Scenes::Load("Startup");
}
