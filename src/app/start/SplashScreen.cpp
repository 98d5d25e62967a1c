#include "app/start/SplashScreen.h"

#include "platform/audio/SoundSource.h"
#include "platform/core/Time.h"
#include "platform/scene/SceneObject.h"
#include "platform/ui/Widget.h"

REGISTER(SplashScreen)

static constexpr float cSoundAfter = 0.1f;							// game seconds

void SplashScreen::Started()
{
	for (const Ref<Widget>& picture : {logo, sublogo})
		if (picture)
			picture->pAlpha(0.0f);
}

void SplashScreen::PlayShowAnimation()								{ StartRoutine(ShowLogo()); }
void SplashScreen::PlayHideAnimation()								{ StartRoutine(HideAll()); }

Routine SplashScreen::Fade(std::vector<Ref<Widget>> inWidgets, float inFrom, float inTo) const
{
	for (float passed = 0.0f; passed < fadingTime; passed += Time::pStep())
	{
		for (const Ref<Widget>& widget : inWidgets)
			if (widget)
				widget->pAlpha(inFrom + (inTo - inFrom) * passed / fadingTime);
		co_await NextFrame{};
	}
	for (const Ref<Widget>& widget : inWidgets)
		if (widget)
			widget->pAlpha(inTo);
}

Routine SplashScreen::ShowLogo()
{
	isInMenuTransision = true;
	StartRoutine(Fade({logo, sublogo}, 0.0f, 1.0f));
	co_await Seconds{cSoundAfter};
	if (sonicBrand)
		sonicBrand->Play();
	co_await Seconds{fadingTime - cSoundAfter};
	isInMenuTransision = false;
}

Routine SplashScreen::HideAll()
{
	isInMenuTransision = true;
	while (sonicBrand && sonicBrand->pPlaying())
		co_await NextFrame{};
	StartRoutine(Fade({background, logo, sublogo}, 1.0f, 0.0f));
	co_await Seconds{fadingTime};
	isInMenuTransision = false;
	pObject().pActive(false);
}
