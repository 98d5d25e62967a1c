#include "ui/panels/InfoOverlay.h"

#include "platform/scene/Scenes.h"
#include "platform/ui/Label.h"
#include "platform/ui/Ui.h"
#include "platform/ui/UiScreen.h"

void InfoOverlay::Created()
{
	BaseBehaviour::Created();
	for (const Ref<InfoOverlay>& other : Scenes::All<InfoOverlay>(true))
		if (other != this && &other->GetClass() == &GetClass())
			return pObject().Destroy();
	if (!pObject().pParent())
		pObject().pPersistent(true);
	pObject().pActive(false);
}

void InfoOverlay::Frame()
{
	if (++mFrameCount < _SkipFrames || !_Text)
		return;
	mFrameCount = 0;
	_Text->pText(Compose());
}

void InfoOverlay::OnDrag(Vec2)
{
	const Vec2 place = UiScreen::FromPixels(Ui::pTouchPosition());
	pTransform().pPosition({place.x, place.y, pTransform().pPosition().z});
}

void InfoOverlay::ChangeColor()
{
	mIndex = (mIndex + 1) % static_cast<int>(std::ssize(_Colors));
	if (_Text)
		_Text->pColor(_Colors[static_cast<size_t>(mIndex)]);
}
