#pragma once

#include "platform/scene/Component.h"

/// Which surface sets off which effect.
struct VFXReference
{
	std::string MaterialName;										// of the surface
	std::string BundlePath;											// of the effect
	DESCRIBE(VFXReference, MaterialName, BundlePath)
};

/// Makes an effect where its object touches a certain surface.
class VFXCollision : public Component
{
public:
	VFXReference References;
	void Generate(const std::string& inBundlePath, Vec3 inPosition, Quat inRotation);

	DESCRIBE(VFXCollision, References)

protected:
	void ContactBegan(const Contact& inContact) override;
	void TriggerEntered(Collider& inOther, Collider& inOwn) override;
};
