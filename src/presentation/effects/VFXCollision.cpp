#include "presentation/effects/VFXCollision.h"

#include "framework/assets/ResourceManager.h"
#include "framework/log/TDDebug.h"
#include "platform/physics/Contact.h"
#include "platform/scene/SceneFile.h"

REGISTER(VFXCollision)

void VFXCollision::ContactBegan(const Contact& inContact)
{
	if (inContact.mCollider && inContact.mCollider->pSurface().mName == References.MaterialName)
		Generate(References.BundlePath, inContact.mPoints.front().mPosition, {});
}

void VFXCollision::TriggerEntered(Collider& inOther, Collider&)
{
	if (inOther.pSurface().mName == References.MaterialName)
		Generate(References.BundlePath, inOther.NearestOnBounds(pTransform().pPosition()), {});
}

void VFXCollision::Generate(const std::string& inBundlePath, Vec3 inPosition, Quat inRotation)
{
	ResourceManager::Load(inBundlePath, ResourceCallback(*this, [this, inPosition, inRotation](ResourceEvent inEvent, const std::string& inPath, const Asset& inAsset) {
		if (inEvent == ResourceEvent::PROGRESS)
			return;
		const Template* const effect = inAsset ? inAsset.As<Template>() : nullptr;
		if (!effect)
			return Log::Error("VFXParticleGenerator Log: ERROR!!! Failed to load the particle, " + inPath);
		TDDebug::Log("VFXParticleGenerator Log: " + inPath + " loaded", TDDebug::Mask::VFX);
		SceneObject::Copy(effect->pRoot(), pObject(), Pose{inPosition, inRotation}).pName(ResourceManager::GetAssetName(inPath));
	}));
}
