#include "gallery/FigureStills.h"

#include "app/start/Game.h"
#include "platform/animation/AnimationController.h"
#include "platform/animation/Animations.h"
#include "platform/core/Arguments.h"
#include "platform/core/Engine.h"
#include "platform/core/Log.h"
#include "platform/core/Time.h"
#include "platform/data/Bundle.h"
#include "platform/desktop/Window.h"
#include "platform/physics/Physics.h"
#include "platform/render/Camera.h"
#include "platform/render/Graphics.h"
#include "platform/render/Quality.h"
#include "platform/render/Renderer.h"
#include "platform/scene/SceneFile.h"
#include "platform/scene/Scenes.h"

#include <cstdio>
#include <filesystem>

// Stills of everything that is worth a look, for a person to judge: gallery <shipped folder> <folder for the pictures> [quality] [part of a name]...

namespace
{
	struct Still
	{
		std::string mName;
		std::vector<std::string> mTemplates;				// placed at the origin
		Vec3 mBall, mEye, mAngles;
		int mNetStruckAt = 0;								// 1 left, 2 centre, 3 right
		std::function<void()> mFigures = {};				// with a camera of their own, unless it is a shot
		std::string mEffect = {};							// starts at the ball shortly before the picture is taken
	};

	/// The kicker's view of the goal, as the game's camera has it.
	Still Shot(const std::string& inStage, const std::string& inTemplate, float inSide, float inDistance)
	{
		const Vec3 ball{inSide, 0.0f, -inDistance};
		const float turn = std::atan2(-inSide, inDistance) * cRadToDeg;
		return {inStage + "_" + std::to_string(static_cast<int>(inDistance)) + (inSide != 0.0f ? "_side" : ""), {inStage + "/" + inTemplate, "match/GoalFrame", "balls/classic_ball"},
				ball, ball + Quat::FromEuler(0.0f, turn, 0.0f) * Vec3{0.0f, 2.4f, -6.0f}, {8.0f, turn, 0.0f}};
	}

	std::vector<Still> Stills()
	{
		std::vector<Still> stills;
		for (const auto& [stage, name] : {std::pair("national", "National"), std::pair("street", "Street"), std::pair("cityplayground", "CityPlayground"),
				 std::pair("oversea", "OverSea"), std::pair("snowcliff", "SnowCliff")})
		{
			for (const float distance : {16.0f, 20.0f, 25.0f})
				stills.push_back(Shot(stage, name, 0.0f, distance));
			stills.push_back(Shot(stage, name, -9.0f, 19.0f));
		}
		Still struck = Shot("national", "National", 0.0f, 16.0f);
		struck.mName = "net_struck";
		struck.mNetStruckAt = 3;
		struck.mEye = {0.0f, 1.6f, -7.0f};
		struck.mAngles = {2.0f, 0.0f, 0.0f};
		stills.push_back(struck);
		struck.mName = "net_behind";						// where goals are looked at
		struck.mEye = {2.4f, 1.3f, 3.7f};
		struck.mAngles = {-8.0f, 160.0f, 0.0f};
		stills.push_back(std::move(struck));
		for (const auto& [name, place] : {std::pair("GoalHit", Vec3{1.5f, 1.6f, 0.3f}), std::pair("FinalGoalHit", Vec3{0.0f, 1.4f, 0.3f}), std::pair("PostHit", Vec3{3.66f, 1.5f, -0.1f}),
										  std::pair("KickTurf", Vec3{0.0f, 0.0f, -5.0f}), std::pair("GrassHit", Vec3{0.0f, 0.0f, -5.0f})})
			stills.push_back({std::string("effect_") + name, {"national/National", "match/GoalFrame"}, place, place + Vec3{-place.x, 1.0f, place.z < -1.0f ? -2.5f : -13.0f}, {6.0f, 0.0f, 0.0f}, 0, {},
							  std::string("effects/") + name});
		for (const FigureStill& still : FigureStills())
			stills.push_back({still.mName, {"national/National", "match/GoalFrame"}, {}, {}, {}, 0, still.mBuild});
		return stills;
	}

	void PlaceTemplate(const std::string& inTemplate, Vec3 inPlace)
	{
		const Asset asset = Assets::Find(inTemplate, AssetKind::Template);
		if (const auto* source = asset ? asset.As<Template>() : nullptr)
			SceneObject::Copy(source->pRoot(), {}, Pose{inPlace, {}});
		else
			Log::Error("There is no template " + inTemplate);
	}

	void Build(const Still& inStill)
	{
		for (const std::string& path : inStill.mTemplates)
			PlaceTemplate(path, path.starts_with("balls/") ? inStill.mBall + Vec3{0.0f, 0.11f, 0.0f} : Vec3{});
		if (inStill.mFigures)
			return inStill.mFigures();
		if (inStill.mNetStruckAt == 0 && inStill.mEffect.empty())
			PlacePlayers(inStill.mBall);
		SceneObject& eye = SceneObject::Create("Camera");
		eye.pTag("MainCamera");
		eye.pTransform().pPosition(inStill.mEye);
		eye.pTransform().pRotation(Quat::FromEuler(inStill.mAngles));
		eye.Add<Camera>().pFieldOfView(43.5f);
	}
}

int main(int inCount, char** inArguments)
{
	Arguments arguments(inCount, inArguments);
	const auto shipped = arguments.Next(), folder = arguments.Next(), quality = arguments.Next();
	if (!folder)
	{
		std::fprintf(stderr, "usage: %s <shipped folder> <folder for the pictures> [quality] [part of a name]...\n", inArguments[0]);
		return 2;
	}
	if (!std::filesystem::exists(std::filesystem::path(*shipped) / "Data"))
	{
		std::fprintf(stderr, "%s holds no content of the game\n", shipped->c_str());
		return 1;
	}
	std::filesystem::create_directories(*folder);
	for (const Still& still : Stills())
	{
		if (!arguments.Wants(still.mName))
			continue;
		Log::AddListener([](const std::string& inText, LogKind) { std::fprintf(stderr, "%s\n", inText.c_str()); });
		Clock::UseVirtual({});
		const auto window = Window::Open("Gallery", 720, 1280);
		if (!window)
			return 1;
		Scenes::Install();
		Game::SetUpLayers();
		SceneFiles::Install();
		Physics::Install();
		Graphics::Install();
		Animations::Install();
		Graphics::StartInWindow(window->pNative());
		Quality::pLevel(std::atoi(quality.value_or("3").c_str()));

		Files::SetFolder(Place::Shipped, std::filesystem::absolute(*shipped).string());
		std::vector<std::shared_ptr<Bundle>> bundles;
		for (const FilePath& file : Files::List(FilePath(Place::Shipped, "Data")))
			if (const std::string name = file.pName().substr(5); name.find('.') == std::string::npos && name != "Data_Android")
				bundles.push_back(Bundle::Open(name, file));
		Build(still);
		Engine::Advance(30);
		if (!still.mEffect.empty())
		{
			PlaceTemplate(still.mEffect, still.mBall);
			Engine::Advance(14);
		}
		if (still.mNetStruckAt > 0)
		{
			Scenes::Find("net")->Get<AnimationController>()->Set("Location", still.mNetStruckAt);
			Engine::Advance(5);
		}
		Graphics::SaveScreen(*folder + "/" + still.mName + ".png");
		Engine::Advance();
		bundles.clear();
		Engine::Reset();
	}
	return arguments.AllKnown() ? 0 : 1;
}
