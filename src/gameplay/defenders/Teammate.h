#pragma once

#include "platform/scene/Component.h"

class AnimationController;
class Defender;
class SkinnedRenderer;

/// A player of the kicker's own team who stays beside one defender. No free kick has him: in an upright picture he is seen only
/// where he hides goal and keeper, and there a quarter of all goals would fly through him.
class Teammate : public Component
{
public:
	void	Initialize(Defender& inTarget);							// dresses as the kicker
	void	Deinitialize();
	void	ChangeDir(int inDirection);								// 1, -1 or 0

	Vec3	chaseOffset;											// where it stands, as seen from its place
	float	strafeDist = 1.0f;										// metres: within half of it, it runs against the defender
	float	goalDist = 1.5f;										// with `strafeDist` as far as the defender gets away

	DESCRIBE(Teammate, chaseOffset, strafeDist, goalDist)

protected:
	void	Frame() override;

private:
	void	DressAsKicker(SceneObject& inModel) const;
	Vec3	TargetHeading() const;
	int		DirToTarget() const;
	int		TargetDir() const;

	Ref<Defender> target;
	Ref<AnimationController> animator;								// on the body
	int curDir = 0;
	bool initialized = false;
	float initZ = 0.0f;												// of the body, in this object's space
};
