#pragma once

#include "framework/core/BaseBehaviour.h"

class CollisionAnnouncer;

/// A sound for what an announcer reports, or for the ball when it meets the object itself.
class CollisionAudioController : public BaseBehaviour
{
public:
	float getVolumeScale() const;									// 1 beside the main camera, 0 out of earshot

protected:
	void Started() override;
	void ContactBegan(const Contact& inContact) override;
	void TriggerEntered(Collider& inOther, Collider& inOwn) override;

private:
	void PlayCollisionSound(const Contact& inContact);				// as loud as the impact
	void PlayTriggerSound()											{ Play("Trigger", 1.0f); }
	void Play(const char* inWhat, float inVolume);

	std::string audioID;											// in the bundle "sounds"
	Ref<CollisionAnnouncer> announcer;
	bool useOnTrigger = false;										// entries instead of the announcer's collisions
	bool useVolumeScale = false;
	float maxAudibleDistance = 80.0f;

	DESCRIBE(CollisionAudioController, BASE(BaseBehaviour), audioID, announcer, useOnTrigger, useVolumeScale, maxAudibleDistance)
};
