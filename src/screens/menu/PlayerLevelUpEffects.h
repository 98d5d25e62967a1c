#pragma once

#include "framework/core/BaseBehaviour.h"

class Particles;
class TarrowFSM;
class UiAnim;
enum class MainScreenType;

/// Celebrates a new level at the feet of the player's figure, for as long as the main menu is on its first screen.
class PlayerLevelUpEffects : public BaseBehaviour
{
public:
	void	OnLevelUp(int inLevel);
	void	ShowEffects();
	void	DisableEffects();

	DESCRIBE(PlayerLevelUpEffects, BASE(BaseBehaviour), mEffects, mPlayerSpineCenter)

protected:
	void	Started() override;
	void	Frame() override;

private:
	void	OnTarrowFSMAvailable(TarrowFSM& ioMachine);
	void	OnStateChanged();
	void	OnChangingScreenType(MainScreenType inScreenType);
	Routine	WaitAndDisableEffects(Ref<Particles> inParticles);

	Ref<UiAnim> mEffects;
	Ref<SceneObject> mPlayerSpineCenter;
};
