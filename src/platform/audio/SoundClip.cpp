#include "platform/audio/SoundReader.h"

#include <SDL_audio.h>
#define OV_EXCLUDE_STATIC_CALLBACKS
#include <vorbis/vorbisfile.h>

#include <algorithm>
#include <cmath>
#include <cstring>
#include <stdexcept>

namespace
{
	constexpr double cLongestUnpacked = 1.5;						// seconds; longer ones would fill the memory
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

	/// Of more than two channels the first two are kept.
	std::shared_ptr<SoundClip> ReadWav(const Bytes& inFile)
	{
		SDL_AudioSpec form{};
		Uint8* bytes = nullptr;
		Uint32 size = 0;
		if (!SDL_LoadWAV_RW(SDL_RWFromConstMem(inFile.data(), static_cast<int>(inFile.size())), 1, &form, &bytes, &size))
			throw std::runtime_error(SDL_GetError());
		const std::unique_ptr<Uint8, decltype(&SDL_FreeWAV)> owner(bytes, &SDL_FreeWAV);

		SDL_AudioCVT conversion;
		if (SDL_BuildAudioCVT(&conversion, form.format, form.channels, form.freq, AUDIO_F32SYS, form.channels, form.freq) < 0)
			throw std::runtime_error(SDL_GetError());
		std::vector<float> read(size * static_cast<size_t>(conversion.len_mult) / sizeof(float) + 1);
		std::memcpy(read.data(), bytes, size);
		conversion.buf = reinterpret_cast<Uint8*>(read.data());
		conversion.len = static_cast<int>(size);
		SDL_ConvertAudio(&conversion);

		const size_t frames = static_cast<size_t>(conversion.len_cvt) / sizeof(float) / form.channels;
		const int channels = std::min<int>(form.channels, 2);
		std::vector<float> samples;
		for (size_t frame = 0; frame < frames; ++frame)
			samples.insert(samples.end(), &read[frame * form.channels], &read[frame * form.channels] + channels);
		return SoundClip::Make(samples, channels, form.freq);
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

	PackedSound packed(inFile);
	auto clip = std::make_shared<SoundClip>();
	clip->mChannels = std::min(packed.pChannels(), 2);
	clip->mRate = packed.pRate();
	Check(clip->mChannels, clip->mRate);
	clip->mFrames = packed.pFrames();
	if (clip->pLength() > cLongestUnpacked)
		clip->mPacked = inFile;
	else
	{
		std::vector<float> samples(static_cast<size_t>(clip->mFrames * clip->mChannels));
		packed.Read(samples.data(), clip->mChannels, static_cast<size_t>(clip->mFrames));
		clip->mSamples.resize(samples.size());
		std::ranges::transform(samples, clip->mSamples.begin(), ToSample);
	}
	return clip;
}

// Ogg files ----------------------------------------------------------------------------------------------------------

struct PackedSound::File
{
	explicit File(const Bytes& inBytes) : mBytes(inBytes)
	{
		const ov_callbacks memory{&File::Read, &File::Seek, nullptr, &File::Tell};
		if (const int error = ov_open_callbacks(this, &mStream, nullptr, 0, memory); error != 0)
			throw std::runtime_error("expected a sound as WAV or Ogg Vorbis (error " + std::to_string(error) + ")");
	}
	~File()															{ ov_clear(&mStream); }

	static File& Of(void* inFile)									{ return *static_cast<File*>(inFile); }
	static size_t Read(void* outBytes, size_t inSize, size_t inCount, void* inFile)
	{
		File& file = Of(inFile);
		const size_t count = inSize == 0 ? 0 : std::min(inCount, (file.mBytes.size() - file.mAt) / inSize);
		if (count == 0)												// an empty file has no address
			return 0;
		std::memcpy(outBytes, file.mBytes.data() + file.mAt, count * inSize);
		file.mAt += count * inSize;
		return count;
	}
	static int Seek(void* inFile, ogg_int64_t inBy, int inFrom)
	{
		File& file = Of(inFile);
		const auto size = static_cast<ogg_int64_t>(file.mBytes.size());
		const ogg_int64_t to = inBy + (inFrom == SEEK_SET ? 0 : inFrom == SEEK_CUR ? static_cast<ogg_int64_t>(file.mAt) : size);
		if (to < 0 || to > size)
			return -1;
		file.mAt = static_cast<size_t>(to);
		return 0;
	}
	static long Tell(void* inFile)									{ return static_cast<long>(Of(inFile).mAt); }

	const Bytes& mBytes;
	size_t mAt = 0;
	OggVorbis_File mStream{};
};

PackedSound::PackedSound(const Bytes& inFile) : mFile(std::make_unique<File>(inFile)) { }
PackedSound::~PackedSound() = default;

int		PackedSound::pChannels() const								{ return ov_info(&mFile->mStream, -1)->channels; }
int		PackedSound::pRate() const									{ return static_cast<int>(ov_info(&mFile->mStream, -1)->rate); }
int64_t	PackedSound::pFrames() const								{ return std::max<int64_t>(ov_pcm_total(&mFile->mStream, -1), 0); }
void	PackedSound::Seek(int64_t inFrame)							{ ov_pcm_seek(&mFile->mStream, inFrame); }

void PackedSound::Read(float* outSamples, int inChannels, size_t inFrames)
{
	size_t filled = 0;
	while (filled < inFrames)
	{
		float** channels = nullptr;
		int part = 0;
		const long count = ov_read_float(&mFile->mStream, &channels, static_cast<int>(std::min<size_t>(inFrames - filled, 4096)), &part);
		if (count == OV_HOLE)										// damaged there; it goes on behind
			continue;
		if (count <= 0)
			break;
		const int last = pChannels() - 1;							// a file may have parts of different kinds
		for (long frame = 0; frame < count; ++frame)
			for (int channel = 0; channel < inChannels; ++channel)
				*outSamples++ = channels[std::min(channel, last)][frame];
		filled += static_cast<size_t>(count);
	}
	std::fill_n(outSamples, (inFrames - filled) * static_cast<size_t>(inChannels), 0.0f);
}

// The reader ---------------------------------------------------------------------------------------------------------

SoundReader::SoundReader(std::shared_ptr<const SoundClip> inClip) : mClip(std::move(inClip))
{
	if (!mClip->mPacked.empty())
		mPacked.emplace(mClip->mPacked);
	mAhead.reserve(cReadAhead);
}

void SoundReader::GoTo(int64_t inFrame)
{
	if (mPacked && inFrame != mPosition)
		mPacked->Seek(inFrame);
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
		mPacked->Read(&outFrames->mLeft, 2, inCount);
	else if (mPacked)
	{
		float samples[cReadAhead] = {};
		mPacked->Read(samples, 1, inCount);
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
