#include "screens/menu/BottomBarNotification.h"

#include "player/backend/GSRotatingDeal.h"
#include "screens/menu/UiMainMenu.h"
#include "ui/panels/TDWidget.h"

REGISTER(BottomBarNotification)

static bool IsEntering(MainScreenType inType)
{
	const Ref<UiMainMenu> menu = UiMainMenu::Instance();
	return menu && menu->pEndScreenType() == inType;
}

static void ShowCount(const Ref<TDWidget>& ioBadge, int inCount)
{
	if (!ioBadge)
		return;
	ioBadge->SetText(std::to_string(inCount));
	ioBadge->pObject().pActive(inCount > 0);
}

void BottomBarNotification::Started()
{
	if (const Ref<UiMainMenu> menu = UiMainMenu::Instance())
	{
		menu->OnScreenChanged.Add(*this, &BottomBarNotification::OnScreenChanged);
		menu->OnShow.Add(*this, &BottomBarNotification::CountDeals);
		menu->OnNews.Add(*this, &BottomBarNotification::CountDeals);
	}
	CountDeals();
}

void BottomBarNotification::CountDeals()
{
	if (storeCount == 0)
		UpdateStoreCount(GSRotatingDeal::NewDeals());
}

void BottomBarNotification::OnScreenChanged(MainScreenType inType)
{
	if (inType == MainScreenType::STORE)
		ShowCount(storeNotification, storeCount = 0);
	else if (inType == MainScreenType::EVENTSCREEN)
	{
		ShowCount(eventNotification, eventCount = 0);
		canUpdateEventCount = true;
	}
}

void BottomBarNotification::UpdateEventCount(int inCount)
{
	if (!canUpdateEventCount || IsEntering(MainScreenType::EVENTSCREEN))
		return;
	eventCount = std::max(eventCount + inCount, 0);
	if (eventCount > 0)
		ShowCount(eventNotification, eventCount);
}

void BottomBarNotification::UpdateStoreCount(int inCount)
{
	if (IsEntering(MainScreenType::STORE))
		return;
	const int sum = storeCount + inCount;
	storeCount = std::max(sum, 0);
	if (sum != 0)
		ShowCount(storeNotification, storeCount);
}
