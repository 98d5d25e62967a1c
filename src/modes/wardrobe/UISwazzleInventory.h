#pragma once

#include "ui/panels/GuiPanel.h"

class UISwazzleBallInventory;
class UISwazzleGearInventory;

/// Balls and costumes of the level mode.
class UISwazzleInventory : public GuiPanel
{
public:
	void	OnCloseBtnClicked()										{ Hide(true); }
	void	OnBallBtnClicked()										{ ShowTab(true); }
	void	OnGearBtnClicked()										{ ShowTab(false); }
	void	ShowCostume(const std::string& inName);

	DESCRIBE(UISwazzleInventory, BASE(GuiPanel), mUISwazzleBallInventory, mUISwazzleGearInventory, mNewBallNotificationIcon, mNewCostumeNotificationIcon,
		METHOD(OnCloseBtnClicked), METHOD(OnBallBtnClicked), METHOD(OnGearBtnClicked))

protected:
	void	Enabled() override;
	void	OnShown() override;
	void	OnHidden() override;

private:
	void	ShowTab(bool inBalls);

	std::vector<std::pair<Ref<UiPanel>, float>> mCovered;			// what it stands before, with its alpha: it would look out on all sides

	Ref<UISwazzleBallInventory> mUISwazzleBallInventory;
	Ref<UISwazzleGearInventory> mUISwazzleGearInventory;
	Ref<SceneObject> mNewBallNotificationIcon, mNewCostumeNotificationIcon;
};
