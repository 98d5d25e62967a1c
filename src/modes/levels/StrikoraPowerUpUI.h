#pragma once

#include "modes/levels/StrikoraPowerUpManager.h"

class Button;
class Label;

/// A power-up's button: ready, or locked with the time that is left.
struct StrikoraPowerUpUIElement
{
	StrikoraPowerUpType type{};
	Ref<Button> _PowerUpBtn;
	Ref<SceneObject> _PowerUpActive, _PowerUplInActive;				// its two looks
	Ref<Label> _PowerUpTimer;
	Ref<SceneObject> _FTUEHand;										// where the tutorial points

	DESCRIBE(StrikoraPowerUpUIElement, AS_NAME(type), _PowerUpBtn, _PowerUpActive, _PowerUplInActive, _PowerUpTimer, _FTUEHand)
};

/// The power-up bar of the level mode's HUD.
class StrikoraPowerUpUI : public BaseBehaviour
{
public:
	void OnClickFireBallPower();									// button

	DESCRIBE(StrikoraPowerUpUI, BASE(BaseBehaviour), _PowerUpContainer, _UIElements, TAG(InjectSignal, _SigOnFTUE), TAG(InjectSignal, mSigSendCustomEventPlumvane),
		METHOD(OnClickFireBallPower))

protected:
	void Created() override;
	void Started() override;

private:
	void OnPowerUpShowHide(bool inShow)								{ _PowerUpContainer->pActive(inShow); }
	void OnPowerUpEnabled(StrikoraPowerUpType inType);
	void OnPowerUpTimerUpdating(StrikoraPowerUpType inType, const std::string& inTimer, bool inIsUnlocked);
	void ButtonUpdate(StrikoraPowerUpType inType, bool inEnable, const std::string& inTimer);
	StrikoraPowerUpUIElement& Element(StrikoraPowerUpType inType);

	Ref<SceneObject> _PowerUpContainer;
	std::vector<StrikoraPowerUpUIElement> _UIElements;

	Ref<SigOnFTUE> _SigOnFTUE;
	Ref<SigSendCustomEventPlumvane> mSigSendCustomEventPlumvane;
};
