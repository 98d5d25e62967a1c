#pragma once

#include "gameplay/targets/CollectiblesData.h"
#include "platform/scene/Component.h"

class AnimationController;
class Collider;
class MeshRenderer;
class Particles;

/// A target or ring on the ball's way. It shatters when the ball hits it, and tells everybody its kind and colour.
class Collectible : public Component
{
public:
	static Event<CollectibleType, CollectibleSubType>& OnCollected();

	/// Places one of so many of a free kick.
	void			Init(const CollectiblesData& inData, int inCount);
	const CollectiblesData& pData() const							{ return mCollectiblesData; }

protected:
	void			Frame() override;
	void			TriggerEntered(Collider& inOther, Collider& inOwn) override;
	void			Destroyed() override;

private:
	void			LoadMaterial();
	void			SetCollectableColor();
	void			SetMovementDirection();							// towards the next point of the path

	std::vector<Ref<MeshRenderer>> mMesh;							// all look like the first
	Ref<AnimationController> shatterAnimator, movementAnimator;
	Ref<Particles> hitParticle;
	Ref<Collider> mCollider;

	CollectiblesData mCollectiblesData;
	int collectiableCount = 0;
	size_t mCurrentPosIndex = 0, mNextPosIndex = 0;					// of the path
	Vec3 mMovementDirection;										// zero: it stands still
	bool mIsDirectionPositive = true;
	std::string mMaterialPath;										// that was asked for

	DESCRIBE(Collectible, mMesh, shatterAnimator, movementAnimator, hitParticle, mCollider)
};
