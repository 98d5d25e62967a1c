#include "gameplay/goalkeeper/GoalieBody.h"

#include "avatar/articles/OutfitData.h"
#include "framework/assets/AssetUtilities.h"
#include "framework/assets/ResourceManager.h"
#include "framework/log/TDDebug.h"
#include "gameplay/defenders/DefenderMarker.h"
#include "platform/animation/AnimationController.h"
#include "platform/render/Renderer.h"

REGISTER(GoalieBody)

Ref<AnimationController> GoalieBody::pAnimator()
{
	if (!animator)
		animator = Get<AnimationController>();
	return animator;
}

void GoalieBody::UpdateOutfit(const OutfitData& inOutfit)
{
	if (inOutfit.shirt && shirt)
		inOutfit.shirt->Load(shirt, limbs, mannequinMeshInfos);
	if (inOutfit.shorts && shorts)
		inOutfit.shorts->Load(shorts, limbs, mannequinMeshInfos);
	if (inOutfit.socks && socks)
		inOutfit.socks->Load(socks);
	if (inOutfit.shoes && shoes)
		inOutfit.shoes->Load(shoes);
	if (inOutfit.hair && hair)
		inOutfit.hair->Load(hair, mannequinMeshInfos, defaultHairInfo);
	if (inOutfit.skin && skin)
		inOutfit.skin->Load(skin, limbs);
	if (inOutfit.Face && face)
		inOutfit.Face->Apply(face, nullptr, nullptr);
	if (!inOutfit.gloveId.empty())
		ResourceManager::Load(GLOVE_BUNDLE + inOutfit.gloveId, CallbackTo<&GoalieBody::OnGloveLoaded>(*this));
}

void GoalieBody::OnGloveLoaded(ResourceEvent inEvent, const std::string& inPath, const Asset& inMaterial)
{
	if (inEvent == ResourceEvent::ERROR)
		TDDebug::LogError("Failed to load glove at path: " + inPath);
	else if (inEvent == ResourceEvent::COMPLETE && !inMaterial)
		TDDebug::LogError("No glove found for: " + inPath);
	else if (inEvent == ResourceEvent::COMPLETE && gloves)
		gloves->SetMaterial(AssetBundleShaderFix::FixShader(inMaterial));
}

void GoalieBody::SetBlobShadow()
{
	if (_BlobShadow)
		_BlobShadow->pActive(false);
}

void GoalieBody::SetMarkerState(bool inState)
{
	if (_DefenderMarker)
		inState ? _DefenderMarker->ActivateOnSelectMarker() : _DefenderMarker->DisableMarkers();
}

void GoalieBody::AfterFrame()
{
	if (_BlobShadow && SpineCenter && _BlobShadow->pActiveInTree())
		_BlobShadow->pTransform().pPosition(SpineCenter->pTransform().pPosition().Flat() + _BlobShadowOffset);
}
