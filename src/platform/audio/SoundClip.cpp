#include "platform/audio/SoundReader.h"

#define STB_VORBIS_NO_STDIO
#define STB_VORBIS_NO_PUSHDATA_API
#define STB_VORBIS_MAX_CHANNELS 8
#pragma clang diagnostic push
#pragma clang diagnostic ignored "-Weverything"
#include <stb_vorbis.h>
#pragma clang diagnostic pop

#include <algorithm>
#include <cmath>
#include <cstring>
#include <stdexcept>

namespace
{
	constexpr double cLongestUnpacked = 5.0;						// seconds; longer ones would fill the memory
	constexpr size_t cReadAhead = 256;								// frames

	void Check(int inChannels, int inRate)
	{
		if (inChannels < 1 || inChannels > 2 || inRate < 1000 || inRate > 400000)
			throw std::runtime_error("expected a sound of one or two channels and at least 1,000 frames per second");
	}

	int16_t ToSample(float inSample)
	{
		return static_cast<int16_t>(std::lround(std::clamp(inSample, -1.0f, 1.0f) * 32767.0f));
	}

	/// Walks through the bytes of a file; throws where they end too early.
	struct ByteReader
	{
		const Bytes& mBytes;
		size_t mAt = 0;

		template <class T>
		T Get()
		{
			T value;
			std::memcpy(&value, Skip(sizeof(T)), sizeof(T));
			return value;
		}
		const uint8_t* Skip(size_t inCount)
		{
			if (mBytes.size() - mAt < inCount)
				throw std::runtime_error("the WAV file ends too early");
			mAt += inCount;
			return mBytes.data() + mAt - inCount;
		}
		bool Has(std::string_view inMark) const						{ return mBytes.size() - mAt >= 4 && std::memcmp(&mBytes[mAt], inMark.data(), 4) == 0; }
	};

	struct WavFormat
	{
		uint16_t mCoding = 0;										// 1 whole numbers, 3 floats
		uint16_t mChannels = 0;
		uint32_t mRate = 0;
		uint16_t mBits = 0;
	};

	float WavSample(const uint8_t* inAt, const WavFormat& inFormat)
	{
		if (inFormat.mCoding == 3)
		{
			float value;
			std::memcpy(&value, inAt, 4);
			return std::isfinite(value) ? value : 0.0f;
		}
		if (inFormat.mBits == 8)
			return (*inAt - 128) / 128.0f;
		int32_t value = 0;											// the bytes that it has become the upper ones
		std::memcpy(reinterpret_cast<char*>(&value) + 4 - inFormat.mBits / 8, inAt, inFormat.mBits / 8);
		return static_cast<float>(value / 2147483648.0);
	}

	std::shared_ptr<SoundClip> ReadWav(const Bytes& inFile)
	{
		ByteReader file{inFile, 12};								// behind "RIFF", size and "WAVE"
		WavFormat format;
		while (!file.Has("data"))
		{
			const bool isFormat = file.Has("fmt ");
			file.Skip(4);
			const auto size = file.Get<uint32_t>();
			const size_t end = file.mAt + size + size % 2;
			if (isFormat)
			{
				format.mCoding = file.Get<uint16_t>();
				format.mChannels = file.Get<uint16_t>();
				format.mRate = file.Get<uint32_t>();
				file.Skip(6);
				format.mBits = file.Get<uint16_t>();
				if (format.mCoding == 0xFFFE)						// the real coding stands further on
				{
					file.Skip(8);
					format.mCoding = file.Get<uint16_t>();
				}
			}
			file.mAt = std::min(file.mAt, end);
			file.Skip(end - file.mAt);
		}
		const bool isWhole = format.mCoding == 1 && format.mBits % 8 == 0 && format.mBits >= 8 && format.mBits <= 32;
		const bool isFloat = format.mCoding == 3 && format.mBits == 32;
		if ((!isWhole && !isFloat) || format.mChannels == 0)
			throw std::runtime_error("expected a WAV file with plain samples of 8 to 32 bits");

		file.Skip(4);
		const size_t size = std::min<size_t>(file.Get<uint32_t>(), inFile.size() - file.mAt);		// streamed files tell a wrong size
		const size_t sampleSize = format.mBits / 8, frameSize = sampleSize * format.mChannels;
		const int channels = std::min<int>(format.mChannels, 2);
		std::vector<float> samples;
		samples.reserve(size / frameSize * channels);
		for (size_t frame = 0; frame + frameSize <= size; frame += frameSize)
			for (int channel = 0; channel < channels; ++channel)
				samples.push_back(WavSample(&inFile[file.mAt + frame + channel * sampleSize], format));
		return SoundClip::Make(samples, channels, static_cast<int>(format.mRate));
	}
}

