#pragma once

#include "platform/core/Describe.h"

class MadeAssets;

/// What the ball shall hit: bundle "targets". Discs and rings are made of eight equal pieces, which can fly apart; the first
/// one is the uppermost.
struct TargetsRecipe
{
	Color _Ring, _Stripe;									// of the rings
	Color _Frame, _Panel, _BestPanel;						// of the board

	void Make(MadeAssets& outAssets) const;

	DESCRIBE(TargetsRecipe, _Ring, _Stripe, _Frame, _Panel, _BestPanel)
};
