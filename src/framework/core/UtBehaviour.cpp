#include "framework/core/UtBehaviour.h"

#include "platform/core/Service.h"
#include "platform/scene/SceneObject.h"

REGISTER(UtBehaviour)

namespace
{
	struct Host
	{
		Ref<UtBehaviour> mInstance;
		bool mHasQuit = false;
		Event<> mOnQuit;
		Event<bool> mOnPause, mOnFocus;
	};

	Ref<UtBehaviour> Running()
	{
		const Ref<UtBehaviour> host = UtBehaviour::Init();
		if (!host)
			Log::Error("UtBehaviour not initialized.");
		return host;
	}
}

Ref<UtBehaviour> UtBehaviour::Init()
{
	Host& host = State<Host>();
	if (!host.mInstance && !host.mHasQuit)
	{
		SceneObject& object = SceneObject::Create("UtBehaviour");
		object.pPersistent(true);
		host.mInstance = object.Add<UtBehaviour>();
	}
	return host.mInstance;
}

RoutineHandle UtBehaviour::RunCoroutine(Routine inRoutine)
{
	const Ref<UtBehaviour> host = Running();
	return host ? host->StartRoutine(std::move(inRoutine)) : RoutineHandle();
}

void UtBehaviour::Stop(const RoutineHandle& inRoutine)
{
	if (Running())
		inRoutine.Stop();
}

void UtBehaviour::StopAll()
{
	if (const Ref<UtBehaviour> host = Running())
		host->StopRoutines();
}

Event<>&		UtBehaviour::OnAppQuit()		{ return State<Host>().mOnQuit; }
Event<bool>&	UtBehaviour::OnAppPauseEvent()	{ return State<Host>().mOnPause; }
Event<bool>&	UtBehaviour::OnAppFocusEvent()	{ return State<Host>().mOnFocus; }

void UtBehaviour::AppQuit()
{
	State<Host>().mHasQuit = true;
	OnAppQuit().RaiseAndClear();
}
