#include "platform/audio/Mixer.h"

#include "platform/audio/SoundReader.h"
#include "platform/core/Engine.h"
#include "platform/core/Log.h"
#include "platform/core/Service.h"
#include "platform/core/Time.h"

#include <cmath>
#include <cstring>
#include <mutex>

namespace
{
	constexpr size_t cMostVoices = 128;
	constexpr int cBlock = 256;										// frames between two changes of loudness, which it then takes to arrive
	constexpr double cRounding = 1e-6;								// sums of frame times may fall just short

	struct Group
	{
		std::string_view mName;
		float mDecibels = 0.0f;

		float pGain() const											{ return mDecibels <= -80.0f ? 0.0f : std::pow(10.0f, mDecibels / 20.0f); }
	};

	enum class VoiceState { Free, Playing, Stopping, Ended };

	/// What is no number is 0 too.
	float AtLeast0(float inValue)		{ return inValue > 0.0f ? inValue : 0.0f; }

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
	/// One place for a voice. `mPlay` tells a handle whether the play that it means still is this one.
	struct Slot
	{
		uint32_t mPlay = 0;
		VoiceState mState = VoiceState::Free;
		PlayOptions mOptions;
		Sound mClip;
		std::unique_ptr<SoundReader> mReader;
		int64_t mWait = 0;											// frames of silence before it begins

		double mPosition = 0.0;										// in frames of the clip
		bool mMustSeek = false;
		SoundReader::Frame mAround[4];								// frames before, at and behind the position
		float mGain = -1.0f;										// as heard now; -1: none yet
	};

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

	template <class Call>
	static auto With(const Voice& inVoice, Call inCall) -> decltype(inCall(std::declval<Slot&>()))
	{
		MixerCore& core = Get();
		const std::lock_guard lock(core.mLock);
		if (inVoice.mPlay == 0 || inVoice.mIndex >= core.mSlots.size())
			return {};
		Slot& slot = *core.mSlots[inVoice.mIndex];
		return slot.mPlay == inVoice.mPlay && slot.mState == VoiceState::Playing ? inCall(slot) : decltype(inCall(slot))();
	}

	Voice Play(const Sound& inClip, const PlayOptions& inOptions)
	{
		const auto clip = std::dynamic_pointer_cast<const SoundClip>(inClip ? inClip.Load() : nullptr);
		if (!clip || clip->pFrames() == 0)
			return {};
		auto reader = std::make_unique<SoundReader>(clip);

		const std::lock_guard lock(mLock);
		Voice voice;
		while (voice.mIndex < mSlots.size() && mSlots[voice.mIndex]->mState != VoiceState::Free)
			++voice.mIndex;
		if (voice.mIndex == cMostVoices)
			return {};
		if (voice.mIndex == mSlots.size())
			mSlots.push_back(std::make_unique<Slot>());
		Slot& slot = *mSlots[voice.mIndex];
		voice.mPlay = ++mLastPlay;
		slot = {.mPlay = voice.mPlay, .mState = VoiceState::Playing, .mOptions = inOptions, .mClip = inClip, .mReader = std::move(reader),
			.mWait = std::llround(AtLeast0(inOptions.mDelay) * Mixer::cRate), .mMustSeek = true};
		return voice;
	}

	static bool Stop(Slot& ioSlot)
	{
		ioSlot.mState = ioSlot.mGain > 0.0f ? VoiceState::Stopping : VoiceState::Ended;		// a cut in the middle of a wave clicks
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
			if (block)
				std::fill_n(block, frames * Mixer::cChannels, 0.0f);
			for (const auto& slot : mSlots)
				if (slot->mState == VoiceState::Playing || slot->mState == VoiceState::Stopping)
					Mix(*slot, block, frames);
			if (block)
				std::transform(block, block + frames * Mixer::cChannels, block, SoftLimit);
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
		mGroups = MixerCore().mGroups;
		mMasterVolume = 1.0f;
		mHasDevice = false;
		mStepped = 0;
	}

	Group* Find(std::string_view inName)
	{
		for (Group& group : mGroups)
			if (group.mName == inName && !inName.empty())
				return &group;
		Log::Error("There is no sound level named \"" + std::string(inName) + "\"");
		return nullptr;
	}

