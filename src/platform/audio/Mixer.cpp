#include "platform/audio/Mixer.h"

#include "platform/audio/PlayingSound.h"
#include "platform/core/Engine.h"
#include "platform/core/Log.h"
#include "platform/core/Service.h"
#include "platform/core/Time.h"

#include <algorithm>
#include <array>
#include <cmath>
#include <mutex>

namespace
{
	constexpr size_t cMostVoices = 128;
	constexpr int cBlock = 256;										// frames between two changes of loudness

	struct Group
	{
		std::string_view mName;
		float mDecibels = 0.0f;

		float pGain() const											{ return mDecibels <= -80.0f ? 0.0f : std::pow(10.0f, mDecibels / 20.0f); }
	};

	/// All that `Engine::Reset()` puts back.
	struct Levels
	{
		std::array<Group, 4> mGroups{{{""}, {"MusicVolume"}, {"SFXVolume"}, {"VOVolume"}}};		// in the order of `SoundGroup`
		float mMaster = 1.0f;

		float GainOf(const PlayOptions& inOptions) const
		{
			const auto group = static_cast<size_t>(inOptions.mGroup);
			const float gain = inOptions.mVolume * mMaster * (group < mGroups.size() ? mGroups[group].pGain() : 1.0f);
			return gain > 0.0f ? gain : 0.0f;						// also for what is no number
		}

		Group* Find(std::string_view inName)
		{
			for (Group& group : mGroups)
				if (group.mName == inName && !inName.empty())
					return &group;
			Log::Error("There is no sound level named \"" + std::string(inName) + "\"");
			return nullptr;
		}
	};

	enum class VoiceState { Free, Playing, Stopping, Ended };

	/// One place for a voice. `mPlay` tells a handle whether the play that it means still is this one.
	struct Slot
	{
		uint32_t mPlay = 0;
		VoiceState mState = VoiceState::Free;
		PlayOptions mOptions;
		Sound mClip;
		int64_t mWait = 0;											// frames of silence before it begins
		std::unique_ptr<PlayingSound> mSound;
		float mFade = 0.0f, mFaded = 0.0f;							// frames in which it falls silent once it stops, and how many have passed
	};

	/// Loud sums bend towards 1 and never cross it; below 0.8 nothing changes.
	float SoftLimit(float inSample)
	{
		constexpr float cClean = 0.8f, cRest = 1.0f - cClean;
		const float loud = std::abs(inSample);
		return loud <= cClean ? inSample : std::copysign(cClean + cRest * std::tanh((loud - cClean) / cRest), inSample);
	}
}

/// All voices. The device's thread fills blocks while the main thread starts, changes and stops voices: every access is
/// made under the lock. It is never freed, since a device may ask once more while the program ends.
class MixerCore
{
public:
	static MixerCore& Get()
	{
		static MixerCore& core = *new MixerCore;
		return core;
	}

	/// For the main thread: what it begins, `Engine::Reset()` ends.
	static MixerCore& Mine()
	{
		struct Clearing { ~Clearing() { Get().Clear(); } };
		State<Clearing>();
		return Get();
	}

	/// Reads or changes the play that a handle means. Of an ended one it does nothing and gives an empty value.
	template <class Call>
	static auto With(const Voice& inVoice, Call inCall) -> decltype(inCall(std::declval<Slot&>()))
	{
		MixerCore& core = Get();
		const std::lock_guard lock(core.mLock);
		Slot* slot = inVoice.mIndex < core.mSlots.size() ? core.mSlots[inVoice.mIndex].get() : nullptr;
		return slot && slot->mPlay == inVoice.mPlay && slot->mState == VoiceState::Playing ? inCall(*slot) : decltype(inCall(*slot))();
	}

