#pragma once

#include "framework/ioc/InjectBindings.h"
#include "platform/scene/Component.h"

/// The base of nearly all of the game's components: its marked fields are filled at creation.
/// Who overrides `Created` calls `BaseBehaviour::Created()` first.
class BaseBehaviour : public Component
{
protected:
	void Created() override											{ InjectBindings::Inject(*this); }

	DESCRIBE(BaseBehaviour)
};

/// The base of plain objects with marked fields. They are filled right after construction: make them with `MakeInjected`.
class KVBase : public Tracked
{
public:
	DESCRIBE(KVBase)
};

/// The base of the data models that the binding manager binds.
class KVModel : public KVBase
{
public:
	DESCRIBE(KVModel, BASE(KVBase))
};

template <class T>
std::unique_ptr<T> MakeInjected()
{
	auto made = std::make_unique<T>();
	InjectBindings::Inject(made.get(), T::StaticClass());
	return made;
}
