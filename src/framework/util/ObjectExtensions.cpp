#include "framework/util/ObjectExtensions.h"

#include "platform/animation/AnimationController.h"

bool SetActive(Component& inComponent, bool inActive)
{
	inComponent.pObject().pActive(inActive);
	return inActive;
}

void Korvath::EnableAnimator(SceneObject& inObject, bool inEnable, bool inRecursive, bool inInactive)
{
	if (inRecursive)
		for (const Ref<AnimationController>& animator : inObject.AllBelow<AnimationController>(inInactive))
			animator->pEnabled(inEnable);
	else if (const auto animator = inObject.Get<AnimationController>())
		animator->pEnabled(inEnable);
}
