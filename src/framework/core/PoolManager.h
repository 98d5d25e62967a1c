#pragma once

#include "framework/core/BaseBehaviour.h"

/// Keeps copies of objects that are needed often and briefly. A free one is switched off and parked.
class PoolManager
{
public:
	static bool				IsPoolCreated(const std::string& inPool);
	static bool				CreatePool(const std::string& inPool, int inSize, Ref<SceneObject> inTemplate);		// false if there is one already

	/// A free one, switched on. Makes the pool, of 5, if need be, and one more when all are in use.
	static Ref<SceneObject>	Spawn(const std::string& inPool, Ref<SceneObject> inTemplate);
	static void				Despawn(const std::string& inPool, Ref<SceneObject> inObject);
	static bool				ReleasePool(const std::string& inPool);		// with all its objects

	static SceneObject&		pPoolRoot();
};

/// Gives its object back to its pool after some game seconds.
class DespawnPooledObject : public BaseBehaviour
{
public:
	void Init(float inSeconds, const std::string& inPool);
	void Init(const std::string& inPool)							{ Init(Time, inPool); }
	void Despawn();

	float Time = 1.0f;												// seconds

	DESCRIBE(DespawnPooledObject, BASE(BaseBehaviour), Time, METHOD(Despawn))

private:
	std::string mPoolName;
};
