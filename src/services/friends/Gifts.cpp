#include "services/friends/Gifts.h"

REGISTER(GiftButton)

void GiftButton::Enabled()
{
	if (const Ref<SceneObject> badge = Count ? Count->pObject().pParent() : Ref<SceneObject>())
		badge->pActive(false);
	if (Shine)
		Shine->pActive(false);
}
