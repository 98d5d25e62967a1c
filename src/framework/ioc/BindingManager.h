#pragma once

#include "framework/ioc/CommandBinder.h"
#include "platform/scene/Component.h"

/// Owns the binder. The game's own subclass declares all signals, models and sequences; it must be created before
/// everything that receives injection, and it stays when scenes change.
class BindingManager : public Component
{
public:
	static Ref<BindingManager> Find();								// the living one, or none
	const TypeTable& _Bindings() const								{ return mCommandBinder.pBindings(); }
	void UpdateBindings()											{ mCommandBinder.AddListeners(); }

protected:
	void Created() override;
	virtual void SetBindings()										{ }		// signals and models
	virtual void SetFlow()											{ }		// which commands follow which signals

	template <class T> T& BindSignal()								{ return mCommandBinder.BindSignal<T>(); }
	template <class T> T& BindModel()								{ return mCommandBinder.BindModel<T>(); }
	template <class T> CommandBinder& On()							{ return mCommandBinder.On<T>(); }
	template <class T> CommandBinder& Do()							{ return mCommandBinder.Do<T>(); }

	CommandBinder mCommandBinder;

	DESCRIBE(BindingManager)
};
