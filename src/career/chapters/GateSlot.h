#pragma once

#include "framework/core/BaseBehaviour.h"
#include "player/configuration/records/MatchTypes.h"

/// The gate button between two stages of the career panel's list. It opens the stage behind its owner.
class GateSlot : public BaseBehaviour
{
public:
	Event<const std::string&> OnGateUnlocked;						// name of the stage that is open now

	void		Init();
	void		UpdateUI();
	void		UnlockGate(const std::string& inGateName);
	bool		UnlockGate();										// when enough balls have been earned
	void		SkipUnlockedClicked();								// without the balls
	std::string	GetGateState() const								{ return EnumName(gateOwner); }
	bool		IsLocked() const									{ return locked; }

	DESCRIBE(GateSlot, BASE(BaseBehaviour), AS_NAME(gateOwner), lockedSprite, unlockedSprite, firework, METHOD(SkipUnlockedClicked))

protected:
	void		Created() override;

private:
	void		HandleButtonPress(SceneObject&)						{ }		// the panel's owner listens to the same clicks
	std::string	GateName() const;
	void		Celebrate();

	Stage gateOwner{};												// the stage before the gate
	bool locked = true;
	Ref<SceneObject> lockedSprite, unlockedSprite, firework;
};
