#pragma once

#include "platform/core/Describe.h"
#include "platform/core/Random.h"
#include "platform/core/Text.h"

/// Whole numbers between two ends.
struct IntRange
{
	int _Min = 0, _Max = 0;

	int GetRandomValue() const										{ return Random::Whole(_Min, _Max); }		// never the upper end, unless both are equal
	bool IsInRange(float inValue) const								{ return inValue >= static_cast<float>(_Min) && inValue <= static_cast<float>(_Max); }
	std::string ToString() const									{ return Format("Min : {0}, Max : {1}", _Min, _Max); }

	DESCRIBE(IntRange, _Min, _Max)
};

/// Numbers between two ends, both included.
struct FloatRange
{
	float _Min = 0.0f, _Max = 0.0f;

	float GetRandomValue() const									{ return Random::Between(_Min, _Max); }
	bool IsInRange(float inValue) const								{ return inValue >= _Min && inValue <= _Max; }
	std::string ToString() const									{ return Format("Min : {0}, Max : {1}", _Min, _Max); }

	DESCRIBE(FloatRange, _Min, _Max)
};
