#include "check_content/Checks.h"

#include "platform/animation/ClipData.h"
#include "platform/animation/ClipPlayer.h"
#include "platform/animation/ControllerData.h"
#include "platform/physics/Collider.h"
#include "platform/render/Mesh.h"
#include "platform/render/Renderer.h"
#include "platform/scene/Transform.h"

#include <fmt/format.h>

namespace
{
	struct Part
	{
		const char* mFigure;
		const char* mPath;									// below its root; "" is the root itself
		const char* mComponent;								// "" for a plain object
	};
	// What the code finds by name.
	constexpr Part cParts[] = {
		{"figures/Kicker", "ROOT/Bip001/Bip001_Pelvis/Bip001_Spine", ""}, {"figures/Kicker", "CharM_TShirt", "SkinnedRenderer"}, {"figures/Kicker", "Pants_Geo", "SkinnedRenderer"},
		{"figures/Kicker", "Socks_Geo", "SkinnedRenderer"}, {"figures/Kicker", "Shoe_Geo", "SkinnedRenderer"}, {"figures/Kicker", "Player_Geo", "SkinnedRenderer"},
		{"figures/Kicker", "", "ClipPlayer"},
		{"figures/Defender", "DefenderMale_Model_03", "AnimationController"}, {"figures/Defender", "DefenderMale_Model_03/ROOT", ""}, {"figures/Defender", "", "Defender"},
		{"figures/DefenderFemale", "DefenderMale_Model_03", "AnimationController"}, {"figures/DefenderFemale", "DefenderMale_Model_03/ROOT", ""},
		{"figures/Goalkeeper", "", "GoalieBody"}, {"figures/Goalkeeper", "", "AnimationController"}, {"figures/Goalkeeper", "", "GoalieHandControler"},
		{"figures/Goalkeeper", "", "GoalieAnimationEventAnnouncer"}, {"figures/Goalkeeper", "ROOT/Bip001", ""}, {"figures/Goalkeeper", "CenterMass", ""}};

	/// Both calves, the head and the spine must notice the ball, under names that the code searches.
	constexpr const char* cTouched[] = {"spine", "head", "l_calf", "r_calf"};

	std::string Lower(std::string inText)
	{
		for (char& c : inText)
			c = static_cast<char>(std::tolower(c));
		return inText;
	}

	constexpr float cMostLost = 0.04f;						// metres

	/// How much of its size a part loses when it is drawn with fewer triangles.
	float LostWhenSmall(const MeshData& inPart)
	{
		Bounds fine, small;
		for (const uint32_t index : inPart.mIndices)
			fine.Add(inPart.mVertices[index].mPosition);
		for (const uint32_t index : inPart.mCoarseIndices)
			small.Add(inPart.mVertices[index].mPosition);
		const Vec3 lost = small.IsEmpty() ? Vec3() : (fine.HalfSize() - small.HalfSize()) * 2.0f;
		return std::max({lost.x, lost.y, lost.z});
	}
}

