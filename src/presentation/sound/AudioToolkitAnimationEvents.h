#pragma once

#include "framework/sound/AudioController.h"

/// Steps and leaps of the player's figure. Its clips call them.
class AudioToolkitAnimationEvents : public Component
{
public:
	void Init();													// a match begins: listens to the shoes
	void Init(const std::string& inShoes)							{ PlayerShoes = inShoes; }		// of a rival
	void DeInit()													{ PlayerShoes.reset(); }		// silent again

	void PlayFootstep();
	void PlayJump();
	void PlaySound(const std::string&)								{ }

	std::vector<AudioItem> _ClownFootsteps, _CowBoyFootsteps, _PlayerFootsteps;

	DESCRIBE(AudioToolkitAnimationEvents, _ClownFootsteps, _CowBoyFootsteps, _PlayerFootsteps, METHOD(PlayFootstep), METHOD(PlayJump), METHOD(PlaySound))

private:
	std::optional<std::string> PlayerShoes;							// their id; empty: those of the figure's template
};
