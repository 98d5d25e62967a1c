#pragma once

#include "avatar/figure/MannequinLimb.h"
#include "framework/assets/ResourceTypes.h"
#include "framework/core/BaseBehaviour.h"

class AnimationController;
class CollisionAnnouncer;
class DefenderMarker;
class GoalieHandControler;
class OutfitData;
class SkinnedRenderer;

/// The figure through which the goalkeeper acts. It faces the kicker: its own right is the goal's left.
class GoalieBody : public BaseBehaviour
{
public:
	Ref<AnimationController>	pAnimator();						// on this object unless the scene names another

	void						UpdateOutfit(const OutfitData& inOutfit);			// what it has no renderer for stays away
	void						SetBlobShadow();					// hides it
	void						SetMarkerState(bool inState);		// whether it shows as picked

	Ref<SceneObject> head;
	Ref<SceneObject> CenterMass;									// about a metre above its feet; no bone, so that reaching doesn't move it
	Ref<SceneObject> SpineCenter;
	Ref<GoalieHandControler> handController;
	std::vector<Ref<CollisionAnnouncer>> colliders;					// triggers on the bones

	Ref<SkinnedRenderer> shirt, shorts, skin, face, socks, shoes, hair, gloves;
	std::vector<MannequinLimb> limbs;
	const std::vector<Ref<SkinnedRenderer>>& pMeshInfos() const		{ return mannequinMeshInfos; }
	Ref<SkinnedRenderer> pDefaultHairInfo() const					{ return defaultHairInfo; }

protected:
	void AfterFrame() override;

private:
	void OnGloveLoaded(ResourceEvent inEvent, const std::string& inPath, const Asset& inMaterial);

	static constexpr const char* GLOVE_BUNDLE = "strikoragloves/";

	std::vector<Ref<SkinnedRenderer>> mannequinMeshInfos;			// whose bones fit the mesh of the same name
	Ref<SkinnedRenderer> defaultHairInfo;							// whose bones fit all hair
	Ref<AnimationController> animator;
	Ref<SceneObject> _BlobShadow;
	Vec3 _BlobShadowOffset;
	Ref<DefenderMarker> _DefenderMarker;

	DESCRIBE(GoalieBody, BASE(BaseBehaviour), head, CenterMass, SpineCenter, handController, colliders, animator, _BlobShadow, _BlobShadowOffset, _DefenderMarker,
		shirt, shorts, skin, face, socks, shoes, hair, gloves, limbs, mannequinMeshInfos, defaultHairInfo)
};