	std::mutex mLock;
	std::vector<std::unique_ptr<Slot>> mSlots;
	uint32_t mLastPlay = 0;											// never starts anew: old handles stay without effect
	std::array<Group, 4> mGroups{{{""}, {"MusicVolume"}, {"SFXVolume"}, {"VOVolume"}}};		// in the order of `SoundGroup`
	float mMasterVolume = 1.0f;
	bool mHasDevice = false;
	int64_t mStepped = 0;											// frames since the start, without a device

private:
	void Mix(Slot& ioSlot, float* outBlock, int inFrames) const
	{
		int first = 0;
		if (ioSlot.mWait > 0)
		{
			first = static_cast<int>(std::min<int64_t>(ioSlot.mWait, inFrames));
			ioSlot.mWait -= first;
			if (first == inFrames)
				return;
		}

		const SoundClip& clip = ioSlot.mReader->pClip();
		const double step = std::min(AtLeast0(ioSlot.mOptions.mPitch), 16.0f) * static_cast<double>(clip.pRate()) / Mixer::cRate;
		if (outBlock)
			AddSamples(ioSlot, outBlock + first * Mixer::cChannels, inFrames - first, step);
		else
		{
			ioSlot.mPosition += step * (inFrames - first);
			ioSlot.mMustSeek = true;
			if (ioSlot.mOptions.mLoop)
				ioSlot.mPosition = std::fmod(ioSlot.mPosition, static_cast<double>(clip.pFrames()));
		}
		const bool isOver = !ioSlot.mOptions.mLoop && ioSlot.mPosition >= static_cast<double>(clip.pFrames()) - cRounding;
		if (ioSlot.mState == VoiceState::Stopping || isOver)
			ioSlot.mState = VoiceState::Ended;
	}

	void AddSamples(Slot& ioSlot, float* outBlock, int inFrames, double inStep) const
	{
		SoundReader& reader = *ioSlot.mReader;
		const auto length = static_cast<double>(reader.pClip().pFrames());
		auto& around = ioSlot.mAround;
		const auto advance = [&] {
			std::copy(around + 1, around + 4, around);
			around[3] = reader.Next();
		};
		if (std::exchange(ioSlot.mMustSeek, false))
		{
			const auto at = static_cast<int64_t>(ioSlot.mPosition);
			reader.Seek(std::max<int64_t>(at - 1, 0), ioSlot.mOptions.mLoop);
			around[0] = at > 0 ? reader.Next() : SoundReader::Frame();
			for (int i = 1; i < 4; ++i)
				around[i] = reader.Next();
		}

		const float wanted = ioSlot.mState == VoiceState::Stopping ? 0.0f
			: AtLeast0(ioSlot.mOptions.mVolume) * mGroups[static_cast<size_t>(ioSlot.mOptions.mGroup)].pGain() * mMasterVolume;
		float gain = ioSlot.mGain < 0.0f ? wanted : ioSlot.mGain;
		const float slope = (wanted - gain) / inFrames;
		ioSlot.mGain = wanted;

		for (int i = 0; i < inFrames && ioSlot.mPosition < length; ++i)
		{
			const auto part = static_cast<float>(ioSlot.mPosition - std::floor(ioSlot.mPosition));
			gain += slope;
			outBlock[i * 2] += gain * Between(around[0].mLeft, around[1].mLeft, around[2].mLeft, around[3].mLeft, part);
			outBlock[i * 2 + 1] += gain * Between(around[0].mRight, around[1].mRight, around[2].mRight, around[3].mRight, part);

			const double next = ioSlot.mPosition + inStep;
			for (auto passed = static_cast<int64_t>(next) - static_cast<int64_t>(ioSlot.mPosition); passed > 0; --passed)
				advance();
			ioSlot.mPosition = ioSlot.mOptions.mLoop && next >= length ? std::fmod(next, length) : next;
		}
	}

	/// A smooth curve through b and c, whose neighbours are a and d.
	static float Between(float a, float b, float c, float d, float inPart)
	{
		const float bend = a - 2.5f * b + 2.0f * c - 0.5f * d;
		const float twist = 0.5f * (d - a) + 1.5f * (b - c);
		return ((twist * inPart + bend) * inPart + 0.5f * (c - a)) * inPart + b;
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
void		Voice::pLoop(bool inLoop) const					{ MixerCore::With(*this, [&](auto& s) { s.mMustSeek |= inLoop != s.mOptions.mLoop; return s.mOptions.mLoop = inLoop; }); }
void		Voice::pGroup(SoundGroup inGroup) const			{ MixerCore::With(*this, [&](auto& s) { return s.mOptions.mGroup = inGroup; }); }
void		Voice::Stop() const								{ MixerCore::With(*this, &MixerCore::Stop); }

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
	const Group* group = MixerCore::Get().Find(inName);
	return group ? group->mDecibels : 0.0f;
}

void Mixer::pLevel(std::string_view inName, float inDecibels)
{
	MixerCore& core = MixerCore::Mine();
	Group* group = core.Find(inName);
	const std::lock_guard lock(core.mLock);
	if (group)
		group->mDecibels = inDecibels;
}

float Mixer::pMasterVolume()
{
	return MixerCore::Get().mMasterVolume;
}

void Mixer::pMasterVolume(float inVolume)
{
	MixerCore& core = MixerCore::Mine();
	const std::lock_guard lock(core.mLock);
	core.mMasterVolume = inVolume;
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
