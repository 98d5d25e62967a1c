#pragma once

#include "platform/core/Value.h"

/// Takes what a popup was asked for.
class ISetter
{
public:
	virtual void Set(const Value& inObject) = 0;

protected:
	~ISetter() = default;
};
