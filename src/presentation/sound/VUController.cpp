#include "presentation/sound/VUController.h"

#include "platform/audio/SoundSource.h"

#include <cmath>
#include <mutex>

REGISTER(VUController)
REGISTER(VUMeter)

namespace
{
	/// Shared by the device's thread, which may ask once more while the program ends: never freed.
	struct Meter
	{
		static constexpr size_t cMost = 64;							// blocks, when no controller takes them

		std::mutex mLock;
		std::vector<std::vector<float>> systemSamples;
		float highestLevel = 0.0f;									// since the last reading
	};

	Meter& Shared()
	{
		static Meter& meter = *new Meter;
		return meter;
	}

	void MixBlocks(std::span<float> ioSamples)
	{
		Meter& meter = Shared();
		const std::lock_guard lock(meter.mLock);
		for (const std::vector<float>& block : std::exchange(meter.systemSamples, {}))
			for (size_t i = 0; i < std::min(block.size(), ioSamples.size()); ++i)
			{
				ioSamples[i] = std::clamp(ioSamples[i] + block[i], -1.0f, 1.0f);
				meter.highestLevel = std::max(meter.highestLevel, ioSamples[i]);
			}
	}

	void ListenTo(const Component& inOnSource, SoundFilter inFilter)
	{
		if (const Ref<SoundSource> source = inOnSource.Get<SoundSource>())
			source->pFilter(std::move(inFilter));
	}
}

void VUController::AddAudioSourceData(std::span<const float> inBlock)
{
	Meter& meter = Shared();
	const std::lock_guard lock(meter.mLock);
	if (meter.systemSamples.size() < Meter::cMost)
		meter.systemSamples.emplace_back(inBlock.begin(), inBlock.end());
}

void VUController::Created()
{
	ListenTo(*this, MixBlocks);
}

void VUController::Started()
{
	{
		Meter& meter = Shared();
		const std::lock_guard lock(meter.mLock);
		meter.systemSamples.clear();
		meter.highestLevel = 0.0f;
	}
	StartRoutine(LevelUpdater());
}

Routine VUController::LevelUpdater()
{
	for (;;)
	{
		co_await Seconds{0.2f};
		Meter& meter = Shared();
		const std::lock_guard lock(meter.mLock);
		decibelLevelMeter = 20.0f * std::log10(std::exchange(meter.highestLevel, 0.0f));
	}
}

void VUMeter::Created()
{
	ListenTo(*this, [](std::span<float> inSamples) { VUController::AddAudioSourceData(inSamples); });
}
