#pragma once

#include "platform/data/Asset.h"

/// A sound as it was recorded. WAV and Ogg.
class SoundClip : public AssetObject
{
public:
	/// Throws with what is wrong with the bytes.
	static std::shared_ptr<SoundClip> Read(const Bytes& inFile);

	/// From samples between -1 and 1; of two channels they alternate.
	static std::shared_ptr<SoundClip> Make(const std::vector<float>& inSamples, int inChannels, int inRate);

	float			pLength() const									{ return static_cast<float>(static_cast<double>(mFrames) / mRate); }	// seconds
	int				pRate() const									{ return mRate; }			// frames per second
	int64_t			pFrames() const									{ return mFrames; }			// one sample of each channel
	size_t			pMemory() const override						{ return mSamples.size() * sizeof(int16_t) + mPacked.size(); }

private:
	friend class SoundReader;

	int mChannels = 1;
	int mRate = 48000;
	int64_t mFrames = 0;
	std::vector<int16_t> mSamples;									// short sounds
	Bytes mPacked;													// long ones stay packed and are decoded while they play
};

/// A field or handle of a sound. Its name is `pName()`.
using Sound = AssetOf<SoundClip>;
