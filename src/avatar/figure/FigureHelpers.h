#pragma once

#include "platform/scene/Component.h"
#include "player/configuration/records/MatchTypes.h"
#include "ui/panels/GuiPanel.h"

class AnimationController;
class ClipPlayer;

// Small components around the figures of menus and trials.

/// Mostly idles; now and then warms up or juggles. The clips call `PlayNextIdle` at their end.
class ProtoPlayerUIAnimationManager : public Component
{
public:
	void PlayNextIdle();

	Ref<ClipPlayer> anim;

	DESCRIBE(ProtoPlayerUIAnimationManager, anim, METHOD(PlayNextIdle))
};

/// Keeps looking at a ball.
class LookatBall : public Component
{
protected:
	void Frame() override;

private:
	Ref<SceneObject> ball;

	DESCRIBE(LookatBall, ball)
};

/// Runs a figure by the arrow keys, to try its moves out. Control kicks, Alt heads.
class PlayerControlScript : public Component
{
public:
	float meshMoveSpeed = 4.0f;										// metres per second
	float animSpeed = 1.0f;

protected:
	void Started() override;
	void Step() override;
	void AfterFrame() override;

private:
	Ref<AnimationController> anim;

	DESCRIBE(PlayerControlScript, meshMoveSpeed, animSpeed)
};

/// A place between two objects from which a camera looks at a third.
class PrototypeCameraTarget : public Component
{
public:
	void DebugFrozen(bool inFrozen)									{ _debugFrozen = inFrozen; }

	Ref<SceneObject> targetA, targetB, lookAtTarget;
	float bias = 0.5f;												// 0 is at A, 1 at B
	float maxDistanceFromTargetA = 10.0f;							// metres; beyond it stays where it is

protected:
	void AfterFrame() override;

private:
	bool _debugFrozen = false;

	DESCRIBE(PrototypeCameraTarget, targetA, targetB, lookAtTarget, bias, maxDistanceFromTargetA)
};

/// Draws places in a part of a ring around itself, by stage.
class PrototypeSpawner : public Component
{
public:
	struct SpawnerConstraints
	{
		Stage stage{};
		float minDistance = 5.0f, maxDistance = 25.0f;				// metres
		int minAngle = 15, maxAngle = 45;							// degrees
		DESCRIBE(SpawnerConstraints, AS_NAME(stage), minDistance, maxDistance, minAngle, maxAngle)
	};

	const SpawnerConstraints* GetConstraint(Stage inStage) const;	// none for a stage without one
	Vec3 GetPosition(Stage inStage) const;							// its own place for a stage without one
	static Vec3 CalcPointAtAngle(float inAngle, float inRadius);	// 0 degrees is along z

	std::vector<SpawnerConstraints> constraints;

	DESCRIBE(PrototypeSpawner, constraints)
};

/// The screen on which the player will name himself.
class PlayerNameCustomizer : public GuiPanel
{
	DESCRIBE(PlayerNameCustomizer, BASE(GuiPanel))
};
