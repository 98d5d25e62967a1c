#pragma once

#include "framework/core/BaseBehaviour.h"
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
		if (s_IsDestroyed)
			return {};
		if (!s_Instance)
			s_Instance = Scenes::First<T>();
		if (!s_Instance)
		{
			SceneObject& object = SceneObject::Create(std::string(ShortName(TypeNameOf<T>())));
			object.pPersistent(true);
			s_Instance = object.Add<T>();
		}
		return s_Instance;
	}

protected:
	void Destroyed() override
	{
		if (s_Instance)
			s_Instance->Destroy();
		s_Instance = nullptr;
		s_IsDestroyed = true;
	}

private:
	static inline Ref<T> s_Instance;
	static inline bool s_IsDestroyed = false;
};
