#pragma once

#include "framework/core/BaseBehaviour.h"

class TDWidget;
enum class MainScreenType;

/// Counts on the main menu's bottom bar what is new in the store and in the events.
class BottomBarNotification : public BaseBehaviour
{
public:
	// By how much they change. What the player is looking at needs no badge.
	void	UpdateEventCount(int inCount);
	void	UpdateStoreCount(int inCount);

	DESCRIBE(BottomBarNotification, BASE(BaseBehaviour), eventNotification, storeNotification)

protected:
	void	Started() override;

private:
	void	OnScreenChanged(MainScreenType inType);
	void	CountDeals();											// of a new day

	Ref<TDWidget> eventNotification, storeNotification;
	int storeCount = 0, eventCount = 0;
	bool canUpdateEventCount = true;
};
