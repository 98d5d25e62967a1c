#include "career/map/MapClickableItem.h"

#include "career/map/CareerMap.h"
#include "career/map/CareerProgress.h"
#include "framework/core/ObjectUtilities.h"
#include "framework/log/TDDebug.h"
#include "platform/core/Service.h"
#include "platform/core/Text.h"
#include "platform/input/Input.h"
#include "ui/panels/GuiPanel.h"
#include "ui/panels/UserInput.h"

REGISTER(MapClickableItem)

static constexpr float cReach = 1000.0f;							// metres from the camera

namespace
{
	struct MapClicks
	{
		bool mAllowed = true;
	};

	/// The widget that the finger is on, or none.
	Ref<SceneObject> WidgetUnderPointer()
	{
		for (const Touch& touch : Input::pTouches())
			if (touch.mOnWidget)
				return touch.pOwner();
		return {};
	}
}

bool MapClickableItem::pAllowClick()								{ return State<MapClicks>().mAllowed; }
void MapClickableItem::pAllowClick(bool inAllow)					{ State<MapClicks>().mAllowed = inAllow; }

void MapClickableItem::Enabled()									{ UserInput::OnClickEvent().AddOnce(*this, &MapClickableItem::HandleOnTap); }
void MapClickableItem::Disabled()									{ UserInput::OnClickEvent().Remove(*this, &MapClickableItem::HandleOnTap); }

bool MapClickableItem::Locked() const
{
	return !CareerProgress::IsAllUnlocked() && _ID != -1 && _ID >= CareerProgress::PlayedLevels();
}

void MapClickableItem::HandleOnTap()
{
	const Ref<CareerMap> map = CareerMap::pInstance();
	if (map && map->_MapCamera && Utilities::IsMouseOverGameObject(*map->_MapCamera, pObject(), cReach))
		ProcessClick();
}

bool MapClickableItem::CanClick(bool inLocked, bool inHasListener)
{
	const Ref<SceneObject> widget = WidgetUnderPointer();
	const bool isFree = GuiPanel::_ExclusiveCount() <= 0 || !TDUI::pCurrentExclusiveUI();
	if (!inLocked && !widget && inHasListener && isFree)
		return true;
	TDDebug::Log(Format("Locked {0}, isOverUI {1}, OnMatchSlotPressed {2}, Base Exl {3}, guiPanel {4}", inLocked, static_cast<bool>(widget), !inHasListener,
		!TDUI::pCurrentExclusiveUI(), widget ? widget->pName() : "NULL"), TDDebug::Mask::UI);
	return false;
}

void MapClickableItem::ProcessClick()
{
	if (pAllowClick() && CanClick(Locked(), OnItemClicked.pHasListeners()))
		OnItemClicked(*this);
}