void CheckFigures(const SourceTree& inSources, Faults& outFaults)
{
	const auto figures = inSources.mBundles.find("figures");
	if (figures == inSources.mBundles.end())
		return outFaults.Add("content/bundles", "there is no bundle \"figures\"");

	const MeshData* first = nullptr;
	for (const SourceFile& asset : figures->second)
		if (asset.mKind == AssetKind::Mesh)
			if (const Mesh* mesh = Assets::Find("figures/" + asset.mName).As<Mesh>(); mesh && mesh->pIsSkinned())
			{
				first = first ? first : &mesh->pData();
				if (mesh->pData().mBoneNames != first->mBoneNames)
					outFaults.Add("figures/" + asset.mName, fmt::format("its bones don't stand in the order of \"{}\"", first->mName));
				if (const float lost = LostWhenSmall(mesh->pData()); lost > cMostLost)
					outFaults.Add("figures/" + asset.mName, fmt::format("small figures lose {:.0f} cm of it: clean the joints of its recipe, or give it more triangles", lost * 100.0f));
			}

	for (const Part& part : cParts)
	{
		SceneObject* root = ContentWorld::Root(part.mFigure);
		SceneObject* object = root && *part.mPath ? root->Child(part.mPath).Get() : root;
		if (!object)
			outFaults.Add(part.mFigure, fmt::format("expected an object \"{}\"", part.mPath));
		else if (*part.mComponent)
		{
			const auto& components = object->pComponents();
			if (std::none_of(components.begin(), components.end(), [&](const Component* c) { return c->GetClass().mName == part.mComponent; }))
				outFaults.Add(part.mFigure, fmt::format("\"{}\" needs a {}", object->pName(), part.mComponent));
		}
	}

	for (const char* path : {"figures/Defender", "figures/DefenderFemale", "figures/Goalkeeper"})
	{
		SceneObject* root = ContentWorld::Root(path);
		if (!root)
			continue;
		if (!root->AllBelow<SphereCollider>(true).empty())	// the fireball makes them solid for ever
			outFaults.AddAt(path, "SphereCollider", "a figure must not have sphere colliders");
		for (const char* word : cTouched)
		{
			const auto colliders = root->AllBelow<Collider>(true);
			if (std::none_of(colliders.begin(), colliders.end(), [&](const Ref<Collider>& c) { return Lower(c->pObject().pName()).find(word) != std::string::npos; }))
				outFaults.Add(path, fmt::format("no collider with \"{}\" in its name", word));
		}
	}
}

namespace
{
	using Kind = ControllerData::ParameterKind;
	struct WantedController
	{
		const char* mPath;
		std::vector<std::pair<const char*, Kind>> mParameters;
		std::vector<const char*> mStates;
	};
	const WantedController cControllers[] = {
		{"figures/GoalkeeperMoves",
			{{"IdleVariation", Kind::Int}, {"Bored", Kind::Bool}, {"SideStep", Kind::Int}, {"StrafeDirection", Kind::Int}, {"DiveRight", Kind::Trigger}, {"DiveLeft", Kind::Trigger},
				{"ReactToBall", Kind::Trigger}, {"BallPosX", Kind::Float}, {"BallPosY", Kind::Float}, {"JumpHigh", Kind::Trigger}, {"ShuffleLeft", Kind::Trigger},
				{"ShuffleRight", Kind::Trigger}, {"Reset", Kind::Trigger}, {"Beaten", Kind::Int}, {"Relieved", Kind::Bool}},
			{"Idle_SideStep_R", "Idle_SideStep_L"}},
		{"figures/DefenderMoves",
			{{"IdleVariation", Kind::Int}, {"Wall", Kind::Bool}, {"Alert", Kind::Bool}, {"Direction", Kind::Int}, {"ShuffleDirection", Kind::Int}, {"Approach", Kind::Int},
				{"RunTowards", Kind::Trigger}, {"HitRightLeg", Kind::Trigger}, {"HitLeftLeg", Kind::Trigger}, {"ReactToRight", Kind::Trigger}, {"ReactToLeft", Kind::Trigger},
				{"JumpUp", Kind::Trigger}, {"HitCenter", Kind::Trigger}, {"HitHead", Kind::Trigger}, {"HitLeft", Kind::Trigger}, {"HitRight", Kind::Trigger},
				{"HitPowerupLow", Kind::Trigger}, {"HitPowerup", Kind::Trigger}, {"HitPowerupSel", Kind::Float}, {"Reset", Kind::Trigger},
				{"HopRight", Kind::Trigger}, {"HopLeft", Kind::Trigger}, {"TurnRight", Kind::Trigger}, {"TurnLeft", Kind::Trigger}, {"Beaten", Kind::Bool}, {"Relieved", Kind::Bool}},
			{"HitJumpUp"}},
		{"match/NetMoves", {{"Location", Kind::Int}, {"Across", Kind::Float}, {"Height", Kind::Float}}, {}}};

	constexpr const char* cKickClips[] = {"figures/VolleyApproach", "figures/VolleyKick", "figures/VolleyFollowthrough"};
	constexpr const char* cLoops[] = {"figures/Idle1", "figures/Win_Loop", "figures/Loss_Loop"};

