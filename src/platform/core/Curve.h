#pragma once

#include <vector>

/// A line through keys with tangents. Outside its keys it holds the end values; without keys it gives 0.
struct Curve
{
	struct Key
	{
		float mTime = 0.0f, mValue = 0.0f;
		float mIn = 0.0f, mOut = 0.0f;								// slopes before and after the key; an infinite one makes a step

		bool operator==(const Key&) const = default;
	};

	std::vector<Key> mKeys;											// by rising time

	float At(float inTime) const;
	float pDuration() const											{ return mKeys.empty() ? 0.0f : mKeys.back().mTime; }
	bool operator==(const Curve&) const = default;

	static Curve Straight(float inFromTime, float inFrom, float inToTime, float inTo);
	static Curve Constant(float inValue)							{ return {{{0.0f, inValue, 0.0f, 0.0f}}}; }
};
