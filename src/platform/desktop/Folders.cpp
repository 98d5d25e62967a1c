#include "platform/desktop/Folders.h"

#include "platform/animation/Animations.h"
#include "platform/audio/Mixer.h"
#include "platform/input/Input.h"
#include "platform/net/Room.h"
#include "platform/net/WebCall.h"
#include "platform/physics/Physics.h"
#include "platform/render/Graphics.h"
#include "platform/scene/SceneFile.h"
#include "platform/scene/Scenes.h"
#include "platform/ui/Ui.h"

void InstallFolders()
{
	Input::Install();
	Web::Install();
	Rooms::Install();
	Scenes::Install();
	SceneFiles::Install();
	Physics::Install();
	Animations::Install();
	Graphics::Install();
	Mixer::Install();
	Ui::Install();
}
