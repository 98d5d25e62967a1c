#pragma once

#include "framework/core/BaseBehaviour.h"

class Label;

/// A button that leads to the free-kick bonus, or to its card game. It tells how long the player has to wait for the next free
/// one; only the card game can be paid for meanwhile. Without free kicks to play it isn't there.
class FreeKickDoor : public BaseBehaviour
{
	DESCRIBE(FreeKickDoor, BASE(BaseBehaviour), _IsMiniGame, _Time, _Free)

protected:
	void	Started() override;
	void	OnClick() override;

private:
	void	HandleOnActivated(bool inHasToWait);
	void	HandleOnTimer(double inSeconds);

	bool _IsMiniGame = false;
	Ref<Label> _Time;
	Ref<SceneObject> _Free;											// on show when he doesn't
};
