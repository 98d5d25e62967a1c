#include "gameplay/defenders/Teammate.h"

#include "avatar/figure/Mannequin.h"
#include "framework/assets/ResourceManager.h"
#include "framework/log/TDDebug.h"
#include "gameplay/defenders/Defender.h"
#include "platform/animation/AnimationController.h"
#include "platform/render/Renderer.h"

REGISTER(Teammate)

void Teammate::Initialize(Defender& inTarget)
{
	const Ref<SceneObject> model = pObject().Child("Player_Model");
	if (!model)
		return TDDebug::LogError("A teammate has no Player_Model: " + pObject().pPath());
	DressAsKicker(*model);
	animator = model->Get<AnimationController>();
	target = inTarget;
	pTransform().pPose({pTransform().pLocalPosition() + chaseOffset, inTarget.pTransform().pRotation()});
	ChangeDir(TargetDir());
	initZ = model->pTransform().pLocalPosition().z;
	initialized = true;
}

void Teammate::DressAsKicker(SceneObject& inModel) const
{
	if (!Mannequin::HasInstance())
		return;
	const Mannequin& kicker = Mannequin::Instance();
	const std::pair<const char*, Ref<SkinnedRenderer>> garments[] = {
		{"Shirt_Geo", kicker.shirtRenderer}, {"Pants_Geo", kicker.shortsRenderer}, {"Socks_Geo", kicker.socksRenderer}, {"Player_Geo", kicker.skinRenderer}};
	for (const auto& [own, worn] : garments)
		if (const Ref<SceneObject> part = inModel.Child(own); part && worn)
			if (const Ref<Renderer> renderer = part->Get<Renderer>())
				renderer->SetMaterials(worn->SharedMaterials());
}

void Teammate::Deinitialize()
{
	ResourceManager::UnloadUnusedAssets();
	initialized = false;
}

void Teammate::ChangeDir(int inDirection)
{
	if (std::exchange(curDir, inDirection) != inDirection && animator)
		animator->Set("Direction", inDirection);
}

int Teammate::TargetDir() const
{
	return target && target->pAnimator() ? target->pAnimator()->Get<int>("Direction") : 0;
}

Vec3 Teammate::TargetHeading() const
{
	if (animator && target && target->pAnimator())
		return target->pAnimator()->pTransform().pPosition() - animator->pTransform().pPosition();
	TDDebug::LogError("animatorTransform null");
	return {};
}

int Teammate::DirToTarget() const
{
	const float aside = animator->pTransform().ToLocal(target->pAnimator()->pTransform().pPosition()).x;
	return aside < 0.0f ? -1 : aside > 0.0f ? 1 : 0;
}

/// Close to its defender it runs against him, farther away it stands, and it comes after him when he gets away.
void Teammate::Frame()
{
	if (!initialized || !animator || !target)
		return;
	Transform& body = animator->pTransform();
	const float x = body.pLocalPosition().x, distance = TargetHeading().Length();
	const int direction = TargetDir();
	if (target->IsFrozen())
		animator->Set("Direction", 0);								// `curDir` stays, so that it goes on later
	else if (distance > strafeDist * 0.5f)
		ChangeDir(distance > goalDist + strafeDist ? DirToTarget() : 0);
	else if (direction == 0)
		ChangeDir(0);
	else if (x * static_cast<float>(direction) > 0.0f)
		ChangeDir(-direction);
	body.pLocalPosition({x, body.pPosition().y, initZ});
}
