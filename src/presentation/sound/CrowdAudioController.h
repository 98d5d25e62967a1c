#pragma once

#include "framework/core/BaseBehaviour.h"
#include "platform/audio/SoundSource.h"
#include "player/configuration/records/MatchTypes.h"

#include <optional>

class CrowdAudio;

/// Plays the sound of the stadium during a match: music, surroundings, the crowd and what it makes of each shot.
class CrowdAudioController : public BaseBehaviour
{
public:
	static Ref<CrowdAudioController> pInstance();					// the last one

	void IsTraining(bool inIsTraining)								{ mIsTraining = inIsTraining; }		// against dummies
	void Initialize(Stage inStage);
	void DeInit();
	void PlayNewMusicIfNeeded();									// all of the stadium that plays on, as far as it has fallen silent
	void AddGoal(bool inStreakAchieved);							// a streak is always commented
	void AddMiss();
	/// Before a kick of a match against others, all kicks counted from 0: it claps now and then, and gets excited by the late ones.
	void StartAimToGoalCrowdAudio(int inTurn);

	void DoRewind();

protected:
	void Created() override;

private:
	enum class Direction { Down, Up };

	void	HandleMatchEnd();
	void	HandleVolumeChanged(bool, bool)							{ PlayNewMusicIfNeeded(); }		// what was muted at the start
	void	StartSFX();
	void	StopSFX();
	void	StopAimSounds();
	bool	MayComment() const;
	void	HandleExcitementChange(float inNewLevel);
	void	StartBulletTimeAudio()									{ reachedCurrentPitch = false; }
	void	UpdateCrowdPitch(float inNewPitch);						// 0.3 to 1: the crowd holds its breath with the finger
	void	ApplyPitch();
	Routine	ScaleDroneVolume(float inTransitionTime);
	Routine	AudioPitchScale(Direction inDirection);					// slides the pitch; nothing starts it yet
	Routine	Rewind();
	static Routine TweenCrowdVolume(Voice inVoice, float inDuration);

	float minCrowdVolume = 0.3f, maxCrowdVolume = 1.0f;				// of the low drone, with the crowd's excitement
	float bulletTimeAudioScale = 0.3f, endGameFadeOut = 1.0f, defaultScaleTime = 1.0f;
	Ref<SoundSource> lowDroneObject;								// plays on during a match
	std::string droneSoundLow, mulliganSound;
	std::vector<std::string> succesfulGoalSounds{"VO_Beautiful_7", "VO_Fantastic_7", "VO_Goal_3", "VO_Goal_14", "VO_Great_Shot_5", "VO_Great_Tekkers_4", "VO_Nice_Shot_2",
		"VO_Tekkers_6", "VO_Terrific_Goal_4", "VO_Unbelievable_5"};
	std::vector<std::string> missGoalSounds{"VO_Missed_It_1", "VO_Ouch_1", "VO_So_Close_6"};

	Ref<CrowdAudio> mCrowdAudio;
	std::vector<std::string> mSuccesfulGoalSoundList, mMissGoalSoundList;	// shuffled
	size_t mAddGoalIndex = 0, mMissGoalIndex = 0;
	Sound droneSoundHigh;											// the last cheer
	Voice highDroneObject, aimToGoalAudioSource, opponentAimToGoalAudioSource, goalAudioSource;
	std::vector<Voice> oneOffSounds;								// groans, which follow the pitch
	std::optional<int> playerTurncrowdclap, opponentTurncrowdclap;
	float currentPitch = 0.0f, mCheerPitch = 1.0f;
	bool reachedCurrentPitch = false;
	bool mIsTraining = false;
	RoutineHandle mScale, mRamp, mRewind;

	DESCRIBE(CrowdAudioController, BASE(BaseBehaviour), minCrowdVolume, maxCrowdVolume, bulletTimeAudioScale, endGameFadeOut, defaultScaleTime, lowDroneObject,
		droneSoundLow, mulliganSound, succesfulGoalSounds, missGoalSounds)
};
