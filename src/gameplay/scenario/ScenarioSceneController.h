#pragma once

#include "platform/scene/Component.h"

/// A shot as an author lays it out. Places count from the near or the far edge of the area.
struct ShotScenarioData
{
	enum class BallMotion { Static, Rolling, Bouncing, Airborne };
	struct DefenderData
	{
		enum class Mode { Static, Approaching };
		Vec3 position;
		Mode mode{};
		DESCRIBE(DefenderData, position, AS_NAME(mode))
	};

	Vec3 playerPosition, ballPosition;
	float ballDirection = 90.0f;									// degrees about the vertical axis
	BallMotion motion = BallMotion::Airborne;
	std::vector<DefenderData> defenders;
	bool goalTender = false;

	DESCRIBE(ShotScenarioData, playerPosition, ballPosition, ballDirection, AS_NAME(motion), defenders, goalTender)
};

/// Where everybody in an author's shot looks.
class ScenarioSceneController : public Component
{
public:
	struct Bounds
	{
		Vec3 mCentre, mExtents;										// from the centre to its faces
		DESCRIBE(Bounds, mCentre, mExtents)
	};

	Vec3	NormalizedGoal() const									{ return Edge(0.5f); }
	Vec3	NormalizedWorld() const									{ return Edge(-0.5f); }
	static Vec3 GetForward(Vec3 inOrigin, Vec3 inTarget)			{ return (inTarget - inOrigin).Normalised(); }
	Vec3	PlayerForward() const									{ return GetForward(PlayerPlace(), NormalizedGoal()); }
	Vec3	GoalTenderForward() const								{ return GetForward(goalTenderPosition + NormalizedGoal(), PlayerPlace()); }
	Vec3	GetDefenderForward(const ShotScenarioData::DefenderData& inDefender) const	{ return GetForward(inDefender.position + NormalizedWorld(), PlayerPlace()); }
	Vec3	BallForward() const										{ return Quat::FromEuler({0.0f, data.ballDirection, 0.0f}) * Vec3{0.0f, 0.0f, 1.0f}; }

	ShotScenarioData data;
	Ref<SceneObject> player, ball;
	Ref<SceneObject> goalTenderTemplate, defenderTemplate;
	Bounds areaBounds, goalieBounds;
	Vec3 goalTenderPosition;

	DESCRIBE(ScenarioSceneController, data, player, ball, goalTenderTemplate, defenderTemplate, areaBounds, goalieBounds, goalTenderPosition)

private:
	Vec3	Edge(float inPart) const								{ return areaBounds.mCentre + Vec3{0.0f, -0.5f * areaBounds.mExtents.y, inPart * areaBounds.mExtents.z}; }
	Vec3	PlayerPlace() const										{ return data.playerPosition + NormalizedWorld(); }
};
