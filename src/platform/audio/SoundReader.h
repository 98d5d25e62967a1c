#pragma once

#include "platform/audio/SoundClip.h"

#include <optional>

struct stb_vorbis;

/// An Ogg file that is being unpacked, in memory of its own: the mixer's thread allocates nothing, and damaged files leave nothing behind.
struct PackedSound
{
	explicit PackedSound(const Bytes& inFile);						// must outlive this; throws when it is no such file

	std::vector<char> mMemory;
	stb_vorbis* mFile = nullptr;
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
