#pragma once

#include "platform/core/Service.h"
#include "platform/scene/Scenes.h"
#include "services/publisher/PlumvaneLog.h"

/// How the publisher's part reaches its single instances. The game has a `Singleton` of its own.
namespace Plumvane
{
	/// An ordinary object, made on first use.
	template <class T>
	struct Singleton
	{
		static T& Instance()										{ return State<T>(); }
	};

	/// A component that stays when the scene changes. T is the class itself. Never absent: made when no scene has one.
	template <class T>
	class SingletonPersistentAutoCreate : public Component
	{
	public:
		static T& Instance()
		{
			Ref<T>& instance = State<Slot>().mInstance;
			if (!instance)
			{
				instance = FindOrMake();
				instance->pObject().pPersistent(true);
			}
			return *instance;
		}
		static bool HasInstance()									{ return static_cast<bool>(State<Slot>().mInstance); }

	private:
		struct Slot { Ref<T> mInstance; };

		static T& FindOrMake()
		{
			const std::string name(ShortName(TypeNameOf<T>()));
			PlumvaneLog::Info("Don't have " + name + " on Scene");
			const std::vector<Ref<T>> found = Scenes::All<T>(true);
			if (found.size() > 1)
				PlumvaneLog::Error("There is more than one " + name + " in the scene.");
			return found.empty() ? SceneObject::Create(name).Add<T>() : *found.front();
		}
	};
}
