#include "screens/lockerroom/CategoryCount.h"

#include "platform/ui/Label.h"

void CategoryCount::Badge::SetActiveAndText(Ref<Label> inLabel) const
{
	if (!inLabel)
		return;
	if (const Ref<SceneObject> badge = inLabel->pObject().pParent())
		badge->pActive(_Count > 0);
	inLabel->pText(std::to_string(_Count));
}

void CategoryCount::Badge::Reset(Ref<Label> inLabel)
{
	if (inLabel)
		if (const Ref<SceneObject> badge = inLabel->pObject().pParent())
			badge->pActive(false);
	_Count = 0;
}
