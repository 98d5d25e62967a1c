#include "platform/scene/Component.h"

#include "platform/scene/World.h"

void Component::pEnabled(bool inEnabled)
{
	mEnabled = inEnabled;
	if (mObject && !mObject->mTemplate)
		inEnabled ? World::Get().SwitchOn(*this) : World::Get().SwitchOff(*this);
}

void Component::Destroy()
{
	World::Get().DestroyLater(*this);
}

RoutineHandle Component::StartRoutine(Routine inRoutine)
{
	if (!mObject->pActiveInTree())
	{
		Log::Warning("A routine of \"" + mObject->pPath() + "\" can't start: the object is inactive");
		return {};
	}
	mHasRoutines = true;
	return Routines::Start(*this, std::move(inRoutine));
}

void Component::StopRoutines()
{
	mHasRoutines = false;
	Routines::StopRoutines(*this);
}

CallHandle Component::CallLater(float inSeconds, Callback<> inCall)
{
	return Routines::CallLater(*this, inSeconds, std::move(inCall));
}

void Component::CancelCalls()
{
	Routines::CancelCalls(*this);
}

void Hooks::ToAll(SceneObject& inObject, Hook inHook, const std::function<void(Component&)>& inCall)
{
	std::vector<Ref<Component>> components(inObject.pComponents().begin(), inObject.pComponents().end());
	for (const Ref<Component>& component : components)
		if (component && component->mWasCreated && Has(*component, inHook))
			Guarded(component->GetClass().mName, [&] { inCall(*component); });
}
