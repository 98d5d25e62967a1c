#include "ui/panels/UiScaler.h"

#include "platform/ui/UiScreen.h"

REGISTER(UiScaler)

void UiScaler::Frame()
{
	pTransform().pLocalScale(pTransform().pLocalScale() * (static_cast<float>(UiScreen::pWidth()) / _Width));
	pEnabled(false);
}
