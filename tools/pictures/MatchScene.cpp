#include "MatchScene.h"

#include "platform/animation/AnimationController.h"
#include "platform/animation/ClipPlayer.h"
#include "platform/core/Log.h"
#include "platform/core/Service.h"
#include "platform/data/Bundle.h"
#include "platform/render/Camera.h"
#include "platform/scene/SceneFile.h"

namespace
{
	struct OpenBundles
	{
		std::vector<std::shared_ptr<Bundle>> mBundles;
	};

	/// A template, or one of its children: the models without the game's rules on them.
	Ref<SceneObject> PlaceTemplate(const std::string& inTemplate, const std::string& inChild, Vec3 inPlace, float inTurn = 0.0f)
	{
		const Asset asset = Assets::Find(inTemplate, AssetKind::Template);
		const Template* source = asset ? asset.As<Template>() : nullptr;
		const Ref<SceneObject> part = !source ? nullptr : inChild.empty() ? Ref<SceneObject>(source->pRoot()) : source->pRoot().Child(inChild);
		if (!part)
		{
			Log::Error("There is no template " + inTemplate);
			return {};
		}
		return SceneObject::Copy(part, {}, Pose{inPlace, Quat::FromEuler(0.0f, inTurn, 0.0f)});
	}
}

void BuildMatch()
{
	const FilePath folder(Place::Shipped, "Data");
	for (const FilePath& file : Files::List(folder))
		if (const std::string name = file.pName().substr(5); name.find('.') == std::string::npos && name != "Data_Android")
			State<OpenBundles>().mBundles.push_back(Bundle::Open(name, file));

	const Vec3 ball{0.0f, 0.0f, -20.0f};
	PlaceTemplate("national/National", "", {});
	PlaceTemplate("match/GoalFrame", "", {});
	PlaceTemplate("balls/classic_ball", "", ball + Vec3{0.0f, 0.11f, 0.0f});
	for (int i = 0; i < 4; ++i)
		if (const auto player = PlaceTemplate("figures/Defender", "DefenderMale_Model_03", {-1.3f + 0.62f * static_cast<float>(i), 0.0f, -10.85f}, 180.0f))
			player->Get<AnimationController>()->Set("Wall", true);
	PlaceTemplate("figures/Goalkeeper", "", {0.9f, 0.0f, -0.8f}, 180.0f);
	if (const auto kicker = PlaceTemplate("figures/Kicker", "", ball))
	{
		ClipPlayer& clips = *kicker->Get<ClipPlayer>();
		clips.Play("VolleyApproach");
		if (ClipState* approach = clips["VolleyApproach"])
			approach->pNormalisedTime(0.9f);
	}

	SceneObject& eye = SceneObject::Create("Camera");
	eye.pTag("MainCamera");
	eye.pTransform().pPosition(ball + Vec3{0.0f, 2.4f, -6.0f});
	eye.pTransform().pRotation(Quat::FromEuler(8.0f, 0.0f, 0.0f));
	eye.Add<Camera>().pFieldOfView(43.5f);
}
