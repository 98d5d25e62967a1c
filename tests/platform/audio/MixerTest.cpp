#include "platform/audio/SoundSource.h"

#include "platform/core/Engine.h"
#include "platform/core/Log.h"
#include "platform/core/Time.h"
#include "platform/scene/Scenes.h"

#include <gtest/gtest.h>

#include <atomic>
#include <cstring>
#include <fstream>
#include <thread>

namespace
{
	constexpr double cTwoPi = 6.283185307179586;

	/// A tone of 400 Hz: whole waves fill the clip, so that it can be looped.
	Sound Tone(float inSeconds, int inRate = 44100, float inVolume = 0.5f)
	{
		std::vector<float> samples(static_cast<size_t>(std::lround(inSeconds * inRate)));
		for (size_t i = 0; i < samples.size(); ++i)
			samples[i] = inVolume * static_cast<float>(std::sin(cTwoPi * 400.0 * i / inRate));
		return Asset("tone", AssetKind::Sound, SoundClip::Make(samples, 1, inRate));
	}

	std::vector<float> Fill(int inFrames)
	{
		std::vector<float> samples(inFrames * 2);
		Mixer::Fill(samples.data(), inFrames);
		return samples;
	}

	/// How far the left channel is from a sine.
	float Difference(const std::vector<float>& inSamples, double inHertz, double inVolume)
	{
		float largest = 0.0f;
		for (size_t i = 0; i < inSamples.size(); i += 2)
			largest = std::max(largest, std::abs(inSamples[i] - static_cast<float>(inVolume * std::sin(cTwoPi * inHertz * (i / 2) / Mixer::cRate))));
		return largest;
	}

	/// Strength of a tone in one channel.
	double Strength(const std::vector<float>& inSamples, int inChannel, double inHertz)
	{
		double sine = 0.0, cosine = 0.0;
		for (size_t i = inChannel; i < inSamples.size(); i += 2)
		{
			const double angle = cTwoPi * inHertz * (i / 2) / Mixer::cRate;
			sine += inSamples[i] * std::sin(angle);
			cosine += inSamples[i] * std::cos(angle);
		}
		return 4.0 * std::hypot(sine, cosine) / inSamples.size();
	}

	Bytes ReadFile(const std::string& inName)
	{
		std::ifstream file("tests/platform/audio/" + inName, std::ios::binary);
		return Bytes(std::istreambuf_iterator<char>(file), {});
	}

	struct MixerTest : testing::Test
	{
		MixerTest()
		{
			Clock::UseVirtual({});
			Time::pFrameRate(100);
			Mixer::Install();
			Scenes::Install();
		}
		~MixerTest() override							{ Engine::Reset(); }
	};
}

TEST_F(MixerTest, ATonePlaysAtItsPitchAndVolume)
{
	const struct { PlayOptions mOptions; float mLevel, mMaster; double mHertz, mVolume; } cases[] = {
		{{}, -80, 1, 400, 0.5},										// the level of another group
		{{.mVolume = 0.5f, .mPitch = 2.0f}, 0, 1, 800, 0.25},
		{{.mPitch = 0.3f, .mLoop = true}, 0, 0.5f, 120, 0.25},
		{{.mGroup = SoundGroup::Music}, -20, 1, 400, 0.05},
		{{.mGroup = SoundGroup::Music}, -80, 1, 400, 0},
	};
	for (const auto& test : cases)
	{
		Mixer::pLevel("MusicVolume", test.mLevel);
		Mixer::pMasterVolume(test.mMaster);
		const Voice voice = Mixer::Play(Tone(0.1f), test.mOptions);
		EXPECT_LT(Difference(Fill(2000), test.mHertz, test.mVolume), 0.002f) << test.mHertz;
		voice.Stop();
		Fill(1000);
	}
}

TEST_F(MixerTest, ALoopHasNoSeam)
{
	const Voice voice = Mixer::Play(Tone(0.1f), {.mLoop = true});
	EXPECT_LT(Difference(Fill(48000), 400, 0.5), 0.001f);
	voice.pLoop(false);
	Fill(4800);
	Engine::Advance();
	EXPECT_FALSE(voice.pPlaying());
}

TEST_F(MixerTest, ChangesAndStopsDoNotClick)
{
	const Voice voice = Mixer::Play(Tone(1.0f));
	std::vector<float> samples = Fill(1030);						// near the top of a wave
	const auto append = [&] { for (const float sample : Fill(512)) samples.push_back(sample); };
	voice.pVolume(0.2f);
	append();
	voice.Stop();
	append();
	for (size_t i = 2; i < samples.size(); ++i)
		EXPECT_LT(std::abs(samples[i] - samples[i - 2]), 0.03f);	// the tone itself moves by 0.026
	EXPECT_EQ(samples.back(), 0.0f);
}

