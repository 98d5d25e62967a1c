#include "match/hud/PauseGroup.h"

#include "framework/sound/AudioController.h"
#include "platform/input/Input.h"
#include "platform/ui/Button.h"
#include "platform/ui/Toggle.h"
#include "platform/ui/Widget.h"
#include "ui/panels/GuiManager.h"

REGISTER(PauseGroup)

namespace
{
	struct Choices { Event<> mOnQuit, mOnResume; };
}

Event<>& PauseGroup::OnQuit()										{ return State<Choices>().mOnQuit; }
Event<>& PauseGroup::OnResume()										{ return State<Choices>().mOnResume; }

void PauseGroup::ShowPause()
{
	if (const Ref<PauseGroup> group = Instance())
		group->Show(true);
}

void PauseGroup::OnShown()
{
	GuiPanel::OnShown();
	if (_MusicToggle)
		_MusicToggle->pValue(AudioController::MusicMuted());
	if (_SFXToggle)
		_SFXToggle->pValue(AudioController::SoundMuted());
}

void PauseGroup::OnMusicClicked()
{
	if (_MusicToggle)
		AudioController::MusicMuted(_MusicToggle->pValue());
}

void PauseGroup::OnSoundClicked()
{
	if (_SFXToggle)
		AudioController::SoundMuted(_SFXToggle->pValue());
}

void PauseGroup::OnExitClicked()
{
	if (const Ref<PopupPanel> popup = GuiManager::HasInstance() ? GuiManager::Instance().popupPanel : Ref<PopupPanel>())
		popup->ShowPanel("quit_confirmation", "yes", CallbackTo<&PauseGroup::OnQuitMatch>(*this), "cancel", CallbackTo<&PauseGroup::OnResumeMatch>(*this),
			true, false, true, {}, false, "exit_tournament_title");
}

void PauseGroup::ToggleBackContent()
{
	mIsExitContentOn = !mIsExitContentOn;
	if (_BackContent)
		_BackContent->pActive(mIsExitContentOn);
	if (_BackButton)
		_BackButton->pObject().pActive(!mIsExitContentOn);
}

void PauseGroup::Frame()
{
	GuiPanel::Frame();
	if (!mIsExitContentOn || !_BackContent || !Input::PointerDown())
		return;
	const auto widgets = _BackContent->AllBelow<Widget>();
	if (std::ranges::none_of(widgets, [](const Ref<Widget>& w) { return w->ScreenBounds().Contains(Input::pPointer()); }))
		ToggleBackContent();
}
