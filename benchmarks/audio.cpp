#include "platform/audio/Mixer.h"

#include "platform/core/Engine.h"

#include <benchmark/benchmark.h>

/// What the sound device asks for 94 times a second, with a busy match to play.
static void MixBlockOf512Frames(benchmark::State& ioState)
{
	std::vector<float> noise(44100), block(512 * Mixer::cChannels);
	for (size_t i = 0; i < noise.size(); ++i)
		noise[i] = static_cast<float>(i * 7919 % 1000) / 2000.0f;
	const Sound sound = Asset("noise", AssetKind::Sound, SoundClip::Make(noise, 1, 44100));
	for (int i = 0; i < ioState.range(0); ++i)
		Mixer::Play(sound, {.mVolume = 0.1f, .mPitch = 0.9f + i * 0.01f, .mLoop = true});
	for (auto _ : ioState)
		Mixer::Fill(block.data(), 512);
	Engine::Reset();
}
BENCHMARK(MixBlockOf512Frames)->Arg(20);