TEST_F(MixerTest, ManyLoudVoicesStayInRange)
{
	for (int i = 0; i < 200; ++i)									// more than there is room for
		Mixer::Play(Tone(0.1f, 48000, 1.0f));
	for (const float sample : Fill(1000))
		EXPECT_LE(std::abs(sample), 1.0f);
}

TEST_F(MixerTest, AnEndedVoiceCannotTouchTheNextOne)
{
	const Voice old = Mixer::Play(Tone(0.02f));
	Engine::Advance(2);
	EXPECT_FALSE(old.pPlaying());
	const Voice next = Mixer::Play(Tone(1.0f), {.mVolume = 0.8f});
	old.pVolume(0.0f);
	old.Stop();
	EXPECT_TRUE(next.pPlaying());
	EXPECT_EQ(next.pVolume(), 0.8f);
	EXPECT_EQ(old.pVolume(), 0.0f);
	EXPECT_FALSE(old.pClip());
	EXPECT_EQ(next.pClip().pName(), "tone");
}

TEST_F(MixerTest, ASourceEndsOnTheExactFrameOfRealTime)
{
	Time::pScale(0.1f);
	SoundSource& source = SceneObject::Create("Source").Add<SoundSource>([](SoundSource& s) { s.pClip(Tone(0.3f)); });
	int ends = 0;
	source.OnEnded.Add(source, [&] { ++ends; });

	source.Play(0.2f);
	Engine::Advance(49);
	EXPECT_TRUE(source.pPlaying());									// the delay counts
	Engine::Advance();
	EXPECT_FALSE(source.pPlaying());
	EXPECT_EQ(ends, 1);

	source.Play();
	Engine::Advance(20);
	source.Play();													// from the beginning again
	source.pPitch(2.0f);
	Engine::Advance(14);
	EXPECT_TRUE(source.pPlaying());
	Engine::Advance();
	EXPECT_FALSE(source.pPlaying());
	EXPECT_EQ(ends, 2);
}

TEST_F(MixerTest, ASwitchedOffObjectIsSilent)
{
	SceneObject& object = SceneObject::Create("Source");
	SoundSource& source = object.Add<SoundSource>([](SoundSource& s) { s.pClip(Tone(0.3f)); s.pPlayAtStart(true); });
	EXPECT_TRUE(source.pPlaying());
	object.pActive(false);
	EXPECT_FALSE(source.pPlaying());
	EXPECT_FALSE(source.Play().pPlaying());
	object.pActive(true);
	EXPECT_TRUE(source.pPlaying());
	source.pClip({});
	EXPECT_FALSE(source.Play().pPlaying());							// a missing clip is silence, without a word
	source.pClip(Tone(0.3f));
	source.Play();
	object.DestroyNow();
	EXPECT_EQ(Mixer::pVoices(), 0);
	EXPECT_EQ(Log::pErrors(), 0);
}

TEST_F(MixerTest, OggIsPlayedFromMemoryOrWhileItIsUnpacked)
{
	const auto shortOne = SoundClip::Read(ReadFile("short.ogg")), longOne = SoundClip::Read(ReadFile("long.ogg"));
	EXPECT_NEAR(shortOne->pLength(), 0.25f, 0.001f);
	EXPECT_NEAR(longOne->pLength(), 6.0f, 0.001f);
	EXPECT_LT(longOne->pMemory(), 20000u);							// it stays packed

	Mixer::Play(Asset("short", AssetKind::Sound, shortOne));
	EXPECT_NEAR(Strength(Fill(4800), 1, 440), 0.5, 0.03);			// one channel is heard on both sides
	Engine::Advance(100);

	Mixer::Play(Asset("long", AssetKind::Sound, longOne), {.mLoop = true});
	for (int second = 0; second < 13; ++second)
	{
		const auto samples = Fill(48000);
		EXPECT_NEAR(Strength(samples, 0, 440), 0.5, 0.03) << second;
		EXPECT_NEAR(Strength(samples, 1, 880), 0.5, 0.03) << second;
		EXPECT_NEAR(Strength(samples, 0, 880), 0.0, 0.03) << second;
	}
	Mixer::Fill(nullptr, 48000 * 3);								// the device went away for a while
	EXPECT_NEAR(Strength(Fill(48000), 0, 440), 0.5, 0.03);
}

