#include "presentation/sound/CollisionAudioController.h"

#include "framework/log/TDDebug.h"
#include "framework/sound/AudioController.h"
#include "gameplay/goal/CollisionAnnouncer.h"
#include "platform/core/Text.h"
#include "platform/physics/Collider.h"
#include "platform/physics/Contact.h"
#include "platform/render/Camera.h"

REGISTER(CollisionAudioController)

void CollisionAudioController::Started()
{
	if (!announcer || audioID.empty())
		return;
	if (useOnTrigger)
		announcer->OnTrigger.Add(*this, [this](Collider&, Collider&) { PlayTriggerSound(); });
	else
		announcer->OnCollision.Add(*this, [this](const Contact& c, SceneObject&) { PlayCollisionSound(c); });
}

void CollisionAudioController::ContactBegan(const Contact& inContact)
{
	if (!announcer && EqualsIgnoringCase(inContact.mObject->pName(), "Ball"))
		PlayCollisionSound(inContact);
}

void CollisionAudioController::TriggerEntered(Collider& inOther, Collider&)
{
	if (!announcer && EqualsIgnoringCase(inOther.pObject().pName(), "Ball"))
		PlayTriggerSound();
}

void CollisionAudioController::PlayCollisionSound(const Contact& inContact)
{
	constexpr float cSilent = 1.0f, cFull = 8.0f;					// metres per second: a ball that rolls against it, one that is kicked
	const float speed = std::abs(inContact.mVelocity.Dot(inContact.mPoints.front().mNormal));
	Play("Collision", Clamp01((speed - cSilent) / (cFull - cSilent)));
}

void CollisionAudioController::Play(const char* inWhat, float inVolume)
{
	const float volume = inVolume * (useVolumeScale ? getVolumeScale() : 1.0f);
	if (volume > 0.0f)
		AudioController::PlaySFX(audioID, "SFX", {false, volume});
	TDDebug::Log(std::string("Played ") + inWhat + " sound " + audioID + ".");
}

float CollisionAudioController::getVolumeScale() const
{
	const Ref<Camera> camera = Camera::pMain();
	if (!camera)
		return 0.0f;
	const float distance = Distance(pTransform().pPosition(), camera->pTransform().pPosition());
	const float volume = distance < maxAudibleDistance ? 1.0f - distance / maxAudibleDistance : 0.0f;
	TDDebug::Log("Object " + pObject().pName() + " is " + std::to_string(distance) + " away from the Main Camera. Setting volume to " + std::to_string(volume) + ".");
	return volume;
}
