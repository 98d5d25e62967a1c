#pragma once

#include "ui/panels/GuiPanel.h"

class TDWidget;

/// Tells for a short while that another city is open.
class CityUnlockPanel : public GuiPanel
{
public:
	Event<>	OnCityUnlocked;											// it closes

	/// Once for each chapter that has opened, as soon as the menu has time for it.
	static void Announce();
	static void ShowNewCity();										// at once, if there is one

	void	OnOkay();												// to the chapters
	void	OnClose();

	DESCRIBE(CityUnlockPanel, BASE(GuiPanel), _TitleWidget, _DescriptionWidget, _LifeTime, METHOD(OnOkay), METHOD(OnClose))

protected:
	void	OnShown() override;
	void	Frame() override;

private:
	Ref<TDWidget> _TitleWidget, _DescriptionWidget;
	float _LifeTime = 2.0f;											// seconds
	float mLifeTime = 0.0f;											// when it was shown, game seconds
	bool mIsShown = false;
};
