#include "app/Game.h"

#include "app/GSConfiguration.h"
#include "framework/assets/ResourceManager.h"
#include "platform/physics/Physics.h"
#include "platform/scene/Scenes.h"
#include "platform/ui/Localization.h"
#include "presentation/AudioController.h"

#include <array>

namespace
{
	constexpr std::array cLayers{"Default", "Ball", "Defender", "Player", "TargetBoard", "LoadingScreen", "Goal", "UI"};

	void SetUpLayers()
	{
		for (size_t i = 0; i < cLayers.size(); ++i)
			Layers::Define(static_cast<int>(i), cLayers[i]);
		const int ball = Layers::Number("Ball");
		Physics::SetMeet(ball, ball, false);						// extra balls start in one place
	}

	/// Texts and values that the first screens need.
	void LoadTables()
	{
		using enum GSConfiguration::DataSet;
		for (const auto& [set, path] : {std::pair{common, "offline/common.json"}, {supportedLanguages, "offline/supportedLanguages.json"}, {localization, "offline/localization.json"}})
			ResourceManager::Load(path, ResourceCallback::Free([set](ResourceEvent inEvent, const std::string&, const Asset& inText) {
				if (const auto* text = inEvent == ResourceEvent::COMPLETE && inText ? inText.As<TextAsset>() : nullptr)
					GSConfiguration::InjectOfflineCalalog(set, text->mText);
				Localization::Refresh();
			}), ResourceType::Text);
	}
}

void Game::Start()
{
	SetUpLayers();
	Localization::pText(&GSLocalization::Get);
	ResourceManager::Init(Callback<>::Free([] {
		LoadTables();
		AudioController::Init(Callback<>::Free([] { ResourceManager::LoadScene("mainscene"); }));
	}));
}
