#pragma once

#include "platform/core/Routine.h"
#include "platform/scene/Component.h"

class SoundSource;
class Widget;

/// The logo at the start, with its sound.
class SplashScreen : public Component
{
public:
	void	PlayShowAnimation();
	void	PlayHideAnimation();									// once the sound is over; switches its object off at the end

	bool isInMenuTransision = false;								// fades

	DESCRIBE(SplashScreen, logo, background, sublogo, fadingTime, sonicBrand)

protected:
	void	Started() override;

private:
	Routine	ShowLogo();
	Routine	HideAll();
	Routine	Fade(std::vector<Ref<Widget>> inWidgets, float inFrom, float inTo) const;

	Ref<Widget> logo, background;
	Ref<Widget> sublogo;											// may be absent
	float fadingTime = 1.0f;										// game seconds
	Ref<SoundSource> sonicBrand;
};