	Voice Play(const Sound& inClip, const PlayOptions& inOptions)
	{
		const auto clip = std::dynamic_pointer_cast<const SoundClip>(inClip ? inClip.Load() : nullptr);
		if (!clip || clip->pFrames() == 0)
			return {};
		auto sound = std::make_unique<PlayingSound>(clip);
		const int64_t wait = inOptions.mDelay > 0.0f ? std::llround(inOptions.mDelay * Mixer::cRate) : 0;

		const std::lock_guard lock(mLock);
		Voice voice;
		while (voice.mIndex < mSlots.size() && mSlots[voice.mIndex]->mState != VoiceState::Free)
			++voice.mIndex;
		if (voice.mIndex == cMostVoices)
			return {};
		if (voice.mIndex == mSlots.size())
			mSlots.push_back(std::make_unique<Slot>());
		voice.mPlay = ++mLastPlay;
		*mSlots[voice.mIndex] = {voice.mPlay, VoiceState::Playing, inOptions, inClip, wait, std::move(sound)};
		return voice;
	}

	static bool Stop(Slot& ioSlot, float inFade)
	{
		ioSlot.mFade = inFade * Mixer::cRate;
		ioSlot.mState = ioSlot.mSound->pHeard() ? VoiceState::Stopping : VoiceState::Ended;		// a cut in the middle of a wave clicks
		ioSlot.mOptions.mEnded = nullptr;
		return true;
	}

	void Fill(float* outSamples, int inFrames)
	{
		const std::lock_guard lock(mLock);
		const int most = outSamples ? cBlock : inFrames;
		for (int done = 0; done < inFrames; done += most)
		{
			float* block = outSamples ? outSamples + done * Mixer::cChannels : nullptr;
			const int frames = std::min(inFrames - done, most);
			const int samples = block ? frames * Mixer::cChannels : 0;
			std::fill_n(block, samples, 0.0f);
			for (const auto& slot : mSlots)
				if (slot->mState == VoiceState::Playing || slot->mState == VoiceState::Stopping)
					Mix(*slot, block, frames);
			std::transform(block, block + samples, block, SoftLimit);
		}
	}

	/// Frees the places of ended voices, then tells who waits for their end.
	void Collect()
	{
		std::vector<Slot> ended;									// clips are let go outside the lock
		{
			const std::lock_guard lock(mLock);
			for (const auto& slot : mSlots)
				if (slot->mState == VoiceState::Ended)
					ended.push_back(std::exchange(*slot, {}));
		}
		for (const Slot& slot : ended)
			Guarded("Sound", [&] { slot.mOptions.mEnded(); });
	}

	void Clear()
	{
		std::vector<std::unique_ptr<Slot>> slots;
		const std::lock_guard lock(mLock);
		slots.swap(mSlots);
		mLevels = {};
		mHasDevice = false;
	}

	std::mutex mLock;
	std::vector<std::unique_ptr<Slot>> mSlots;
	uint32_t mLastPlay = 0;											// never starts anew: old handles stay without effect
	Levels mLevels;
	bool mHasDevice = false;
	int64_t mStepped = 0;											// frames since the start, as the frame loop counts them

private:
	void Mix(Slot& ioSlot, float* ioBlock, int inFrames) const
	{
		const int silent = static_cast<int>(std::min<int64_t>(ioSlot.mWait, inFrames));
		ioSlot.mWait -= silent;
		if (silent == inFrames)
			return;

		const bool stops = ioSlot.mState == VoiceState::Stopping;
		const PlayOptions& options = ioSlot.mOptions;
		ioSlot.mFaded += stops ? static_cast<float>(inFrames) : 0.0f;
		const float left = !stops ? 1.0f : ioSlot.mFaded < ioSlot.mFade ? 1.0f - ioSlot.mFaded / ioSlot.mFade : 0.0f;
		const PlayingSound::Manner manner{options.mPitch, options.mLoop, left * mLevels.GainOf(options)};
		if (ioBlock && options.mFilter)
			PlayFiltered(ioSlot, ioBlock + silent * Mixer::cChannels, inFrames - silent, manner);
		else if (ioBlock)
			ioSlot.mSound->Play(ioBlock + silent * Mixer::cChannels, inFrames - silent, manner);
		else
			ioSlot.mSound->Skip(inFrames - silent, manner);
		if (left == 0.0f || ioSlot.mSound->HasEnded(options.mLoop))
			ioSlot.mState = VoiceState::Ended;
	}

	static void PlayFiltered(Slot& ioSlot, float* ioBlock, int inFrames, const PlayingSound::Manner& inManner)
	{
		std::array<float, cBlock * Mixer::cChannels> own{};
		const std::span<float> samples(own.data(), static_cast<size_t>(inFrames * Mixer::cChannels));
		ioSlot.mSound->Play(own.data(), inFrames, inManner);
		ioSlot.mOptions.mFilter(samples);
		std::transform(samples.begin(), samples.end(), ioBlock, ioBlock, std::plus());
	}
};

