#include "framework/sound/AudioController.h"

#include "framework/assets/ResourceManager.h"
#include "framework/log/TDDebug.h"
#include "platform/audio/Mixer.h"
#include "platform/core/Random.h"
#include "platform/core/Service.h"
#include "platform/data/Preferences.h"

#include <map>

REGISTER(AudioController)

namespace
{
	constexpr const char* cBundle = "sounds";
	constexpr float cSilent = -80.0f, cFull = 0.0f;					// decibels

	/// A voice that plays. Ended ones leave the list in the next frame.
	struct Playing
	{
		Voice mVoice;
		Sound mClip;
		std::string mCategory;
		bool mIsMusic = false, mLoop = false;
	};

	struct Channel
	{
		const char* mPreference;									// there when it is muted
		const char* mLevel;
		bool mMuted = false;

		void Mute(bool inMuted)
		{
			mMuted = inMuted;
			Mixer::pLevel(mLevel, inMuted ? cSilent : cFull);
		}
	};

	struct Sounds
	{
		Ref<AudioController> mInstance;
		bool mIsReady = false;
		Asset mBundle;												// held, so that its clips stay
		std::vector<Playing> mPlaying;
		std::map<std::string, bool> mCategories;					// that have been used
		Channel mEffects{"SoundMuted", "SFXVolume"}, mVoiceOver{"VOMuted", "VOVolume"}, mMusic{"MusicMuted", "MusicVolume"};
		Event<bool> mOnReady;
		Event<bool, bool> mOnVolumeChanged;
		Event<const Sound&, SoundEvent> mOnClipEvent;
	};

	Sounds& Now()													{ return State<Sounds>(); }

	void LogSound(const std::string& inText)
	{
		if (TDDebug::CanLog(TDDebug::Mask::Sound))
			TDDebug::Log(inText, TDDebug::Mask::Sound);
	}

	Sound ClipNamed(const std::string& inName)
	{
		if (inName.empty() || !Now().mIsReady)
			return {};
		const Sound clip = Assets::Find(std::string(cBundle) + "/" + inName, AssetKind::Sound);
		if (!clip && Now().mBundle)									// else all are missing, which has been told
			TDDebug::LogError("There is no sound \"" + inName + "\"");
		return clip;
	}

	Playing* Find(const std::string& inName)						// music first
	{
		for (const bool music : {true, false})
			for (Playing& playing : Now().mPlaying)
				if (playing.mIsMusic == music && playing.mVoice.pPlaying() && playing.mClip.pName() == inName)
					return &playing;
		return nullptr;
	}

	Voice Start(const char* inWhat, const Sound& inClip, SoundGroup inGroup, const std::string& inCategory, const AudioController::Options& inOptions)
	{
		Sounds& now = Now();
		if (!now.mInstance || !now.mIsReady || !inClip)
			return {};
		LogSound("Playing " + std::string(inWhat) + " : " + inClip.pName());
		const Voice voice = Mixer::Play(inClip, {inOptions.mVolume, inOptions.mPitch, inOptions.mLoop, inOptions.mDelay, inGroup, {}});
		now.mPlaying.push_back({voice, inClip, {}, inGroup == SoundGroup::Music, inOptions.mLoop});
		AudioController::AddToCategory(inCategory, voice);
		return voice;
	}

	/// One that plays already begins anew and keeps its volume.
	Voice Restart(const char* inWhat, const Sound& inClip, SoundGroup inGroup, const std::string& inCategory, AudioController::Options inOptions)
	{
		std::string category = inCategory;
		if (const Playing* playing = inClip ? Find(inClip.pName()) : nullptr)
		{
			inOptions.mVolume = playing->mVoice.pVolume();
			category = playing->mCategory;
			AudioController::Stop(playing->mVoice);
		}
		return Start(inWhat, inClip, inGroup, category, inOptions);
	}

	const std::string& AnyOf(const std::vector<std::string>& inNames)
	{
		static const std::string none;
		return inNames.empty() ? none : Random::AnyOf(inNames);
	}

	void Flip(Channel& ioChannel)
	{
		ioChannel.Mute(!ioChannel.mMuted);
		if (ioChannel.mMuted)
			Preferences::SetWhole(ioChannel.mPreference, 0);
		else
			Preferences::Delete(ioChannel.mPreference);
		Now().mOnVolumeChanged(Now().mMusic.mMuted, Now().mEffects.mMuted);
	}

	AudioController::Options OptionsOf(const AudioItem& inItem)		{ return {inItem.Loop, inItem.Volume, inItem.Pitch, inItem.Delay}; }
}

