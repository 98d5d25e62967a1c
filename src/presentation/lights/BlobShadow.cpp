#include "presentation/lights/BlobShadow.h"

#include "platform/render/Renderer.h"

REGISTER(BlobShadow)

void BlobShadow::Created()
{
	_initialY = pTransform().pPosition().y;
	initialized |= initializeOnAwake;
}

void BlobShadow::Initialize(Vec3 inScale, Ref<SceneObject> inTarget, bool inUseInitialPosition, float inManualGroundHeight)
{
	pTransform().pLocalScale(inScale);
	target = inTarget;
	useInitialPosition = inUseInitialPosition;
	manualGroundHeight = inManualGroundHeight;
	initialized = true;
}

void BlobShadow::AfterFrame()
{
	if (!initialized)
		return;
	if (const Ref<Renderer> renderer = pObject().Get<Renderer>())
		renderer->pEnabled(static_cast<bool>(target));
	if (!target)
		return;
	const Vec3 place = target->pTransform().pPosition();
	pTransform().pPosition({place.x, useInitialPosition ? _initialY : manualGroundHeight, place.z});
}
