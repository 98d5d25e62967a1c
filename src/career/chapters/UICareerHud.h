#pragma once

#include "player/reports/AdState.h"
#include "ui/panels/GuiPanel.h"

class Anim3D;
class Label;
class TDWidget;
class UserData;
struct LBEntry;

/// Lies over the career map: the balls that were earned, its rules, and the way back.
class UICareerHud : public GuiSingleton<UICareerHud>
{
public:
	Event<>	OnBackClicked;											// the map goes

	void	Show(bool inAnimate) override;
	void	Hide(bool inAnimate) override;

	// By its buttons
	void	OnBack();
	void	TriggerOnBack()											{ OnBackClicked(); }
	void	OnBackClickWithNoDelay();
	void	OnLBClicked();
	void	OnLoadRules();
	void	OnFreeEnergyClick();

	void	ShowPlayerRank(const LBEntry&)							{ }		// it has no place for it

	DESCRIBE(UICareerHud, BASE(GuiPanel), _WatchAdBtn, _ShieldCount, _GiftShineAnim, _ShowGiftsAnim, METHOD(OnBack),
		METHOD(TriggerOnBack), METHOD(OnBackClickWithNoDelay), METHOD(OnLBClicked), METHOD(OnLoadRules), METHOD(OnFreeEnergyClick))

protected:
	void	Frame() override;

private:
	void	UpdateShieldCount(UserData&);
	void	HandleOnVideoAd(AdState inState);

	Ref<TDWidget> _WatchAdBtn;										// energy for a video
	bool mIsFreeEnergyOff = false;									// today's is taken, or nothing is missing
	Ref<Label> _ShieldCount;										// balls earned and all there are
	Ref<Anim3D> _GiftShineAnim, _ShowGiftsAnim;
};