void AudioController::Created()
{
	BaseBehaviour::Created();
	if (Now().mInstance)
		return pObject().Destroy();
	Now().mInstance = *this;
	pObject().pPersistent(!pObject().pParent());
	for (Channel* channel : {&Now().mMusic, &Now().mEffects, &Now().mVoiceOver})
		channel->Mute(Preferences::Has(channel->mPreference));		// before the logo is heard
}

void AudioController::Init(Callback<> inCallback)
{
	ResourceManager::Load(cBundle, ResourceCallback::Free([inCallback](ResourceEvent inEvent, const std::string& inPath, const Asset& inBundle) {
		if (inEvent == ResourceEvent::PROGRESS)
			return;
		Sounds& now = Now();
		const bool loaded = inEvent == ResourceEvent::COMPLETE;
		now.mBundle = inBundle;
		if (!loaded)
			TDDebug::LogError("Failed to load audio bundle :" + inPath);
		now.mIsReady = true;
		now.mOnReady(loaded);
		inCallback();
	}), ResourceType::AssetBundle, {.mDontDestroyOnLoad = true});
}

bool AudioController::pIsReady()									{ return Now().mIsReady; }
Event<bool>& AudioController::OnReady()								{ return Now().mOnReady; }
Event<bool, bool>& AudioController::OnVolumeChanged()				{ return Now().mOnVolumeChanged; }
Event<const Sound&, SoundEvent>& AudioController::OnAudioClipSoundEvent()	{ return Now().mOnClipEvent; }

// Playing ------------------------------------------------------------------------------------------------------------

Voice AudioController::PlaySFX(const std::string& inName, const std::string& inCategory, const Options& inOptions)
{
	return SoundMuted() ? Voice() : Start("SFX", ClipNamed(inName), SoundGroup::Effects, inCategory, inOptions);
}

Voice AudioController::PlaySFX(const std::vector<std::string>& inNames, const std::string& inCategory, const Options& inOptions)
{
	return PlaySFX(AnyOf(inNames), inCategory, inOptions);
}

Voice AudioController::PlaySFX(const std::vector<AudioItem>& inItems, const std::string& inCategory)
{
	const AudioItem* item = GetRandomAudioItem(inItems);
	return item ? PlaySFX(item->Name, inCategory, OptionsOf(*item)) : Voice();
}

Voice AudioController::PlaySFX(const Sound& inClip, const std::string& inCategory, const Options& inOptions)
{
	return Restart("SFX", inClip, SoundGroup::Effects, inCategory, inOptions);
}

Voice AudioController::PlayVO(const std::string& inName, const std::string& inCategory, const Options& inOptions)
{
	return VOMuted() ? Voice() : Start("VO", ClipNamed(inName), SoundGroup::VoiceOver, inCategory, inOptions);
}

Voice AudioController::PlayVO(const std::vector<std::string>& inNames, const std::string& inCategory, const Options& inOptions)
{
	return PlayVO(AnyOf(inNames), inCategory, inOptions);
}

Voice AudioController::PlayVO(const std::vector<std::string>& inNames, int inProbability, const std::string& inCategory, const Options& inOptions)
{
	return Random::Whole(0, 100) < inProbability ? PlayVO(inNames, inCategory, inOptions) : Voice();
}

Voice AudioController::PlayVO(const std::vector<AudioItem>& inItems, const std::string& inCategory)
{
	const AudioItem* item = GetRandomAudioItem(inItems);
	return item ? PlayVO(item->Name, inCategory, OptionsOf(*item)) : Voice();
}

Voice AudioController::PlayMusic(const std::string& inName, const std::string& inCategory, const Options& inOptions)
{
	return PlayMusic(ClipNamed(inName), inCategory, inOptions);
}

Voice AudioController::PlayMusic(const Sound& inClip, const std::string& inCategory, const Options& inOptions)
{
	return Restart("Music", inClip, SoundGroup::Music, inCategory, {inOptions.mLoop, inOptions.mVolume});
}

const AudioItem* AudioController::GetRandomAudioItem(const std::vector<AudioItem>& inItems)
{
	int sum = 0;
	for (const AudioItem& item : inItems)
		sum += item.Probability;
	const int drawn = Random::Whole(0, sum);
	const AudioItem* chosen = inItems.empty() ? nullptr : &inItems.front();
	int total = 0;
	for (const AudioItem& item : inItems)
	{
		if (total >= drawn)
			break;
		total += item.Probability;
		chosen = &item;
	}
	return chosen;
}

