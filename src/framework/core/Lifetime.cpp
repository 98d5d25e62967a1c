#include "framework/core/Lifetime.h"

#include "platform/render/Renderer.h"

REGISTER(HideOnPlay)
REGISTER(DontDestroy)
REGISTER(DestroyAfter)
REGISTER(SelfDestruct)

void DontDestroy::Created()			{ pObject().pPersistent(true); }

void DestroyAfter::Enabled()
{
	if (Sec != -1.0f)
		Set(Sec);
}

static Routine DestroyLater(Ref<SceneObject> inObject, float inSeconds)
{
	co_await Seconds{inSeconds};
	if (inObject)
		inObject->Destroy();
}

void DestroyAfter::Set(float inSeconds)
{
	StopRoutines();
	StartRoutine(DestroyLater(pObject(), inSeconds));
}

void HideOnPlay::Started()
{
	if (const auto renderer = hideOnPlay ? Get<Renderer>() : Ref<Renderer>())
		renderer->pEnabled(false);
}

void SelfDestruct::Started()		{ pObject().Destroy(_LifeTime); }
void SelfDestruct::Destroyed()		{ pObject().Destroy(); }
