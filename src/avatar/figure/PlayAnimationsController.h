#pragma once

#include "framework/core/BaseBehaviour.h"

class PlayerAnimations;
class TarrowFSM;
enum class MainScreenType;

/// The player's figure shows off while the main menu is on its first screen.
class PlayAnimationsController : public BaseBehaviour
{
public:
	void PlayIdle();
	void PlayRandomAnimations();
	void SetBallBehaviourState(bool inEnable);						// the ball lies still and is seen, whatever the figure does

protected:
	void Created() override;

private:
	void OnMainMenuLoaded();
	void OnScreenLoaded(MainScreenType inScreen);
	void OnScreenChanged(MainScreenType)							{ PlayIdle(); }
	void OnFsmLoaded(TarrowFSM& inMachine);
	void OnStateChanged();
	void OnNewAnimationStart(const std::string& inName);

	Ref<PlayerAnimations> animationsPlayer;
	std::vector<std::string> animationsIgnoreListForBallState;		// clips without a ball

	DESCRIBE(PlayAnimationsController, BASE(BaseBehaviour), animationsPlayer, animationsIgnoreListForBallState)
};
