#pragma once

#include "platform/scene/Component.h"

class Collider;
struct PlankGrid;

/// A grid of planks over the goal, of which each shot leaves some out.
class WoodenGridObstacle : public Component
{
public:
	void	Init(const std::vector<PlankGrid>& inPlanks);			// planks that it doesn't name stay hidden
	void	DeInit();
	void	CollidersEnable(bool inEnable);
	const std::vector<Ref<Collider>>& Colliders() const				{ return colliders; }		// of the planks that are shown

private:
	Ref<SceneObject> mRoot;											// of the planks
	std::vector<Ref<Collider>> colliders;

	DESCRIBE(WoodenGridObstacle, mRoot)
};
