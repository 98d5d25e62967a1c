#pragma once

#include "framework/core/BaseBehaviour.h"
#include "platform/audio/Voice.h"

class Camera;
class CareerStage;

/// Each section of the career map has its own sounds around it. They are loudest in its middle and give way to those of the
/// next one at its end.
class CareerMapAudioManager : public BaseBehaviour
{
public:
	void	AddMusic(Sound inClip, int inIndex);					// before the one that is there
	void	FadeBGMusic(const std::vector<Ref<CareerStage>>& inCareerStage, const Camera& inCamera);
	void	StopAllCareerMapSFX();
	void	ForgetMusic();											// its sections are gone
	float	pMainMenuBGVolume() const								{ return _MainMenuBGVolume; }

	static bool& _FadeBGStarted();									// the first one plays

	DESCRIBE(CareerMapAudioManager, BASE(BaseBehaviour), _MinVolume, _MaxVolume, _MainMenuBGVolume)

private:
	void	Switch(int inStep);

	std::vector<Sound> mSoundTracks;								// by section
	float _MinVolume = 0.05f, _MaxVolume = 1.0f;
	float _MainMenuBGVolume = 1.0f;									// of the menu's music over the map, decibels
	int mVisibleStageIndex = 0;
	Voice mAudio;
	float mVolume = 0.0f;
	float mCameraPosZ = 0.0f, mStartPosZ = 0.0f, mEndPosZ = 0.0f, mMidPosZ = 0.0f;		// metres
};
