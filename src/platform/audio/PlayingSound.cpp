#include "platform/audio/PlayingSound.h"

#include "platform/audio/Mixer.h"

#include <algorithm>
#include <cmath>

/// A smooth curve through b and c, whose neighbours are a and d.
static float Between(float a, float b, float c, float d, float inPart)
{
	const float bend = a - 2.5f * b + 2.0f * c - 0.5f * d;
	const float twist = 0.5f * (d - a) + 1.5f * (b - c);
	return ((twist * inPart + bend) * inPart + 0.5f * (c - a)) * inPart + b;
}

double PlayingSound::StepOf(const Manner& inManner) const
{
	constexpr float cHighest = 16.0f;
	const float pitch = inManner.mPitch > 0.0f ? std::min(inManner.mPitch, cHighest) : 0.0f;
	return static_cast<double>(pitch) * mReader.pClip().pRate() / Mixer::cRate;
}

bool PlayingSound::HasEnded(bool inLoop) const
{
	constexpr double cRounding = 1e-6;								// sums of frame times may fall just short
	return !inLoop && mPosition >= pLength() - cRounding;
}

void PlayingSound::ReadOn()
{
	std::copy(mAround + 1, mAround + 4, mAround);
	mAround[3] = mReader.Next();
}

void PlayingSound::FindPlace(bool inLoop)
{
	const auto at = static_cast<int64_t>(mPosition);
	mReader.Seek(std::max<int64_t>(at - 1, 0), inLoop);
	mAround[3] = {};												// silence before the beginning
	for (int i = at > 0 ? 0 : 1; i < 4; ++i)
		ReadOn();
	mIsInPlace = true;
	mReadsLoop = inLoop;
}

void PlayingSound::Play(float* ioBlock, int inFrames, const Manner& inManner)
{
	if (!mIsInPlace || mReadsLoop != inManner.mLoop)
		FindPlace(inManner.mLoop);

	const double step = StepOf(inManner);
	const bool wouldClick = inManner.mLoop && std::abs(mAround[1].mLeft) + std::abs(mAround[1].mRight) > 0.01f;		// it begins in the middle of a wave
	float gain = mGain >= 0.0f ? mGain : wouldClick ? 0.0f : inManner.mGain;
	const float slope = (inManner.mGain - gain) / static_cast<float>(inFrames);
	mGain = inManner.mGain;
	for (int i = 0; i < inFrames && mPosition < pLength(); ++i)
	{
		const auto [a, b, c, d] = mAround;
		const auto part = static_cast<float>(mPosition - std::floor(mPosition));
		gain += slope;
		ioBlock[i * 2] += gain * Between(a.mLeft, b.mLeft, c.mLeft, d.mLeft, part);
		ioBlock[i * 2 + 1] += gain * Between(a.mRight, b.mRight, c.mRight, d.mRight, part);

		const double next = mPosition + step;
		for (auto passed = static_cast<int64_t>(next) - static_cast<int64_t>(mPosition); passed > 0; --passed)
			ReadOn();
		mPosition = inManner.mLoop && next >= pLength() ? std::fmod(next, pLength()) : next;
	}
}

void PlayingSound::Skip(int inFrames, const Manner& inManner)
{
	mPosition += StepOf(inManner) * inFrames;
	if (inManner.mLoop)
		mPosition = std::fmod(mPosition, pLength());
	mIsInPlace = false;
}