TEST_F(MixerTest, WavComesInManyForms)
{
	struct Form { uint16_t mCoding, mChannels; uint32_t mRate; uint16_t mBits; };
	const auto file = [](Form inForm, const std::vector<uint8_t>& inSamples) {
		Bytes bytes;
		const auto add = [&](const void* inData, size_t inSize) { bytes.insert(bytes.end(), static_cast<const uint8_t*>(inData), static_cast<const uint8_t*>(inData) + inSize); };
		const auto add32 = [&](uint32_t inValue) { add(&inValue, 4); };
		const uint16_t frame = inForm.mChannels * inForm.mBits / 8;
		add("RIFF\0\0\0\0WAVELIST\3\0\0\0abc\0fmt ", 28);			// an odd chunk in front
		add32(16);
		add(&inForm.mCoding, 2); add(&inForm.mChannels, 2); add32(inForm.mRate); add32(inForm.mRate * frame); add(&frame, 2); add(&inForm.mBits, 2);
		add("data", 4);
		add32(static_cast<uint32_t>(inSamples.size()));
		add(inSamples.data(), inSamples.size());
		return bytes;
	};
	const struct { Form mForm; std::vector<uint8_t> mSamples; } cases[] = {		// each holds one frame of 0.5 on the left
		{{1, 1, 8000, 8}, {192}},
		{{1, 2, 44100, 16}, {0, 0x40, 0, 0}},
		{{1, 2, 48000, 24}, {0, 0, 0x40, 0, 0, 0}},
		{{3, 1, 48000, 32}, {0, 0, 0, 0x3F}},
		{{1, 6, 48000, 16}, {0, 0x40, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0}},
	};
	for (const auto& test : cases)
	{
		const Bytes whole = file(test.mForm, test.mSamples);
		const auto clip = SoundClip::Read(whole);
		EXPECT_EQ(clip->pFrames(), 1);
		EXPECT_EQ(clip->pRate(), static_cast<int>(test.mForm.mRate));
		Mixer::Play(Asset("sample", AssetKind::Sound, clip), {.mPitch = 0.0f, .mLoop = true});
		EXPECT_LT(Fill(10)[0], 0.1f) << "a loop that begins so loudly clicks";
		EXPECT_NEAR(Fill(10)[0], 0.5f, 0.001f);
		Engine::Reset();

		for (size_t size = 0; size + test.mSamples.size() < whole.size(); ++size)
			EXPECT_THROW(SoundClip::Read(Bytes(whole.begin(), whole.begin() + size)), std::runtime_error);
	}
	EXPECT_THROW(SoundClip::Read(file({2, 1, 8000, 4}, {0})), std::runtime_error);
	EXPECT_THROW(SoundClip::Read(file({1, 1, 0, 8}, {0})), std::runtime_error);
}

TEST_F(MixerTest, ADamagedOggDoesNoHarm)
{
	for (const char* name : {"short.ogg", "long.ogg"})
	{
		const Bytes whole = ReadFile(name);
		for (size_t at = 0; at < whole.size(); at += at < 4000 ? 11 : 97)		// most harm is done at the beginning
		{
			Bytes damaged = whole;
			damaged[at] ^= 0x55;
			if (at % 2)
				damaged.resize(at);
			try
			{
				Mixer::Play(Asset("damaged", AssetKind::Sound, SoundClip::Read(damaged)), {.mLoop = true});
				for (const float sample : Fill(1000))
					ASSERT_TRUE(std::abs(sample) <= 1.0f);
			}
			catch (const std::runtime_error&)
			{
			}
		}
	}
}

TEST_F(MixerTest, ADeviceMayAskFromItsOwnThread)
{
	Mixer::pHasDevice(true);
	std::atomic<bool> done = false;
	std::thread device([&] { while (!done) Fill(128); });
	std::vector<Voice> voices;
	int ended = 0;
	Tracked owner;
	for (int i = 0; i < 2000; ++i)
	{
		voices.push_back(Mixer::Play(Tone(0.005f), {.mEnded = {owner, [&] { ++ended; }}}));
		voices[i / 2].pVolume(0.3f);
		if (i % 7 == 0)
			voices.back().Stop();
		Engine::Advance();
	}
	while (Mixer::pVoices() > 0)
		std::this_thread::yield();
	Engine::Advance();
	done = true;
	device.join();
	EXPECT_GT(ended, 0);
	EXPECT_EQ(Log::pErrors(), 0);
}