float		Voice::pVolume() const							{ return MixerCore::With(*this, [](auto& s) { return s.mOptions.mVolume; }); }
float		Voice::pPitch() const							{ return MixerCore::With(*this, [](auto& s) { return s.mOptions.mPitch; }); }
bool		Voice::pLoop() const							{ return MixerCore::With(*this, [](auto& s) { return s.mOptions.mLoop; }); }
SoundGroup	Voice::pGroup() const							{ return MixerCore::With(*this, [](auto& s) { return s.mOptions.mGroup; }); }
Sound		Voice::pClip() const							{ return MixerCore::With(*this, [](auto& s) { return s.mClip; }); }
bool		Voice::pPlaying() const							{ return MixerCore::With(*this, [](auto&) { return true; }); }
void		Voice::pVolume(float inVolume) const			{ MixerCore::With(*this, [&](auto& s) { return s.mOptions.mVolume = inVolume; }); }
void		Voice::pPitch(float inPitch) const				{ MixerCore::With(*this, [&](auto& s) { return s.mOptions.mPitch = inPitch; }); }
void		Voice::pLoop(bool inLoop) const					{ MixerCore::With(*this, [&](auto& s) { return s.mOptions.mLoop = inLoop; }); }
void		Voice::pGroup(SoundGroup inGroup) const			{ MixerCore::With(*this, [&](auto& s) { return s.mOptions.mGroup = inGroup; }); }
void		Voice::pFilter(SoundFilter inFilter) const		{ MixerCore::With(*this, [&](auto& s) { s.mOptions.mFilter.swap(inFilter); return true; }); }
void		Voice::Stop(float inFade) const					{ MixerCore::With(*this, [&](auto& s) { return MixerCore::Stop(s, inFade); }); }

Voice Mixer::Play(const Sound& inClip, const PlayOptions& inOptions)
{
	return MixerCore::Mine().Play(inClip, inOptions);
}

int Mixer::pVoices()
{
	MixerCore& core = MixerCore::Get();
	const std::lock_guard lock(core.mLock);
	return static_cast<int>(std::count_if(core.mSlots.begin(), core.mSlots.end(), [](const auto& s) { return s->mState == VoiceState::Playing; }));
}

float Mixer::pLevel(std::string_view inName)
{
	const Group* group = MixerCore::Get().mLevels.Find(inName);
	return group ? group->mDecibels : 0.0f;
}

void Mixer::pLevel(std::string_view inName, float inDecibels)
{
	MixerCore& core = MixerCore::Mine();
	Group* group = core.mLevels.Find(inName);
	const std::lock_guard lock(core.mLock);
	if (group)
		group->mDecibels = inDecibels;
}

float Mixer::pMasterVolume()
{
	return MixerCore::Get().mLevels.mMaster;
}

void Mixer::pMasterVolume(float inVolume)
{
	MixerCore& core = MixerCore::Mine();
	const std::lock_guard lock(core.mLock);
	core.mLevels.mMaster = inVolume;
}

void Mixer::Fill(float* outSamples, int inFrames)
{
	MixerCore::Get().Fill(outSamples, inFrames);
}

void Mixer::pHasDevice(bool inHas)
{
	MixerCore& core = MixerCore::Mine();
	const std::lock_guard lock(core.mLock);
	core.mHasDevice = inHas;
}

void Mixer::Install()
{
	Assets::RegisterLoader(AssetKind::Sound, [](const std::string&, const Bytes& inBytes) { return SoundClip::Read(inBytes); });
	const auto now = [] { return static_cast<int64_t>(std::llround(Time::pReal() * cRate)); };
	MixerCore::Mine().mStepped = now();
	Engine::Do(Phase::Input, [now] {
		MixerCore& core = MixerCore::Mine();
		const int64_t stepped = std::exchange(core.mStepped, now());
		if (!core.mHasDevice)
			core.Fill(nullptr, static_cast<int>(core.mStepped - stepped));
		core.Collect();
	});
}
