#pragma once

#include "platform/audio/SoundClip.h"
#include "platform/scene/Component.h"

/// How the crowd and the surroundings of a stadium sound.
class CrowdAudio : public Component
{
public:
	Sound bgCrowdAudio;												// plays on; by name, so it lies in the bundle "sounds"
	Sound excitedCrowd;												// plays on over it, louder with the player's streak
	Sound enviormentSound, audioMusic;								// play on
	Sound crowdCheer, opponentCrowdCheer;							// after a goal
	Sound aimToGoalAudio, opponentAimToGoalAudio;					// rises while a late turn is aimed
	Sound crowdClapAudio, goalAudio, goalMissedAudio;
	std::vector<Sound> kickFail;									// by name, too
	float crowdAudioVolume = 1.0f, enviormentSoundVolume = 1.0f, audioMusicVolume = 1.0f, crowdCheerVolume = 1.0f, kickFailVolume = 1.0f, aimToGoalAudioVolume = 1.0f;

	DESCRIBE(CrowdAudio, bgCrowdAudio, excitedCrowd, enviormentSound, audioMusic, crowdCheer, opponentCrowdCheer, aimToGoalAudio, opponentAimToGoalAudio, crowdClapAudio,
		goalAudio, goalMissedAudio, kickFail, crowdAudioVolume, enviormentSoundVolume, audioMusicVolume, crowdCheerVolume, kickFailVolume, aimToGoalAudioVolume)
};
