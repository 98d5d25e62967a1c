#pragma once

#include "framework/ioc/Signal.h"
#include "platform/core/Describe.h"

class AbstractCommand;

/// Fills the marked fields of an object by their exact type. Mark them in the class' description:
///
///     Ref<SigAllLoadDone> mSigAllLoadDone;
///     DESCRIBE(Boot, BASE(BaseBehaviour), TAG(InjectSignal, mSigAllLoadDone))
///
/// `InjectSignal` and `InjectModel` take what the binding manager has bound; `InjectParameter` and
/// `InjectParameterOptional` take the values of the signal that started a command.
class InjectBindings
{
public:
	/// From the binding manager's table; nothing happens without a manager.
	static void Inject(void* inObject, const ClassInfo& inClass);
	static void Inject(void* inObject, const ClassInfo& inClass, const TypeTable& inBindings);
	static void InjectParameters(AbstractCommand& inCommand, const TypeTable& inBindings);

	template <class T>
	static void Inject(T& inObject)									{ Inject(dynamic_cast<void*>(&inObject), inObject.GetClass()); }
};
