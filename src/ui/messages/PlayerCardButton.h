#pragma once

#include "framework/core/BaseBehaviour.h"
#include "ui/messages/GameSignals.h"

/// A name that can be tapped: opens the card of another player. The touch is heard by the `HitBox` of its object.
class PlayerCardButton : public BaseBehaviour
{
public:
	void	SetPlayer(const std::string& inName);					// empty: nobody who has one

	DESCRIBE(PlayerCardButton, BASE(BaseBehaviour), _Mark, TAG(InjectSignal, mSigShowPlayerCard))

protected:
	void	OnClick() override										{ mSigShowPlayerCard->Dispatch(mName); }

private:
	Ref<SceneObject> _Mark;											// says that there is more
	std::string mName;
	Ref<SigShowPlayerCard> mSigShowPlayerCard;
};
