#pragma once

#include "platform/scene/Component.h"
#include "ui/panels/MenuStrip.h"

class UILevelUpPopup;

/// Tells the player in the main menu that he has reached a new level, if that brings a reward. Several levels at once are paid
/// together.
class LevelUpRewardNotifier : public Component
{
public:
	static Event<int>& OnNotifiedWithReward();						// the reward for this level has been collected

	int			pCurrentLevel();									// that is accounted for; -1 while there is no profile
	void		pCurrentLevel(int inLevel)							{ mCurrentLevel = inLevel; }

	DESCRIBE(LevelUpRewardNotifier, levelUpPopup)

protected:
	void		Started() override;

private:
	void		HandleScreenChange(MainScreenType inType);
	void		OnStateChanged();
	void		OnFBSyncWithGameSparks();
	void		ShowRewardPopup();
	void		OnCollectingReward()								{ Notify(); }
	void		Notify();

	Ref<UILevelUpPopup> levelUpPopup;
	std::optional<int> mCurrentLevel;
};
