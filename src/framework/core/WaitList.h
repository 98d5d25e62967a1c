#pragma once

#include "framework/core/BaseBehaviour.h"

/// Tells whether its object is ready to be seen; `LevelInit` waits for all of a scene.
class WaitList : public BaseBehaviour
{
public:
	virtual bool IsReady()											{ return _IsReady; }

	bool _IsReady = false;

	DESCRIBE(WaitList, BASE(BaseBehaviour), _IsReady)
};
