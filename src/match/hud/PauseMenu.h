#pragma once

#include "ui/panels/GuiPanel.h"

class TDWidget;
class Toggle;

/// The screen of a paused match: go on, begin the round anew, or give it up. Time stands still while it shows. Once the match is
/// decided, each of its buttons only closes it.
class PauseMenu : public GuiPanel
{
public:
	static Event<>& OnRestarting();
	static Event<>& OnGivingUp();

	void	OnClick(SceneObject& inButton);
	void	OnToggleSound();
	void	OnToggleMusic();

	DESCRIBE(PauseMenu, BASE(GuiPanel), _ContinueBtn, _RestartBtn, _GiveUpBtn, _CloseBtn, _RestartLivesWidget, _UnlimitedLifeWidget, _Sounds, _Music,
		METHOD(OnToggleSound), METHOD(OnToggleMusic))

protected:
	void	Created() override;
	void	Started() override;
	void	OnShown() override;
	void	OnHidden() override;

private:
	void	HandleOnAnyPanelShow(GuiPanel& inPanel);
	void	Restart();
	void	RestartRound();
	void	GiveUp();

	Ref<TDWidget> _ContinueBtn, _RestartBtn, _GiveUpBtn, _CloseBtn;
	Ref<TDWidget> _RestartLivesWidget;								// what a restart costs
	Ref<SceneObject> _UnlimitedLifeWidget;
	Ref<Toggle> _Sounds, _Music;

	bool mIsPausing = false;
};