	/// Poses the kicker at a part of a clip and measures where the bones are.
	class PosedKicker
	{
	public:
		PosedKicker(SceneObject& inTemplate, const char* inClip, float inShare) : mObject(SceneObject::Copy(inTemplate))
		{
			ClipPlayer& player = *mObject.Get<ClipPlayer>();
			const std::string name = std::string(inClip).substr(std::string_view(inClip).rfind('/') + 1);
			player.Play(name);
			if (ClipState* state = player[name])
				state->pNormalisedTime(inShare);
			player.Sample();
		}
		~PosedKicker()										{ mObject.DestroyNow(); }

		Vec3 At(const char* inBone) const					{ return mObject.Descendant(inBone)->pTransform().pPosition(); }

	private:
		SceneObject& mObject;
	};
}

void CheckAnimation(const SourceTree&, Faults& outFaults)
{
	for (const WantedController& wanted : cControllers)
	{
		const ControllerData* controller = Assets::Find(wanted.mPath, AssetKind::Controller) ? Assets::Find(wanted.mPath).As<ControllerData>() : nullptr;
		if (!controller)
		{
			outFaults.Add(wanted.mPath, "there is no such controller");
			continue;
		}
		for (const auto& [name, kind] : wanted.mParameters)
		{
			const int index = controller->Find(name);
			if (index < 0)
				outFaults.AddAt(wanted.mPath, "parameters", fmt::format("expected a parameter \"{}\"", name));
			else if (controller->mParameters[static_cast<size_t>(index)].mKind != kind)
				outFaults.AddAt(wanted.mPath, fmt::format("\"{}\"", name), fmt::format("the parameter \"{}\" must be of the kind {}", name, EnumName(kind)));
		}
		for (const char* state : wanted.mStates)
			if (controller->mLayers.empty() || controller->mLayers[0].Find(state) < 0)
				outFaults.AddAt(wanted.mPath, "states", fmt::format("expected a state \"{}\"", state));
	}

	const auto clip = [&](const char* inPath) -> const ClipData* {
		const Asset asset = Assets::Find(inPath, AssetKind::Clip);
		if (!asset)
			outFaults.Add(inPath, "there is no such clip");
		return asset ? asset.As<ClipData>() : nullptr;
	};
	for (const char* path : cKickClips)
		if (const ClipData* kick = clip(path); kick && kick->mLoop)
			outFaults.Add(path, "must not loop: the foot meets the ball only when no clip plays");
	for (const char* path : cLoops)
		if (const ClipData* loop = clip(path); loop && !loop->mLoop)
			outFaults.Add(path, "must loop");

	SceneObject* kicker = ContentWorld::Root("figures/Kicker");
	if (!kicker || !kicker->Get<ClipPlayer>())
		return;
	{
		const PosedKicker strike(*kicker, "figures/VolleyKick", 1.0f);
		const Vec3 toe = strike.At("Bip001_R_Toe0"), ball = strike.At("Ball_root");
		if (Distance(ball, {0.0f, 0.11f, 0.0f}) > 0.02f)
			outFaults.Add("figures/VolleyKick", fmt::format("the ball must lie at (0, 0.11, 0) when it is struck; it is at ({:.2f}, {:.2f}, {:.2f})", ball.x, ball.y, ball.z));
		if (Distance(toe.Flat(), ball.Flat()) > 0.22f || toe.y > 0.2f)
			outFaults.Add("figures/VolleyKick", fmt::format("the toe must be just behind the ball when it is struck; it is at ({:.2f}, {:.2f}, {:.2f})", toe.x, toe.y, toe.z));
	}
	for (const char* path : cKickClips)
		for (const float share : {0.0f, 0.25f, 0.5f, 0.75f, 1.0f})
		{
			const PosedKicker pose(*kicker, path, share);
			for (const char* foot : {"Bip001_R_Foot", "Bip001_L_Foot"})
				if (pose.At(foot).y < 0.0f)
					outFaults.Add(path, fmt::format("{} is below the ground at {:.0f} % of the clip", foot, share * 100.0f));
		}
}
