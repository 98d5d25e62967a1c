#pragma once

#include "platform/audio/Voice.h"
#include "platform/core/Callback.h"

#include <string_view>

/// How a voice begins.
struct PlayOptions
{
	float mVolume = 1.0f;
	float mPitch = 1.0f;
	bool mLoop = false;
	float mDelay = 0.0f;											// real seconds
	SoundGroup mGroup = SoundGroup::None;
	Callback<> mEnded;												// it has played to its end, in the input phase; not when it was stopped
	SoundFilter mFilter;
};

/// Mixes all voices into blocks of samples. It runs on real time, whatever the game's time scale, and knows no device:
/// a device's callback asks it for samples, or, without one, the frame loop steps it.
namespace Mixer
{
	constexpr int cRate = 48000;									// frames per second
	constexpr int cChannels = 2;

	/// A missing clip is silence: a voice that has ended.
	Voice	Play(const Sound& inClip, const PlayOptions& inOptions = {});
	int		pVoices();												// that play at this moment

	/// Levels by name, in decibels: "MusicVolume", "SFXVolume", "VOVolume". -80 and less is silence, 0 is full.
	float	pLevel(std::string_view inName);
	void	pLevel(std::string_view inName, float inDecibels);
	float	pMasterVolume();										// 0 to 1, over everything
	void	pMasterVolume(float inVolume);

	/// Writes the next frames, two samples each, between -1 and 1. May be called from the device's thread.
	/// Without a place to write to, the voices only move on.
	void	Fill(float* outSamples, int inFrames);

	/// A device asks for samples from now on, or no longer; then the frame loop steps the voices.
	void	pHasDevice(bool inHas);

	/// Registers the mixer with the frame and as the loader of sounds. Call once after `Engine::Reset()`.
	void	Install();
}
