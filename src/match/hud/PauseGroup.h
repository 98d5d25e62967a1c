#pragma once

#include "ui/panels/GuiPanel.h"

class Toggle;

/// The pause buttons of the bonus game: go on, leave, sound and music. More of them fold out, and in again with a touch
/// elsewhere.
class PauseGroup : public GuiSingleton<PauseGroup>
{
public:
	static void		ShowPause();
	static Event<>&	OnQuit();
	static Event<>&	OnResume();

	void	OnExitClicked();										// asks first
	void	OnMusicClicked();
	void	OnSoundClicked();
	void	OnQuitMatch()											{ OnQuit()(); }
	void	OnResumeMatch()											{ OnResume()(); }
	void	ToggleBackContent();

	DESCRIBE(PauseGroup, BASE(GuiPanel), _BackContent, _MusicToggle, _SFXToggle, METHOD(OnExitClicked), METHOD(OnMusicClicked), METHOD(OnSoundClicked),
		METHOD(OnQuitMatch), METHOD(OnResumeMatch), METHOD(ToggleBackContent))

protected:
	void	Frame() override;
	void	OnShown() override;

private:
	Ref<SceneObject> _BackContent;
	Ref<Toggle> _MusicToggle, _SFXToggle;							// on: muted

	bool mIsExitContentOn = false;
};
