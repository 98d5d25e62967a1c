#pragma once

#include "platform/audio/SoundReader.h"

/// A clip on its way to the loudspeaker: how far it has come, and how loud it is at the moment.
class PlayingSound
{
public:
	explicit PlayingSound(std::shared_ptr<const SoundClip> inClip) : mReader(std::move(inClip)) { }

	struct Manner
	{
		float mPitch = 1.0f;
		bool mLoop = false;
		float mGain = 1.0f;											// reached at the end of a block, so that changes don't click
	};

	/// Adds the next frames to a block.
	void	Play(float* ioBlock, int inFrames, const Manner& inManner);
	/// The same without a listener.
	void	Skip(int inFrames, const Manner& inManner);

	bool	HasEnded(bool inLoop) const;
	bool	pHeard() const											{ return mGain > 0.0f; }

private:
	double	StepOf(const Manner& inManner) const;
	double	pLength() const											{ return static_cast<double>(mReader.pClip().pFrames()); }
	void	ReadOn();												// one frame
	void	FindPlace(bool inLoop);

	SoundReader mReader;
	double mPosition = 0.0;											// in frames of the clip
	SoundReader::Frame mAround[4];									// from the one before the position to the second behind it
	bool mIsInPlace = false;										// `mAround` and the reader belong to the position ...
	bool mReadsLoop = false;										// ... and to this manner
	float mGain = -1.0f;											// none yet
};
