#include "platform/ui/UiListener.h"

#include "platform/ui/UiListenerRelay.h"

DESCRIBED(UiListenerRelay)

UiListener& UiListener::Of(SceneObject& inObject)
{
	return inObject.GetOrAdd<UiListenerRelay>().mListener;
}
