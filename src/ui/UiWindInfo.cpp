#include "ui/UiWindInfo.h"

#include "gameplay/kick/WindManager.h"
#include "platform/core/Text.h"
#include "platform/scene/Scenes.h"
#include "platform/ui/Label.h"
#include "platform/ui/UiScreen.h"

REGISTER(UiWindInfo)

void UiWindInfo::Created()
{
	BaseBehaviour::Created();
	if (Scenes::First<UiWindInfo>(true).Get() != this)
		return pObject().Destroy();
	if (!pObject().pParent())
		pObject().pPersistent(true);
	pObject().pActive(false);
}

void UiWindInfo::Frame()
{
	const Ref<WindManager> wind = WindManager::Instance();
	if (++mFrameCount < _SkipFrames || !_Text || !wind)
		return;
	mFrameCount = 0;
	_Text->pText(Format("Wind Speed Affected : {0} mps\nWind Distance Affected : {1} m", wind->_SpeedAffected, std::abs(wind->_DistanceAffected)));
}

void UiWindInfo::OnDrag(Vec2 inPixels)
{
	const Vec2 way = inPixels / UiScreen::pPixelsPerUnit();
	pTransform().pLocalPosition(pTransform().pLocalPosition() + Vec3{way.x, way.y, 0.0f});
}

void UiWindInfo::ChangeColor()
{
	mIndex = (mIndex + 1) % static_cast<int>(std::ssize(_Colors));
	if (_Text)
		_Text->pColor(_Colors[static_cast<size_t>(mIndex)]);
}
