#include "gallery/FigureStills.h"

#include "platform/animation/AnimationController.h"
#include "platform/animation/ClipPlayer.h"
#include "platform/core/Log.h"
#include "platform/render/Camera.h"
#include "platform/scene/SceneFile.h"

static SceneObject* Place(const std::string& inTemplate, Vec3 inPlace, float inYaw)
{
	const Asset asset = Assets::Find(inTemplate, AssetKind::Template);
	const auto* source = asset ? asset.As<Template>() : nullptr;
	if (!source)
	{
		Log::Error("There is no template " + inTemplate);
		return nullptr;
	}
	return &SceneObject::Copy(source->pRoot(), {}, Pose{inPlace, Quat::FromEuler(0.0f, inYaw, 0.0f)});
}

static void Look(Vec3 inFrom, Vec3 inTo, float inFieldOfView)
{
	SceneObject& eye = SceneObject::Create("Camera");
	eye.pTag("MainCamera");
	eye.pTransform().pPosition(inFrom);
	eye.pTransform().LookAt(inTo);
	eye.Add<Camera>().pFieldOfView(inFieldOfView);
}

static void ShowClip(SceneObject& inFigure, const std::string& inClip, float inPart)
{
	const Ref<ClipPlayer> player = inFigure.Get<ClipPlayer>();
	player->Stop();
	ClipState* state = (*player)[inClip];
	state->pEnabled(true);
	state->pNormalisedTime(inPart);
	player->Sample();
	state->pEnabled(false);
}

void PlacePlayers(Vec3 inBall)
{
	const Vec3 goal{0.0f, 0.0f, 0.0f};
	const Vec3 way = (goal - inBall).Normalised(), side{way.z, 0.0f, -way.x};
	const float yaw = std::atan2(way.x, way.z) * cRadToDeg;
	if (SceneObject* kicker = Place("figures/Kicker", inBall, yaw))
		ShowClip(*kicker, "VolleyApproach", 1.0f);
	for (int i = 0; i < 4; ++i)
		if (SceneObject* defender = Place(i % 2 ? "figures/DefenderFemale" : "figures/Defender", inBall + way * 9.15f + side * (-1.3f + 0.5f * static_cast<float>(i)), yaw + 180.0f))
			defender->Below<AnimationController>()->Set("Wall", true);
	Place("figures/Goalkeeper", {0.5f, 0.0f, -0.8f}, 180.0f);
}

std::vector<FigureStill> FigureStills()
{
	static constexpr Vec3 cHere{0.0f, 0.0f, -18.0f};
	std::vector<FigureStill> stills;
	for (const std::string figure : {"Kicker", "KickerFemale", "Defender", "DefenderFemale", "Goalkeeper"})
		stills.push_back({"figure_" + figure, [figure] {
			for (const auto& [x, yaw] : {std::pair(-1.0f, 180.0f), std::pair(0.0f, 120.0f), std::pair(1.0f, 0.0f)})
				Place("figures/" + figure, cHere + Vec3{x, 0.0f, 0.0f}, yaw);
			Look(cHere + Vec3{0.0f, 1.6f, -9.5f}, cHere + Vec3{0.0f, 1.1f, 0.0f}, 30.0f);
		}});

	for (const std::string obstacle : {"Car", "Board"})
		stills.push_back({"obstacle_" + obstacle, [obstacle] {
			Place("obstacles/" + obstacle, cHere, 20.0f);
			Look(cHere + Vec3{0.0f, 1.7f, -7.0f}, cHere + Vec3{0.0f, 0.8f, 0.0f}, 43.5f);
		}});

	// Each move at its most telling moment, three figures beside each other.
	struct Move { const char* mState; float mPart; };
	const auto addMoves = [&](const std::string& inFigure, const std::vector<Move>& inMoves) {
		for (size_t first = 0; first < inMoves.size(); first += 3)
			stills.push_back({"moves_" + inFigure + "_" + std::to_string(first / 3 + 1), [=] {
				for (size_t i = first; i < std::min(first + 3, inMoves.size()); ++i)
				{
					SceneObject* figure = Place("figures/" + inFigure, cHere + Vec3{1.7f * (static_cast<float>(i - first) - 1.0f), 0.0f, 0.0f}, 205.0f);
					if (figure && figure->Get<ClipPlayer>())
						ShowClip(*figure, inMoves[i].mState, inMoves[i].mPart);
					else if (figure)
					{
						const Ref<AnimationController> moves = figure->Below<AnimationController>();
						moves->PlayState(inMoves[i].mState, 0, inMoves[i].mPart);
						moves->pSpeed(0.0f);
					}
				}
				Look(cHere + Vec3{0.0f, 2.0f, -16.0f}, cHere + Vec3{0.0f, 1.2f, 0.0f}, 31.0f);
			}});
	};
	addMoves("Kicker", {{"VolleyKick", 0.0f}, {"VolleyKick", 1.0f}, {"VolleyFollowthrough", 0.15f}, {"Idle1", 0.5f}, {"Win", 0.4f}, {"Loss", 1.0f}});
	addMoves("Goalkeeper", {{"Idle", 0.0f}, {"Idle_SideStep_R", 0.5f}, {"Strafe_L", 0.0f}, {"JumpHigh", 0.4f}, {"React", 0.5f}, {"Bored", 0.0f}});
	stills.push_back({"moves_Goalkeeper_dive", [] {
		if (SceneObject* keeper = Place("figures/Goalkeeper", cHere + Vec3{1.2f, 0.0f, 0.0f}, 180.0f))
		{
			keeper->Get<AnimationController>()->PlayState("DiveRight", 0, 0.135f);
			keeper->Get<AnimationController>()->pSpeed(0.0f);
		}
		Look(cHere + Vec3{0.0f, 1.6f, -9.5f}, cHere + Vec3{0.0f, 1.1f, 0.0f}, 30.0f);
	}});
	addMoves("Defender", {{"Idle", 0.0f}, {"Wall", 0.0f}, {"Alert", 0.0f}, {"Run", 0.3f}, {"HitRightLeg", 0.2f}, {"HitJumpUp", 0.2f}, {"HitCenter", 0.3f}, {"HitHead", 0.1f}, {"HitLeft", 0.2f}});
	return stills;
}
