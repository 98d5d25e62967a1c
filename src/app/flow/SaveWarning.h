#pragma once

#include "framework/core/BaseBehaviour.h"

/// Tells the player once when what he wins can't be stored.
class SaveWarning : public BaseBehaviour
{
	DESCRIBE(SaveWarning, BASE(BaseBehaviour))

protected:
	void Frame() override;

private:
	bool mIsTold = false;
};