void AudioController::Frame()
{
	std::vector<Sound> ended;
	std::erase_if(Now().mPlaying, [&](const Playing& p) {
		if (p.mVoice.pPlaying())
			return false;
		if (p.mIsMusic && !p.mLoop)
			ended.push_back(p.mClip);
		return true;
	});
	for (const Sound& clip : ended)
		OnAudioClipSoundEvent()(clip, SoundEvent::End);
}

// Asking and stopping ------------------------------------------------------------------------------------------------

bool AudioController::IsPlayingMusic(const std::string& inName)
{
	const Playing* playing = Find(inName);
	return playing && playing->mIsMusic;
}

bool AudioController::IsPlayingSound(const std::string& inName)
{
	return std::any_of(Now().mPlaying.begin(), Now().mPlaying.end(), [&](const Playing& p) { return !p.mIsMusic && p.mVoice.pPlaying() && p.mClip.pName() == inName; });
}

std::vector<Voice> AudioController::GetAudioSourceByCategory(const std::string& inCategory)
{
	std::vector<Voice> voices;
	for (const Playing& playing : Now().mPlaying)
		if (playing.mCategory == inCategory && playing.mVoice.pPlaying())
			voices.push_back(playing.mVoice);
	return voices;
}

bool AudioController::IsPlayingCategory(const std::string& inCategory)
{
	return !GetAudioSourceByCategory(inCategory).empty();
}

void AudioController::AddToCategory(const std::string& inCategory, const Voice& inVoice)
{
	Now().mCategories[inCategory] = true;
	for (Playing& playing : Now().mPlaying)
		if (playing.mVoice == inVoice)
		{
			LogSound("Adding " + playing.mClip.pName() + " to category " + inCategory);
			playing.mCategory = inCategory;
		}
}

void AudioController::RemoveFromCategory(const std::string& inCategory, const Voice& inVoice)
{
	for (Playing& playing : Now().mPlaying)
		if (playing.mVoice == inVoice && playing.mCategory == inCategory)
			playing.mCategory.clear();
}

void AudioController::RemoveFromCategoryMapping(const Voice& inVoice)
{
	for (Playing& playing : Now().mPlaying)
		if (playing.mVoice == inVoice)
			playing.mCategory.clear();
}

void AudioController::Stop(const Voice& inVoice, float inFade)
{
	auto& playing = Now().mPlaying;
	const auto found = std::find_if(playing.begin(), playing.end(), [&](const Playing& p) { return p.mVoice == inVoice; });
	if (found == playing.end())
		return;
	LogSound("Stopping : " + found->mClip.pName());
	found->mVoice.Stop(inFade);
	playing.erase(found);
}

void AudioController::Stop(const std::string& inName, float inFade)
{
	if (const Playing* playing = Find(inName))
		Stop(Voice(playing->mVoice), inFade);
}

void AudioController::StopAllMusic()
{
	LogSound("Stopping all music");
	const auto playing = Now().mPlaying;
	for (const Playing& p : playing)
		if (p.mIsMusic)
			Stop(p.mVoice);
}

void AudioController::StopCategory(const std::string& inCategory, float inFade)
{
	if (!Now().mCategories.contains(inCategory))
		return TDDebug::LogWarning("Warning! StopCategory Category " + inCategory + " not found", TDDebug::Mask::Sound);
	LogSound("Stoping all sounds in Category " + inCategory);
	for (const Voice& voice : GetAudioSourceByCategory(inCategory))
		Stop(voice, inFade);
}

// Muting -------------------------------------------------------------------------------------------------------------

bool	AudioController::SoundMuted()							{ return Now().mEffects.mMuted; }
void	AudioController::SoundMuted(bool inMuted)				{ Now().mEffects.Mute(inMuted); }
bool	AudioController::VOMuted()								{ return Now().mVoiceOver.mMuted; }
void	AudioController::VOMuted(bool inMuted)					{ Now().mVoiceOver.Mute(inMuted); }
bool	AudioController::MusicMuted()							{ return Now().mMusic.mMuted; }
void	AudioController::MusicMuted(bool inMuted)				{ Now().mMusic.Mute(inMuted); }
void	AudioController::ToggleSoundMute()						{ Flip(Now().mEffects); }
void	AudioController::ToggleVOMute()							{ Flip(Now().mVoiceOver); }
void	AudioController::ToggleMusicMute()						{ Flip(Now().mMusic); }

void AudioController::ToggleSoundAndVOMute()
{
	ToggleSoundMute();
	if (VOMuted() != SoundMuted())
		ToggleVOMute();
}

float	AudioController::MusicVolume()							{ return Mixer::pLevel("MusicVolume"); }
void	AudioController::MusicVolume(float inDecibels)			{ Mixer::pLevel("MusicVolume", inDecibels); }
