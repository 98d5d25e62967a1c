#pragma once

#include "framework/core/BaseBehaviour.h"

class ClipPlayer;

/// Lets the player's figure show off in the main menu: one clip after another, with idling between them.
class PlayerAnimations : public BaseBehaviour
{
public:
	void AddAnimationStartListener(const Callback<const std::string&>& inCall)		{ OnNewAnimationStarts.Add(inCall); }		// with the clip's name
	void RemoveAnimationStartListener(const Callback<const std::string&>& inCall)	{ OnNewAnimationStarts.Remove(inCall); }

	void PlayIdle();												// and stays so
	void PlayRandom()												{ PlayRandom(GetRandomAnimation()); }
	void PlayRandom(const std::string& inAnimation);				// after a wait, and all others after it
	std::string GetRandomAnimation() const;							// the next one of the list; empty when there is none

protected:
	void Created() override;

private:
	void OnPlayerInitialized();
	void UpdateCurrentAnimationIndex();
	Routine Cycle(std::string inAnimation);
	bool pCanPlay() const;

	Event<const std::string&> OnNewAnimationStarts;
	Ref<ClipPlayer> animationComp;									// of the current figure
	std::vector<std::string> animationsToPlay;
	std::string idleAnimation = "Idle1";
	float crossFadeLength = 1.5f;									// seconds; so are the next two
	float waitDurationToPlay = 3.0f;
	float waitInterviewForNextAnimation = 3.0f;
	size_t currentAnimationIndex = 0;
	RoutineHandle mCycle;

	DESCRIBE(PlayerAnimations, BASE(BaseBehaviour), animationComp, animationsToPlay, idleAnimation, crossFadeLength, waitDurationToPlay, waitInterviewForNextAnimation)
};
