#include "platform/ui/UiListener.h"

#include "platform/ui/UiListenerRelay.h"

UiListener& UiListener::Of(SceneObject& inObject)
{
	return inObject.GetOrAdd<UiListenerRelay>().mListener;
}
