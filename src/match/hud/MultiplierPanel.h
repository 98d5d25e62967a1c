#pragma once

#include "ui/panels/GuiPanel.h"

class Anim3D;
class ScenarioLogic;
class TDWidget;

/// How much goals count. Goals in a row raise it, a miss lowers it.
class MultiplierPanel : public GuiPanel
{
public:
	void	ShowMultiplier(int inMultiplier);

	DESCRIBE(MultiplierPanel, BASE(GuiPanel), _BkgSplash, _Multiplier)

protected:
	void	Started() override;
	void	OnShown() override;

private:
	void	HandleOnGoal(ScenarioLogic&, float inMultiplier, Vec2, int);
	void	HandleOnMiss(ScenarioLogic& inScenario);

	Ref<TDWidget> _BkgSplash;
	Ref<SceneObject> _Multiplier;									// everything animated below it shows the number

	std::vector<Ref<Anim3D>> mMultiplierAnims;
	int mShown = 0;
	bool mSplashVisible = false;
	bool mIsBonusShot = false;										// what that counts stands at the goal
};
