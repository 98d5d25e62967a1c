#pragma once

#include "framework/core/BaseBehaviour.h"
#include "platform/core/Service.h"
#include "platform/scene/Scenes.h"

/// A manager that exists once. T is the class itself; in its `Created` it calls `RegisterSingleton(*this)`.
template <class T>
class Singleton : public BaseBehaviour
{
public:
	/// Finds the instance in the loaded scenes, or makes a persistent object with it. Never absent.
	static T& Instance()
	{
		if (!_instance)
			_instance = Scenes::First<T>();
		if (!_instance)
		{
			SceneObject& object = SceneObject::Create(std::string(ShortName(TypeNameOf<T>())));
			object.pPersistent(true);
			_instance = object.Add<T>();
		}
		return *_instance;
	}
	/// Never makes one.
	static bool HasInstance()										{ return static_cast<bool>(_instance); }

	void RegisterSingleton(T& inInstance)							{ _instance = inInstance; }

private:
	static inline Ref<T> _instance;
};

/// A single instance that stays absent for good once it has been destroyed.
template <class T>
class SceneSingleton : public Component
{
public:
	static Ref<T> Instance()
	{
		auto& [instance, isDestroyed] = State<Slot>();
		if (isDestroyed)
			return {};
		if (!instance)
			instance = Scenes::First<T>();
		if (!instance)
		{
			SceneObject& object = SceneObject::Create(std::string(ShortName(TypeNameOf<T>())));
			object.pPersistent(true);
			instance = object.Add<T>();
		}
		return instance;
	}

protected:
	void Destroyed() override
	{
		auto& [instance, isDestroyed] = State<Slot>();
		isDestroyed = true;
		if (instance)
			instance->Destroy();
		instance = nullptr;
	}

private:
	struct Slot { Ref<T> s_Instance; bool s_IsDestroyed = false; };
};
