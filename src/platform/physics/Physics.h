#pragma once

#include "platform/physics/Collider.h"

#include <limits>
#include <optional>

struct RayHit
{
	Ref<Collider> mCollider;
	Vec3 mPoint;
	Vec3 mNormal;
	float mDistance = 0.0f;
};

/// Questions to all colliders of the scene, and what they have in common.
namespace Physics
{
	constexpr uint32_t	cAllLayers = ~0u;
	constexpr float		cEndless = std::numeric_limits<float>::max();

	Vec3	pGravity();												// (0, -9.81, 0) unless set
	void	pGravity(Vec3 inGravity);

	/// Whether things on two layers meet: bounce, or enter each other's triggers. All do until told otherwise.
	bool	Meet(int inLayer, int inOtherLayer);
	void	SetMeet(int inLayer, int inOtherLayer, bool inMeet);

	// Triggers are found like solids. A mask has a bit for each layer, see `Layers::Mask`.
	std::vector<Ref<Collider>>	InSphere(Vec3 inCentre, float inRadius, uint32_t inMask = cAllLayers);
	std::optional<RayHit>		FirstHit(const Ray& inRay, float inLength = cEndless, uint32_t inMask = cAllLayers);
	std::vector<RayHit>			AllHits(const Ray& inRay, float inLength = cEndless, uint32_t inMask = cAllLayers);	// near ones first

	/// Registers the physics steps with the frame. Call once after `Engine::Reset()`, behind `Scenes::Install()`.
	void	Install();
}
