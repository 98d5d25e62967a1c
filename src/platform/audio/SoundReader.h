#pragma once

#include "platform/audio/SoundClip.h"

#include <memory>
#include <optional>

/// An Ogg file that is being unpacked. Damaged ones end in an error, in gaps or in silence.
class PackedSound
{
public:
	explicit PackedSound(const Bytes& inFile);						// must outlive this; throws when it is no such file
	~PackedSound();

	int		pChannels() const;
	int		pRate() const;
	int64_t	pFrames() const;
	void	Seek(int64_t inFrame);
	void	Read(float* outSamples, int inChannels, size_t inFrames);		// the channels of a frame stand together; silence behind the end

private:
	struct File;
	std::unique_ptr<File> mFile;
};

/// Reads the samples of one clip, one after the other, as both kinds of clips have them.
class SoundReader
{
public:
	struct Frame { float mLeft = 0.0f, mRight = 0.0f; };

	explicit SoundReader(std::shared_ptr<const SoundClip> inClip);
	SoundReader(const SoundReader&) = delete;
	const SoundClip& pClip() const									{ return *mClip; }

	void	Seek(int64_t inFrame, bool inLoop);
	Frame	Next()													// behind the end: silence, or the beginning again
	{
		if (mRead == mAhead.size())
			ReadAhead();
		return mAhead[mRead++];
	}

private:
	void	ReadAhead();
	void	Read(Frame* outFrames, size_t inCount);
	void	GoTo(int64_t inFrame);

	std::shared_ptr<const SoundClip> mClip;
	std::optional<PackedSound> mPacked;								// of a clip that isn't unpacked yet
	int64_t mPosition = 0;											// of the next frame to read ahead
	bool mLoop = false;
	std::vector<Frame> mAhead;
	size_t mRead = 0;
};