std::shared_ptr<SoundClip> SoundClip::Make(const std::vector<float>& inSamples, int inChannels, int inRate)
{
	Check(inChannels, inRate);
	auto clip = std::make_shared<SoundClip>();
	clip->mChannels = inChannels;
	clip->mRate = inRate;
	clip->mFrames = static_cast<int64_t>(inSamples.size()) / inChannels;
	clip->mSamples.resize(inSamples.size());
	std::transform(inSamples.begin(), inSamples.end(), clip->mSamples.begin(), ToSample);
	return clip;
}

std::shared_ptr<SoundClip> SoundClip::Read(const Bytes& inFile)
{
	if (inFile.size() > 12 && std::memcmp(inFile.data(), "RIFF", 4) == 0 && std::memcmp(&inFile[8], "WAVE", 4) == 0)
		return ReadWav(inFile);

	const PackedSound packed(inFile);
	const stb_vorbis_info info = stb_vorbis_get_info(packed.mFile);
	auto clip = std::make_shared<SoundClip>();
	clip->mChannels = std::min(info.channels, 2);
	clip->mRate = static_cast<int>(info.sample_rate);
	Check(clip->mChannels, clip->mRate);
	clip->mFrames = stb_vorbis_stream_length_in_samples(packed.mFile);
	if (clip->pLength() > cLongestUnpacked)
		clip->mPacked = inFile;
	else
	{
		clip->mSamples.resize(clip->mFrames * clip->mChannels);
		stb_vorbis_get_samples_short_interleaved(packed.mFile, clip->mChannels, clip->mSamples.data(), static_cast<int>(clip->mSamples.size()));
	}
	return clip;
}

PackedSound::PackedSound(const Bytes& inFile)
{
	constexpr size_t cUsual = 256 << 10, cMost = 8 << 20;
	int error = VORBIS_outofmem;
	for (size_t size = cUsual; size <= cMost && error == VORBIS_outofmem; size *= 2)
	{
		mMemory.resize(size);
		const stb_vorbis_alloc memory{mMemory.data(), static_cast<int>(size)};
		mFile = stb_vorbis_open_memory(inFile.data(), static_cast<int>(inFile.size()), &error, &memory);
	}
	if (!mFile)
		throw std::runtime_error("expected a sound as WAV or Ogg Vorbis (error " + std::to_string(error) + ")");
}

SoundReader::SoundReader(std::shared_ptr<const SoundClip> inClip) : mClip(std::move(inClip))
{
	if (!mClip->mPacked.empty())
		mPacked.emplace(mClip->mPacked);
	mAhead.reserve(cReadAhead);
}

void SoundReader::GoTo(int64_t inFrame)
{
	if (mPacked && inFrame != mPosition)
		stb_vorbis_seek(mPacked->mFile, static_cast<unsigned>(inFrame));
	mPosition = inFrame;
}

void SoundReader::Seek(int64_t inFrame, bool inLoop)
{
	GoTo(std::min(inFrame, mClip->mFrames - 1));
	mLoop = inLoop;
	mAhead.clear();
	mRead = 0;
}

void SoundReader::Read(Frame* outFrames, size_t inCount)
{
	if (mPacked && mClip->mChannels == 2)
		stb_vorbis_get_samples_float_interleaved(mPacked->mFile, 2, &outFrames->mLeft, static_cast<int>(inCount) * 2);
	else if (mPacked)
	{
		float samples[cReadAhead] = {};
		stb_vorbis_get_samples_float_interleaved(mPacked->mFile, 1, samples, static_cast<int>(inCount));
		std::transform(samples, samples + inCount, outFrames, [](float s) { return Frame{s, s}; });
	}
	else
		for (size_t i = 0; i < inCount; ++i)
		{
			const int16_t* sample = &mClip->mSamples[(mPosition + i) * mClip->mChannels];
			outFrames[i] = {sample[0] / 32767.0f, sample[mClip->mChannels - 1] / 32767.0f};
		}
	mPosition += static_cast<int64_t>(inCount);
}

void SoundReader::ReadAhead()
{
	mAhead.assign(cReadAhead, {});
	mRead = 0;
	for (size_t filled = 0; filled < cReadAhead;)
	{
		if (mPosition == mClip->mFrames)
		{
			if (!mLoop)
				return;
			GoTo(0);
		}
		const size_t count = std::min(cReadAhead - filled, static_cast<size_t>(mClip->mFrames - mPosition));
		Read(&mAhead[filled], count);
		filled += count;
	}
}
