#pragma once

#include "framework/core/BaseBehaviour.h"

/// A ball on the career map: it looks like the one that the player shoots with.
class MapBall : public BaseBehaviour
{
	DESCRIBE(MapBall, BASE(BaseBehaviour))

protected:
	void	Enabled() override;
};
