#pragma once

#include "platform/core/Maths.h"
#include "platform/core/Value.h"

#include <stdexcept>

/// Three numbers; throws on anything else.
inline Vec3 ReadVector(const Value& inValue)
{
	if (inValue.Size() != 3)
		throw std::invalid_argument("expected three numbers");
	return {static_cast<float>(inValue[0].GetDouble()), static_cast<float>(inValue[1].GetDouble()), static_cast<float>(inValue[2].GetDouble())};
}

/// Says where in a text it was that something is wrong.
template <class Call>
void ReadAt(const std::string& inPlace, Call inCall)
{
	try
	{
		inCall();
	}
	catch (const std::exception& error)
	{
		throw std::invalid_argument(inPlace + ": " + error.what());
	}
}
