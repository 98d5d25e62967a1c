#pragma once

#include "framework/core/BaseBehaviour.h"
#include "platform/audio/Voice.h"

/// One of several sounds to choose from, with the way in which it plays.
struct AudioItem
{
	std::string Name;												// in the bundle "sounds"
	int Probability = 100;											// against the others of its list
	float Delay = 0.0f;												// seconds
	float Volume = 1.0f, Pitch = 1.0f;
	bool Loop = false;

	DESCRIBE(AudioItem, Name, Probability, Delay, Volume, Pitch, Loop)
};

enum class SoundEvent { Start, End, None };

/// All sound goes through here: effects, voice-overs and music by name, in categories that can be stopped as a whole.
/// What can't be played gives a voice that has ended.
class AudioController : public BaseBehaviour
{
public:
	/// How a sound plays. Music has no pitch and delay of its own.
	struct Options
	{
		bool mLoop = false;
		float mVolume = 1.0f, mPitch = 1.0f, mDelay = 0.0f;
	};

	/// Loads the sounds. Ready in any case, also when there are none.
	static void			Init(Callback<> inCallback = {});
	static bool			pIsReady();
	static Event<bool>&	OnReady();

	static Voice		PlaySFX(const std::string& inName, const std::string& inCategory, const Options& inOptions);
	static Voice		PlaySFX(const std::string& inName, const std::string& inCategory = "SFX")	{ return PlaySFX(inName, inCategory, Options()); }
	static Voice		PlaySFX(const std::vector<std::string>& inNames, const std::string& inCategory, const Options& inOptions);		// any of them
	static Voice		PlaySFX(const std::vector<AudioItem>& inItems, const std::string& inCategory);
	static Voice		PlaySFX(const Sound& inClip, const std::string& inCategory, const Options& inOptions);	// one that plays begins anew

	static Voice		PlayVO(const std::string& inName, const std::string& inCategory, const Options& inOptions);
	static Voice		PlayVO(const std::vector<std::string>& inNames, const std::string& inCategory, const Options& inOptions);
	static Voice		PlayVO(const std::vector<std::string>& inNames, int inProbability /* percent */, const std::string& inCategory, const Options& inOptions);
	static Voice		PlayVO(const std::vector<AudioItem>& inItems, const std::string& inCategory);

	/// Music that plays already begins anew, with its old volume.
	static Voice		PlayMusic(const std::string& inName, const std::string& inCategory, const Options& inOptions);
	static Voice		PlayMusic(const Sound& inClip, const std::string& inCategory, const Options& inOptions);

	static bool			IsPlayingMusic(const std::string& inName);
	static bool			IsPlayingSound(const std::string& inName);	// effects and voice-overs
	static bool			IsPlayingCategory(const std::string& inCategory);
	static std::vector<Voice> GetAudioSourceByCategory(const std::string& inCategory);
	static void			AddToCategory(const std::string& inCategory, const Voice& inVoice);		// leaves any other
	static void			RemoveFromCategory(const std::string& inCategory, const Voice& inVoice);
	static void			RemoveFromCategoryMapping(const Voice& inVoice);		// from whatever it is in

	static void			Stop(const Voice& inVoice, float inFade = 0.0f /* real seconds */);
	static void			Stop(const std::string& inName, float inFade = 0.0f);
	static void			StopMusic(const std::string& inName)		{ Stop(inName); }
	static void			StopAllMusic();
	static void			StopCategory(const std::string& inCategory, float inFade = 0.0f);

	// Kept between runs by the toggles. Muted effects and voice-overs don't begin; muted music plays on in silence.
	static bool			SoundMuted();
	static void			SoundMuted(bool inMuted);
	static bool			VOMuted();
	static void			VOMuted(bool inMuted);
	static bool			MusicMuted();
	static void			MusicMuted(bool inMuted);
	static void			ToggleSoundMute();
	static void			ToggleVOMute();
	static void			ToggleSoundAndVOMute();						// the commentator follows the effects
	static void			ToggleMusicMute();
	static float		MusicVolume();								// decibels
	static void			MusicVolume(float inDecibels);
	static Event<bool, bool>& OnVolumeChanged();					// music and effects muted

	/// Music that doesn't loop has played to its end.
	static Event<const Sound&, SoundEvent>& OnAudioClipSoundEvent();

	/// The first is a little likelier than its weight, the last a little less.
	static const AudioItem* GetRandomAudioItem(const std::vector<AudioItem>& inItems);

protected:
	void				Created() override;
	void				Frame() override;

	DESCRIBE(AudioController, BASE(BaseBehaviour))
};
