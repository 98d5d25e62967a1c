#include "gameplay/defenders/DefenderMarker.h"

#include "platform/render/Renderer.h"
#include "ui/panels/ScreenParts.h"

REGISTER(DefenderMarker)

static constexpr float cAboveGround = 0.08f;						// metres

void DefenderMarker::ActivateDisabledMarker()
{
	ShowPart(_OnSelectMarker, false);
	ShowPart(_DisabledMarker, true);
	SetTextureOffset({});
}

void DefenderMarker::ActivateOnSelectMarker()
{
	ShowPart(_OnSelectMarker, true);
	ShowPart(_DisabledMarker, false);
}

void DefenderMarker::DisableMarkers()
{
	ShowPart(_OnSelectMarker, false);
	ShowPart(_DisabledMarker, false);
}

void DefenderMarker::SetHeightOfReach(float inReach)
{
	if (!_HeightOfReachDisabled)
		return;
	const Vec3 scale = _HeightOfReachDisabled->pTransform().pLocalScale();
	for (const Ref<SceneObject>& reach : {_HeightOfReachDisabled, _HeightOfReachEnabled})
		if (reach)
			reach->pTransform().pLocalScale({scale.x, scale.y, inReach});
}

void DefenderMarker::SetTextureOffset(Vec2 inOffset)
{
	for (const Ref<MeshRenderer>& timer : {_FillTimerMatDisabled, _FillTimerMatEnabled})
		if (const AssetOf<Material> material = timer ? timer->OwnMaterial() : AssetOf<Material>())
			material->pMainOffset(inOffset);
}

void DefenderMarker::AfterFrame()
{
	if (!_SpineCenter)
		return;
	const Vec3 spine = _SpineCenter->pTransform().pPosition();
	pTransform().pPosition({spine.x, cAboveGround, spine.z});
}
