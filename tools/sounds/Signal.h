#pragma once

#include "platform/core/Maths.h"

#include <vector>

constexpr int cRate = 48000;								// frames per second

/// One channel of sound while it is made.
using Signal = std::vector<float>;

inline size_t Frames(float inSeconds)						{ return static_cast<size_t>(std::max(inSeconds, 0.0f) * cRate); }
inline float Decibels(float inGain)							{ return std::pow(10.0f, inGain / 20.0f); }

/// A second-order filter that can be steered while it runs.
class Filter
{
public:
	enum class Kind { Low, High, Band };					// a band has its full strength in the middle

	void Set(Kind inKind, float inFrequency, float inQuality)
	{
		const float w = 2.0f * cPi * std::clamp(inFrequency, 10.0f, cRate * 0.45f) / cRate, cosine = std::cos(w), alpha = std::sin(w) / (2.0f * inQuality);
		const float scale = 1.0f / (1.0f + alpha);
		switch (inKind)
		{
		case Kind::Low:		mB0 = (1.0f - cosine) * 0.5f * scale, mB1 = 2.0f * mB0, mB2 = mB0; break;
		case Kind::High:	mB0 = (1.0f + cosine) * 0.5f * scale, mB1 = -2.0f * mB0, mB2 = mB0; break;
		case Kind::Band:	mB0 = alpha * scale, mB1 = 0.0f, mB2 = -mB0; break;
		}
		mA1 = -2.0f * cosine * scale, mA2 = (1.0f - alpha) * scale;
	}

	float operator()(float inValue)
	{
		const float out = mB0 * inValue + mZ1;
		mZ1 = mB1 * inValue - mA1 * out + mZ2;
		mZ2 = mB2 * inValue - mA2 * out;
		return out;
	}

private:
	float mB0 = 1.0f, mB1 = 0.0f, mB2 = 0.0f, mA1 = 0.0f, mA2 = 0.0f, mZ1 = 0.0f, mZ2 = 0.0f;
};

/// Chance for one layer, the same for the same seed.
class Dice
{
public:
	explicit Dice(uint32_t inSeed) : mState(inSeed * 747796405u + 2891336453u) { }

	float Value()											// 0 to 1
	{
		mState = mState * 747796405u + 2891336453u;
		const uint32_t word = ((mState >> ((mState >> 28) + 4)) ^ mState) * 277803737u;
		return static_cast<float>((word >> 22 ^ word) >> 8) / 16777216.0f;
	}
	float Between(float inFrom, float inTo)					{ return inFrom + (inTo - inFrom) * Value(); }
	float Noise()											{ return 2.0f * Value() - 1.0f; }

private:
	uint32_t mState;
};

/// How loud it seems: the loudest 0.1 s of what the ear hears best, in decibels below full.
float	Loudness(const Signal& inLeft, const Signal& inRight);
/// Many short echoes, as between the stands of a stadium. In a loop the last ones sound on in its beginning.
void	AddHall(Signal& ioLeft, Signal& ioRight, float inSeconds, float inAmount, bool inLoops);
/// Lets the end run over into the beginning, which shortens the sound by the overlap.
void	CloseLoop(Signal& ioSignal, float inOverlap);
/// The same for single sounds, which begin and end by themselves: the last ones ring on under the first.
void	CloseTune(Signal& ioSignal, float inOverlap);
/// Quiet ends, no constant part.
void	Finish(Signal& ioSignal, bool inLoops);
std::vector<uint8_t> ToWav(const Signal& inLeft, const Signal& inRight, bool inStereo);
/// A tenth of the size, for long sounds.
std::vector<uint8_t> ToOgg(const Signal& inLeft, const Signal& inRight, bool inStereo);
