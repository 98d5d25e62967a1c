#include "check_content/ContentWorld.h"

#include "app/start/Game.h"
#include "build_content/Packer.h"
#include "platform/animation/Animations.h"
#include "platform/audio/Mixer.h"
#include "platform/core/Engine.h"
#include "platform/core/Log.h"
#include "platform/core/Time.h"
#include "platform/data/Builtin.h"
#include "platform/physics/Physics.h"
#include "platform/render/Graphics.h"
#include "platform/scene/SceneFile.h"
#include "platform/scene/Scenes.h"
#include "platform/ui/Ui.h"

ContentWorld::ContentWorld(const SourceTree& inSources, Faults& outFaults)
{
	Log::AddListener([&outFaults](const std::string& inText, LogKind inKind) {
		if (inKind != LogKind::Info && inKind != LogKind::Warning)
			outFaults.AddLine(inText);
	});
	Clock::UseVirtual({});
	Game::SetUpLayers();
	Scenes::Install();
	SceneFiles::Install();
	Physics::Install();
	Graphics::Install();
	Animations::Install();
	Mixer::Install();
	Ui::Install();

	for (const auto& [name, assets] : inSources.mBundles)
	{
		const Bytes packed = Bundle::Pack(Packed(assets));
		if (name == SourceTree::cBuiltin)
			Builtin::Use(Bundle::FromBytes({}, packed));
		else
			mBundles.push_back(Bundle::FromBytes(name, packed));
	}
}

ContentWorld::~ContentWorld()
{
	mBundles.clear();
	Engine::Reset();
}

SceneObject* ContentWorld::Root(const std::string& inPath)
{
	const Asset asset = Assets::Find(inPath, AssetKind::Template);
	const Template* found = asset ? asset.As<Template>() : nullptr;
	return found ? &found->pRoot() : nullptr;
}
