#pragma once

#include "platform/scene/Component.h"

/// The framework's hidden host: runs routines for code without a scene object, and tells when the app quits or pauses.
class UtBehaviour : public Component
{
public:
	static Ref<UtBehaviour>	Init();									// made on first use
	static Ref<UtBehaviour>	pInstance()								{ return Init(); }

	static RoutineHandle	RunCoroutine(Routine inRoutine);
	static void				Stop(const RoutineHandle& inRoutine);
	static void				StopAll();

	static Event<>&			OnAppQuit();							// emptied after its raise
	static Event<bool>&		OnAppPauseEvent();						// true: paused
	static Event<bool>&		OnAppFocusEvent();						// true: focus gained

protected:
	void AppQuit() override;
	void AppPaused(bool inPaused) override							{ OnAppPauseEvent()(inPaused); }
	void AppFocused(bool inFocused) override						{ OnAppFocusEvent()(inFocused); }

	DESCRIBE(UtBehaviour)
};
